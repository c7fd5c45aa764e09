using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <content>Shows everything that awaits an arriving player, one after another: login bonuses, greeting, announcements, news and help.</content>
public sealed partial class HomeView
{
    /// <summary>
    /// Whether everything that opens when the player arrives has been shown and closed. Only the screen of a new event may still be opening.
    /// </summary>
    public bool HasArrived { get; private set; }

    private static WebView.Context News => new() { Type = WebViewWindow.Type.Information, Action = newsUrlString };

    /// <summary>Opens a view and waits until it has closed.</summary>
    private static IEnumerator Show<T>(TivaneViewContext context) where T : ViewService.ViewBase
    {
        yield return PassingView.Open(context);
        while (ViewService.Instance.GetView<T>() is not null) yield return null;
    }

    private IEnumerator Arrive(HomeStruct home)
    {
        if (APIHelper.IsSettingId(home.UserBirthdayScenarioId)) yield return PlayBirthdayStory(home);
        var bonuses = home.LoginBonusList?.ListData ?? [];
        foreach (var bonus in bonuses.Where(static bonus => bonus.Type == LoginBonusType.Special))
            yield return Show<EventLoginBonusView>(new EventLoginBonusView.Context { LoginBonusStruct = bonus });
        var isGreeted = home.LoginText.Length > 0;
        if (isGreeted)
        {
            var isTutorial = TutorialService.IsTutorialPart2();
            yield return Show<LoginBonusView>(new LoginBonusView.Context
            {
                Message = isTutorial ? "TutorialWelcome001" : home.LoginText,
                VoiceId = isTutorial ? tutorialVoiceId : home.LoginVoiceId,
                Goods = [.. bonuses.Where(static bonus => bonus.Type == LoginBonusType.Normal).SelectMany(static bonus => bonus.GoodsOfToday)],
            });
        }
        PlayMusicAndOpenMenu();
        AssetBundleService.Instance.StartStep(AssetBundleService.Instance.FetchAhead(LargeGachaAssets()));
        foreach (var notification in home.NotificationList?.ListData ?? [])
            yield return Show<AnnouncementPopupView>(new AnnouncementPopupView.Context { HomeNotificationStruct = notification });
        if (isGreeted && PlatformHelper.PlatformType != PlatformType.WebGl) yield return Show<WebView>(News);
        if (context.IsLogin && home.SupportCount > 0)
            yield return Show<FriendSupportPopupView>(
                new FriendSupportPopupView.Context { SupportCount = home.SupportCount, GetFrinedPoint = home.FriendPoint });
        if (TutorialService.IsTutorial) yield return TutorialService.Instance.SetProgress((int)TutorialProgress.End);
        if (HelpPage.OpenOnce(FlagType.TUTORIAL_HOME) is { } help)
        {
            yield return help;
            while (ViewService.Instance.GetView<TutorialImageDescriptionView>() is not null) yield return null;
        }
        MoveEventTopIfInitial();
        characters.StartAutoMoves();
        HasArrived = true;
    }

    /// <summary>
    /// Returns the largest assets that the first download leaves out: the draw animation and the gachas' large pictures. The first gacha's picture
    /// comes before the animation, because the gacha selection opens with it.
    /// </summary>
    private static IEnumerable<string> LargeGachaAssets()
    {
        var pictures = (UserService.Instance.StructCache.Get<GachaTopStruct>()?.InOrder() ?? []).ConvertAll(
            static gacha => PathHelper.GachaKeyVisualPath(gacha.ImageId));
        return [.. pictures.Take(1), AssetBundleService.Instance.GetScenePath(nameof(GachaEffectView)), .. pictures.Skip(1)];
    }

    private static IEnumerator PlayBirthdayStory(HomeStruct home)
    {
        var (story, isDecided) = ((ScenarioPlayStruct?)null, false);
        yield return ScenarioHelper.RequestScript(home.UserBirthdayScenarioId, script => (story, isDecided) = (script, true), Pass, Pass);
        while (!isDecided) yield return null;
        if (story is not null)
            yield return Show<ScenarioView>(new ScenarioView.Context
            {
                ScenarioPlayStruct = story,
                ScenarioInfo = new() { Title = home.UserBirthdayScenarioTitle, NextScenarioId = "0" },
            });

        void Pass() => isDecided = true;
    }

    /// <summary>
    /// Opens the screen of an event that the player hasn't visited yet. Only once: a player who has returned from there without downloading its story
    /// is not sent there again.
    /// </summary>
    private void MoveEventTopIfInitial()
    {
        var visited = UserService.Instance.StructCache.Get<EventTopStruct>();
        if (eventList.Find(item => item.IsInitial && item.Id != visited?.Id) is { } initial) EventHelper.MoveEventTop(initial.Id, isAdditive: true);
    }
}
