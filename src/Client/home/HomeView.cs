using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The room to which every player returns, with the idols who live in it and things that lead elsewhere.</summary>
public sealed partial class HomeView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    private const string newsUrlString = "news/";

    /// <summary>More presents than these are not counted out.</summary>
    private const int presentBoxMaxCount = ConstList.PRESENT_BOX_MAX;

    private readonly List<HomeBannerObject> bannerObjectList = [];

    [FromScene] private LoadingGroupHandler loadingGroupHandler = null!;
    [FromScene] private APIReceiveHandler receiveHandler = null!;
    [FromScene] private HomeMiniCharacters characters = null!;
    [FromScene] private BannerScroller scroller = null!;
    [FromScene] private Template bannerObject = null!;
    [FromScene] private SceneObject bannerGroup = null!, newsButton = null!, beginnerMissionButton = null!;

    /// <summary>They tell that there is something new.</summary>
    [FromScene] private SceneObject notePcNew = null!, bookNew = null!, offerOccur = null!, missionUnreceived = null!, missionOccur = null!,
        begginerMissionUnreceived = null!, presentBoxUnreceived = null!;
    [FromScene] private StandardText specialMissionCount = null!, presentBoxUnreceivedCountText = null!;
    [FromScene] private StandardButton eventButton = null!;
    [FromScene] private string defaultBgmName = "", birthdayBgmName = "";

    /// <summary>The greeting of a player whose tutorial ends here.</summary>
    [FromScene] private string tutorialVoiceId = "";

    /// <summary>With fewer banners they are there several times, or they could not go round.</summary>
    [FromScene] private int minBannerAmount = 3;
    private HomeStruct? homeStruct;
    private List<EventStruct> eventList = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // What these two have is changed by what comes after them.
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

    /// <summary>The music of the house; what plays already goes on.</summary>
    public void PlayBgm()
    {
        var name = homeStruct?.IsUserBirthday == true ? birthdayBgmName : defaultBgmName;
        if (!BgmService.Instance.Keep(name)) BgmService.Instance.Play(name, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }

    /// <summary>The room's music plays, and the whole menu is there, unless another screen lies over the room.</summary>
    public void BeAtHome()
    {
        List<TivaneViewBase> screens = [.. GlobalMenuOrder.Screens.Where(static view => view is not OverHomeView { IsLeaving: true })];
        // What was opened over a room that has gone since would lie below this one for ever.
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

    /// <summary>What can't be opened calls nobody.</summary>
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
        /// <summary>The player has just come from the title.</summary>
        public bool IsLogin;
    }
}
