using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests everything that is shown between the title and a home screen on which nothing more opens by itself.</summary>
public sealed class ArrivalTests : PlayedGame
{
    [Fact]
    public void On_the_first_day_a_calendar_the_greeting_the_news_and_the_guide_to_the_home_screen_open()
    {
        Assert.Equal(
            [nameof(EventLoginBonusView), nameof(ItemAcceptPopupView), nameof(LoginBonusView), nameof(WebView), nameof(TutorialImageDescriptionView)],
            Arrive());
        Driver.ExpectNoError();
    }

    /// <summary>
    /// The progress bar must not count the files that the device already has. Otherwise the first downloads would hardly move the bar.
    /// </summary>
    [Fact]
    public void On_a_slow_connection_the_download_bar_moves_within_the_first_seconds()
    {
        Server.Switches.Set("rate 300");
        GoToDownload();
        Driver.Wait(5);
        Assert.InRange(ViewService.Instance.GetView<DownloadView>()!.Object.GetBelow<Gauge>()!.NowValue, 0.1f, 10);
    }

    [Fact]
    public void Calendars_the_greeting_and_an_announcement_open_once_a_day_and_the_back_key_closes_them()
    {
        Server.Switches.Set("player regular");
        Assert.Equal(ViewsOfDay(3), Arrive());
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader && GlobalMenuService.Instance.Footer!.IsOpenFooterMenu());
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.Wait(1);
        Assert.Empty(Arrive());
        // There is at most one announcement a day, and on some days none.
        var isAnnounced = true;
        for (var day = 4; isAnnounced; day++)
        {
            Server.Switches.Set("skip 86400");
            ViewService.Instance.ChangeView(new HomeView.Context());
            Driver.Wait(1);
            var views = Arrive();
            isAnnounced = views.Contains(nameof(AnnouncementPopupView));
            Assert.Equal(ViewsOfDay(day, isAnnounced), views);
        }
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("home/collect")]
    [InlineData("event/collect")]
    public void Login_bonuses_in_a_lost_reply_are_shown_after_the_restart_and_then_never_again(string path)
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        Server.Switches.Set($"lose {path}");
        Driver.Tap("TitleView/Touch");
        Until(() =>
        {
            if (!ErrorService.Instance.IsShow && ViewService.Instance.GetViews<ViewService.ViewBase>().LastOrDefault() is not (null or HomeView)
                && !InputService.Instance.IsLocked) Enter();
            return ErrorService.Instance.IsShow;
        });
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        Entries.Clear();
        GoToTitle();
        // The number of stars that the player had before the login bonuses.
        var stars = 300;
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct>
        {
            OnReceive = home => stars += (home.LoginBonusList?.ListData ?? []).SelectMany(
                static bonus => bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData)
                .Where(static thing => thing.Type == PresentType.FreeStar).Sum(static thing => thing.Quantity),
        });
        Assert.Equal(ViewsOfDay(3), Arrive());
        Assert.InRange(stars, 301, int.MaxValue);
        Assert.Equal(stars, UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone);
        Restart();
        Assert.Empty(Arrive());
    }

    /// <summary>The story must come before everything else, and the player can leave it with the back key.</summary>
    [Fact]
    public void On_the_players_birthday_a_birthday_story_opens_before_everything_else()
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct>
        {
            OnReceive = static home =>
                (home.IsUserBirthday, home.UserBirthdayScenarioId, home.UserBirthdayScenarioTitle) = (true, "350010101", "Many Happy Returns"),
        });
        Assert.Equal([nameof(ScenarioView), nameof(ItemAcceptPopupView), .. ViewsOfDay(3)], Arrive());
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_greeting_shows_todays_presents_from_all_login_bonuses_without_a_calendar()
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct>
        {
            OnReceive = static home => home.LoginBonusList = new() { ListData = [Bonus(2, 10, 20), Bonus(3, 1, 2, 3), Bonus(1, 7), Bonus(2, 5)] },
        });
        Until(() =>
        {
            if (!IsOpen<LoginBonusView>() && !InputService.Instance.IsLocked) Enter();
            return IsOpen<LoginBonusView>();
        });
        Assert.Equal(["×20", "×3", "×7"], ViewService.Instance.GetView<LoginBonusView>()!.Object.GetAllBelow<ItemAcceptObject>()
            .Select(static gift => gift.Object.GetBelow<StandardText>()!.Text));

        static LoginBonusStruct Bonus(int today, params int[] quantities) => new()
        {
            LoginCount = today,
            LoginBonusPresentList = new() { ListData = [.. quantities.Select(static (quantity, i) => new LoginBonusPresentStruct
            {
                LoginCount = i + 1,
                PresentGoodsList = new() { ListData = [new() { Id = "101", Quantity = quantity }] },
            })] },
        };
    }

    /// <summary>
    /// Names of the views that open over the home screen at the first visit of a day: calendars with the presents from them, the greeting, and news.
    /// </summary>
    private IEnumerable<string> ViewsOfDay(int day, bool isAnnounced = true) =>
    [
        .. Server.Master.Of<SampleServer.LoginBonus>().Where(bonus => bonus.Type == LoginBonusType.Special && bonus.FirstVisit <= day)
            .SelectMany(static _ => (string[])[nameof(EventLoginBonusView), nameof(ItemAcceptPopupView)]),
        nameof(LoginBonusView), .. isAnnounced ? (string[])[nameof(AnnouncementPopupView)] : [], nameof(WebView),
    ];

    /// <summary>Goes on to the home screen, and closes whatever opens there, until nothing more does.</summary>
    /// <returns>Names of the views that have opened over the home screen.</returns>
    private List<string> Arrive()
    {
        var shown = new List<ViewService.ViewBase>();
        Until(() =>
        {
            if (!InputService.IsValid || InputService.Instance.IsLocked) return false;
            var view = ViewService.Instance.GetViews<ViewService.ViewBase>().LastOrDefault();
            if (view is HomeView home) return home.HasArrived;
            if (view is null or SplashView or { IsLoaded: false }) return false;
            if (ViewService.Instance.GetView<HomeView>() is null || view is CommonConfirmView) Enter();
            else
            {
                // The calendar becomes the topmost view again when the pop-up over it has closed. It must be listed only once.
                if (!shown.Contains(view)) shown.Add(view);
                Driver.Press(KeyCode.Escape);
            }
            return false;
        });
        return [.. shown.Select(static view => view.GetType().Name)];
    }

    private void Enter()
    {
        switch (ViewService.Instance.GetViews<ViewService.ViewBase>().Last())
        {
            case TitleView: Driver.Tap("TitleView/Touch"); break;
            case TitleTosView: Driver.Tap("Accept"); Driver.Tap("Agree"); break;
            case CommonConfirmView: Driver.Tap("\"Yes\""); break;
            case DownloadView download when download.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Start"): Driver.Tap(
                "Ready/Start"); break;
        }
    }
}
