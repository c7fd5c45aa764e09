using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The songs with their difficulties; each leads straight to the stage.</summary>
public sealed class LiveSelectView : TivaneViewBase, IViewDidLoadHandler
{
    private const int MusicFadeMilliSec = 500;

    [FromScene] private SceneObject? songs;
    [FromScene] private Template? song;

    /// <summary>The deck that plays.</summary>
    [FromScene] private int deckIndex = 1;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(), list =>
        {
            foreach (var music in list.ListData.OrderBy(music => music.DisplayOrder))
                song!.Create<LiveSelectSong>(songs!, row => row.Show(music, playmusic => StartStep(StartLive(playmusic))));
        });
    }

    private void OnClickBack() => ViewService.Instance.ChangeView(new HomeView.Context());

    private static void TellOutOfStamina() => ViewService.Instance.AddView(ViewProvideService.Instance.HasScene(nameof(ShopView))
        ? new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Popup021",
            BodyTextId = "Popup022",
            isDisplayBackground = true,
            OnYes = static () => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Stamina }),
        }
        : new CommonConfirmView.YesContext { TitleTextId = "Popup021", BodyTextId = "LiveSelect011", isDisplayBackground = true });

    private IEnumerator StartLive(PlaymusicStruct playmusic)
    {
        if (GlobalMenuService.Instance.Header?.NowStamina < playmusic.Stamina)
        {
            TellOutOfStamina();
            yield break;
        }
        using var input = InputService.Instance.ScopeLock();
        var request = new LiveStartStruct(playmusic.PlaymusicId, new(deckIndex), new(), isAuto: false, LiveBoostType.None);
        LiveStartStruct? start = null;
        yield return APIService.Instance.SendAsync("live/livestartstructnew", request, reply => start = reply);
        LiveHelper.LiveConfirmIfAssetDownload(start!, () =>
        {
            BgmService.Instance.Stop(MusicFadeMilliSec);
            ViewService.Instance.ChangeView(new LiveView.Context { LiveStartStruct = start });
        }, () => { });
    }

    public class Context : TivaneViewContext
    {
        public string MuiscId = "";
        public DifficultyType DifficultyType = DifficultyType.Normal;
        public bool isBack;
    }
}
