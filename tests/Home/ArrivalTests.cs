using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>What comes between the title and a quiet room.</summary>
public sealed class ArrivalTests : PlayedGame
{
    private static readonly string[] ofOneDay =
    [
        nameof(EventLoginBonusView), nameof(ItemAcceptPopupView), nameof(EventLoginBonusView), nameof(ItemAcceptPopupView), nameof(LoginBonusView),
        nameof(AnnouncementPopupView),
    ];

    [Fact]
    public void On_his_first_day_a_calendar_and_a_greeting_are_enough()
    {
        Assert.Equal([nameof(EventLoginBonusView), nameof(ItemAcceptPopupView), nameof(LoginBonusView), nameof(TutorialImageDescriptionView)], Arrive());
        Driver.ExpectNoError();
    }

    /// <summary>What he has already, built in or fetched for the title, must not hide the first downloads.</summary>
    [Fact]
    public void On_a_slow_line_the_gauge_moves_from_the_first_seconds_on()
    {
        Server.Switches.Set("rate 300");
        GoToDownload();
        Driver.Wait(5);
        Assert.InRange(ViewService.Instance.GetView<DownloadView>()!.Object.GetBelow<Gauge>()!.NowValue, 0.1f, 10);
    }

    [Fact]
    public void All_is_told_once_a_day_and_the_back_key_leads_through_it()
    {
        Server.Switches.Set("player regular");
        Assert.Equal(ofOneDay, Arrive());
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader && GlobalMenuService.Instance.Footer!.IsOpenFooterMenu());
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.Wait(1);
        Assert.Empty(Arrive());
        foreach (var news in (string[])[nameof(WebView), nameof(AnnouncementPopupView)])
        {
            Server.Switches.Set("skip 86400");
            ViewService.Instance.ChangeView(new HomeView.Context());
            Driver.Wait(1);
            Assert.Equal([.. ofOneDay[..^1], news], Arrive());
        }
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("home/collect")]
    [InlineData("event/collect")]
    public void What_a_lost_answer_has_brought_is_told_with_the_next_one_and_then_never_again(string path)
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
        // He came with 300.
        var stars = 300;
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct>
        {
            OnReceive = home => stars += (home.LoginBonusList?.ListData ?? []).SelectMany(
                static bonus => bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData)
                .Where(static thing => thing.Type == PresentType.FreeStar).Sum(static thing => thing.Quantity),
        });
        Assert.Equal(ofOneDay, Arrive());
        Assert.InRange(stars, 301, int.MaxValue);
        Assert.Equal(stars, UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone);
        Restart();
        Assert.Empty(Arrive());
    }

    /// <summary>It comes before everything else, and ends however he leaves it.</summary>
    [Fact]
    public void On_his_birthday_a_player_is_told_his_own_story_first()
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct>
        {
            OnReceive = static home =>
                (home.IsUserBirthday, home.UserBirthdayScenarioId, home.UserBirthdayScenarioTitle) = (true, "350010101", "Many Happy Returns"),
        });
        Assert.Equal([nameof(ScenarioView), nameof(ItemAcceptPopupView), .. ofOneDay], Arrive());
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_greeting_brings_what_each_bonus_without_a_calendar_has_today()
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

    /// <summary>From wherever he is to a quiet room.</summary>
    /// <returns>What he has been shown at home on the way.</returns>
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
                // A calendar is seen again after its pop-up.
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
