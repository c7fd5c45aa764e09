using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The screen of the laptop that stands in the room on the home screen: a clock, and buttons for radio, jukebox and feed. A button has a mark while
/// there is something new behind it.
/// </summary>
public sealed class NotePCView : OverHomeView
{
    [FromScene] private StandardText dateText = null!, userNameText = null!;
    [FromScene] private SceneObject jukeBoxNewObject = null!, snsNewObject = null!, radioNewObject = null!;
    private NotePcStruct notePcStruct = new();

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("notepc/collect", new NotePcStruct(), reply => notePcStruct = reply),
            APIHelper.SendOrFindCacheAsync("user/user", new UserStruct(), user => userNameText.SetTextParams(user.Nickname)));
        (jukeBoxNewObject.Active, snsNewObject.Active, radioNewObject.Active) = (notePcStruct.IsNewJukebox, notePcStruct.IsNewSns, notePcStruct.IsNewRadio);
        StartStep(ShowTime());
        yield return Appear();
        HelpPage.OpenOnce(FlagType.TUTORIAL_NOTEPC);
    }

    /// <summary>Shows the time of the device's clock, updated every second.</summary>
    private IEnumerator ShowTime()
    {
        var shown = -1L;
        while (true)
        {
            if (TimeService.Instance.RealTime is var now && now != shown)
                dateText.SetTextParams(TimeHelper.GetRealTimeText(TimeHelper.ToDateTime(shown = now)));
            yield return null;
        }
    }

    private void OnRadioButton() => ViewService.Instance.ChangeView(new RadioView.Context());

    private void OnMusicButton() => ViewService.Instance.ChangeView(new JukeboxView.Context());

    private void OnSnsButton() => ViewService.Instance.ChangeView(new SNSView.Context());

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_NOTEPC);

    public sealed class Context : OverHomeContext;
}
