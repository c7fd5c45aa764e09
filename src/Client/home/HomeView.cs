using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The home screen: a room with small idols, and with objects that lead to other screens.</summary>
public sealed partial class HomeView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    /// <summary>Path of the news page on the information site.</summary>
    private const string newsUrlString = "news/";

    /// <summary>The largest number shown on the badge of the present box. For more presents, this number is followed by a plus.</summary>
    private const int presentBoxMaxCount = ConstList.PRESENT_BOX_MAX;

    private readonly List<HomeBannerObject> bannerObjectList = [];

    [FromScene] private LoadingGroupHandler loadingGroupHandler = null!;
    [FromScene] private APIReceiveHandler receiveHandler = null!;
    [FromScene] private HomeMiniCharacters characters = null!;
    [FromScene] private BannerScroller scroller = null!;
    [FromScene] private Template bannerObject = null!;
    [FromScene] private SceneObject bannerGroup = null!, newsButton = null!, beginnerMissionButton = null!;

    /// <summary>
    /// Badges on the buttons of the home screen, shown while there is something new. The blackboard has two: missionOccur with the number of this
    /// month's missions whose reward can be received or, if there are none, missionUnreceived for all other missions.
    /// </summary>
    [FromScene] private SceneObject notePcNew = null!, bookNew = null!, offerOccur = null!, missionUnreceived = null!, missionOccur = null!,
        begginerMissionUnreceived = null!, presentBoxUnreceived = null!;
    [FromScene] private StandardText specialMissionCount = null!, presentBoxUnreceivedCountText = null!;
    [FromScene] private StandardButton eventButton = null!;
    [FromScene] private string defaultBgmName = "", birthdayBgmName = "";

    /// <summary>Voice line of the greeting if the player has just finished the tutorial.</summary>
    [FromScene] private string tutorialVoiceId = "";

    /// <summary>Minimum number of banners for endless scrolling. If there are fewer, each is created several times.</summary>
    [FromScene] private int minBannerAmount = 3;
    private HomeStruct? homeStruct;
    private List<EventStruct> eventList = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // These two records are loaded first, because the replies to the following requests update them.
        yield return APIHelper.SideBySide(APIHelper.SendOrFindCacheAsync("user/user", new UserStruct()),
            APIHelper.SendOrFindCacheAsync("user/menuNoticeList", new MenuNoticeList()));
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("event/collect", new EventList(), reply => eventList = reply.ListData),
            APIService.Instance.SendAsync("home/collect", new HomeStruct { IsLogin = context.IsLogin }, reply => homeStruct = reply));
        if (eventList is [var first, ..]) StartStep(EventHelper.ShowButton(eventButton, first.Id, EventHelper.homeKey, isAdditive: true));
        receiveHandler.AddReceiver(new APIReceiver<MenuNoticeList> { OnReceive = _ => UpadateNewIcon() });
        loadingGroupHandler.StartLoadingCoroutine(GlobalMenuService.Instance.LoadGlobalMenu());
        while (loadingGroupHandler.Value < loadingGroupHandler.MaxValue) yield return null;
        yield return SetUpBanners(homeStruct!.BannerList?.ListData ?? []);
        yield return characters.SetMiniCharacters(homeStruct.MiniCharacterList);
        newsButton.Active = PlatformHelper.PlatformType != PlatformType.WebGl;
        beginnerMissionButton.Active = !homeStruct.IsCompletePanelMission && ViewProvideService.Instance.HasScene(nameof(BeginnerMissionView));
        UpadateNewIcon();
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        HelpPage.FetchAhead();
        StartStep(Arrive(homeStruct!));
        yield break;
    }

    /// <summary>Plays the music of the home screen. If this music is already playing, it continues.</summary>
    public void PlayBgm()
    {
        var name = homeStruct?.IsUserBirthday == true ? birthdayBgmName : defaultBgmName;
        if (!BgmService.Instance.Keep(name)) BgmService.Instance.Play(name, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }

    /// <summary>Plays the home screen's music and opens the whole menu, unless another screen lies over the home screen.</summary>
    public void PlayMusicAndOpenMenu()
    {
        List<TivaneViewBase> screens = [.. GlobalMenuOrder.Screens.Where(static view => view is not OverHomeView { IsLeaving: true })];
        // Screens below this one were opened over an earlier home screen, which has been replaced. The player could never reach or close them.
        foreach (var lost in screens.TakeWhile(view => view != this)) ViewService.Instance.RemoveView(lost);
        if (screens.LastOrDefault() != this) return;
        PlayBgm();
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: true);
        GlobalMenuService.Instance.Footer?.OpenMenu(isTapMenu: false);
    }

    public void HideBeginnerMissionButton() => beginnerMissionButton.Active = false;

    public void UpadateNewIcon()
    {
        var notices = UserService.Instance.StructCache.Get<MenuNoticeList>()?.ListData ?? [];
        var (missions, presents) = (Of(MenuType.SpecialMission).Count, Of(MenuType.PresentBox).Count);
        Mark(bookNew, Of(MenuType.Book).IsNew);
        Mark(notePcNew, Of(MenuType.NotePc).IsNew);
        Mark(missionOccur, missions > 0);
        Mark(missionUnreceived, missions == 0 && Of(MenuType.Mission).IsNew);
        Mark(begginerMissionUnreceived, Of(MenuType.PanelMission).IsNew);
        Mark(presentBoxUnreceived, presents > 0);
        Mark(offerOccur, Of(MenuType.Offer).IsNew);
        specialMissionCount.SetTextParams(missions);
        presentBoxUnreceivedCountText.SetTextParams(LanguageHelper.GetMaxQuantityString(presents, presentBoxMaxCount));

        MenuNoticeStruct Of(MenuType type) => notices.Find(notice => notice.Type == type) ?? new();
    }

    /// <summary>Shows a badge if there is something new. A button that can't be tapped never gets one.</summary>
    private static void Mark(SceneObject mark, bool isNew) => mark.Active = isNew && mark.GetAbove<StandardButton>() is { Interactable: true };

    private IEnumerator SetUpBanners(List<BannerStruct> banners)
    {
        if (banners.Count == 0) yield break;
        while (bannerObjectList.Count < minBannerAmount)
            foreach (var banner in banners)
            {
                var cell = bannerObject.Create<HomeBannerObject>(bannerGroup);
                cell.StartStep(cell.SetBanner(banner));
                bannerObjectList.Add(cell);
            }
        while (!bannerObjectList.TrueForAll(static cell => cell.IsInitialized)) yield return null;
        scroller.Initialize();
    }

    private void OnClickBlackBoardButton() => ViewService.Instance.AddView(new MissionView.Context());

    private void OnClickNotePCButton() => ViewService.Instance.AddView(new NotePCView.Context());

    private void OnClickBookShelfButton() => ViewService.Instance.AddView(new BookSelectView.Context());

    private void OnClickPresentBoxButton() => ViewService.Instance.AddView(new PresentBoxView.Context());

    private void OnClickOfferButton() => ViewService.Instance.AddView(new OfferView.Context());

    private void OnClickBeginnerMissionButton() => ViewService.Instance.AddView(new BeginnerMissionView.Context { OnAllClear = HideBeginnerMissionButton });

    private void OnClickNewsButton() => ViewService.Instance.AddView(News);

    private void OnClickHelpButton() => HelpPage.Open(FlagType.TUTORIAL_HOME);

    public class Context : TivaneViewContext
    {
        /// <summary>Whether the player comes from the title screen.</summary>
        public bool IsLogin;
    }
}
