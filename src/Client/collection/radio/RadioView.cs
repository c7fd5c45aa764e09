using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Main screen of the radio: the current show, and the call for letters to the next one.</summary>
public sealed class RadioView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    /// <summary>The current show's date, number, theme and subtitle.</summary>
    [FromScene] private StandardText startDate = null!, times = null!, theme = null!, subTitle = null!;

    /// <summary>
    /// Pictures of the idols who talk in the radio show. If the show has more idols than the scene has pictures, the rest are not shown.
    /// </summary>
    [FromScene] private ImageSelector[] iconList = [];
    [FromScene] private StandardButton listenButton = null!, postButton = null!;
    [FromScene] private StandardText nextTheme = null!, recruitPeriod = null!;

    /// <summary>Marks beside the two buttons: the show is new, a letter has already been sent, no letters are accepted at present.</summary>
    [FromScene] private SceneObject newObject = null!, postedObject = null!, closedObject = null!;
    private RadioTopStruct radioTopStruct = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIService.Instance.SendAsync("radio/collect", new RadioTopStruct(), reply => radioTopStruct = reply);
        ShowRadio(radioTopStruct.Radio);
        ShowRecruitment(radioTopStruct.Recruitment);
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield break;
    }

    private static void ShowText(StandardText text, string textId)
    {
        if (textId.Length == 0) return;
        text.Object.Active = true;
        text.SetTextId(textId);
    }

    private void ShowRadio(RadioStruct radio)
    {
        var start = TimeHelper.ToDateTime(radio.StartDate);
        startDate.Object.Active = start is not null;
        if (start is { } date) startDate.SetTextParams($"{date:MM}", $"{date:dd}");
        times.SetTextParams(radio.RadioNo);
        ShowText(theme, radio.Theme);
        ShowText(subTitle, radio.Subtitle);
        listenButton.Interactable = radio.RadioId.Length > 0;
        newObject.Active = radio.IsNew && listenButton.Interactable;
        for (var i = 0; i < iconList.Length; i++)
        {
            iconList[i].Object.Active = i < radio.CharacterIdList.Count;
            if (i < radio.CharacterIdList.Count) iconList[i].SelectedKey = radio.CharacterIdList[i];
        }
    }

    private void ShowRecruitment(RadioRecruitmentStruct recruitment)
    {
        var (start, end) = (TimeHelper.ToDateTime(recruitment.StartDate), TimeHelper.ToDateTime(recruitment.EndDate));
        recruitPeriod.Object.Active = start is not null && end is not null;
        if (start is { } from && end is { } to) recruitPeriod.SetTextParams($"{from:MM}", $"{from:dd}", $"{from:HH}", $"{to:MM}", $"{to:dd}", $"{to:HH}");
        ShowText(nextTheme, recruitment.Theme);
        postedObject.Active = recruitment.IsPosted;
        postButton.Interactable = !recruitment.IsPosted && start is not null && end is not null && IsOpen(recruitment);
        closedObject.Active = !recruitment.IsPosted && !postButton.Interactable;
    }

    /// <summary>
    /// Whether letters are accepted now. Compares Unix times, because local times would be wrong by an hour when clocks change for summer time.
    /// </summary>
    private static bool IsOpen(RadioRecruitmentStruct recruitment) =>
        long.TryParse(recruitment.StartDate, out var start) && long.TryParse(recruitment.EndDate, out var end) && TimeService.Instance.NowUnixTime is var now
            && start <= now && now <= end;

    private void OnClickListenRadioButton() => ViewService.Instance.ChangeView(new RadioListenView.Context { Radio = radioTopStruct.Radio });

    private void OnClickPostButton() => ViewService.Instance.ChangeView(new RadioPostView.Context { Recruitment = radioTopStruct.Recruitment });

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext;
}
