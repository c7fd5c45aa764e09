using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>What a player sees between the title and everything else.</summary>
public sealed class HomeTests : PlayedGame
{
    private static GlobalMenuHeader Header => GlobalMenuService.Instance.Header!;

    private static GlobalMenuFooter Footer => GlobalMenuService.Instance.Footer!;

    [Fact]
    public void Debug_switches_are_there_for_developers_and_keep_what_they_are_set_to()
    {
        Driver.Open(nameof(HeaderMenuPopupView));
        Driver.ExpectNone("Debug");
        ConfigService.Instance.Config.IsDevelopment = true;
        Driver.Open(nameof(HeaderMenuPopupView));
        Driver.Tap("Debug/AutoPlay");
        Kill();
        GoHome();
        Assert.False(DebugSwitches.IsOn(DebugSwitches.AutoPlay));
        ConfigService.Instance.Config.IsDevelopment = true;
        Driver.Open(nameof(HeaderMenuPopupView));
        Assert.Equal([("HideFrameRate", false), ("AutoPlay", true)],
            ViewService.Instance.GetView<HeaderMenuPopupView>()!.Object.GetAllBelow<StandardToggle>()
                .Select(static toggle => (toggle.Object.Name, toggle.IsOn)));
        Driver.Open(nameof(LiveView));
        Assert.True(SoundGamePlayer.Instance.AutoPlay);
    }

    [Fact]
    public void Stamina_grows_as_on_the_server_also_while_the_bar_is_hidden()
    {
        GoHome();
        Driver.ExpectNone("StaminaNext");
        Spend("6100000014");
        Assert.Equal((46, "46"), (Header.NowStamina, Text("Stamina")));
        // The timer begins when the bar is shown; hiding and showing it again starts no second one.
        for (var i = 0; i < 3; i++)
        {
            Header.HideHeader();
            Header.ShowHeader();
        }
        Frames(60, 1);
        Driver.Expect("StaminaNext");
        Assert.Matches("\\+1 in [12]:\\d\\d", Text("StaminaNext"));
        Header.HideHeader();
        Frames(320, 1);
        Assert.Equal(2, Header.NowStamina - 46);
        // What has grown meanwhile does not grow again when the bar comes back.
        Header.OpenHeader(isHome: true);
        Frames(10);
        Assert.Equal((48, "48"), (Header.NowStamina, Text("Stamina")));
        Assert.Equal(Header.NowStamina, OnServer());
        Frames(180 * 14, 1);
        Assert.Equal(60, Header.NowStamina);
        Driver.ExpectNone("StaminaNext");
    }

    [Fact]
    public void The_menu_lies_over_its_screen_and_behind_pop_ups()
    {
        Server.Switches.Set("player trained");
        GoHome();
        var header = Header;
        GlobalMenuService.Instance.StartStep(GlobalMenuService.Instance.LoadGlobalMenu());
        Frames(30);
        Assert.Same(header, Header);
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = "Popup012", BodyTextId = "Popup024", isDisplayBackground = true });
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(0.5);
        Assert.ThrowsAny<Exception>(() => Driver.Tap("Footer/Menu/Row/Live"));
        Driver.Tap("\"OK\"");
        Driver.View(nameof(HomeView));
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(0.5);
        // Opened over a screen, the buttons close by a touch beside them.
        Driver.Tap("Band");
        Driver.Wait(1);
        Assert.True(Footer.IsOpenFooterMenu() && Footer.IsTapMenu);
        Driver.Tap("40,400");
        Driver.Wait(1);
        Assert.False(Footer.IsOpenFooterMenu());
        // Two fingers in one moment: one opens the buttons, the other leaves the screen.
        Driver.Tap("Band");
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.View(nameof(HomeView));
        Assert.Null(ViewService.Instance.GetView<LiveSelectView>());
    }

    /// <summary>A present for the first hour only: nobody takes it away, and no request changes anything.</summary>
    [Fact]
    public void Whoever_comes_back_from_a_screen_sees_what_time_has_changed_at_home()
    {
        GoHome();
        var waiting = UserService.Instance.StructCache.Get<MenuNoticeList>()!.ListData.Find(static notice => notice.Type == MenuType.PresentBox)!.Count;
        Driver.ExpectText("Present/Picture/New/Text", $"{waiting}");
        Server.Switches.Set("skip 3600");
        Driver.Open(nameof(LiveSelectView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.ExpectText("Present/Picture/New/Text", $"{waiting - 1}");
    }

    [Fact]
    public void What_a_broken_download_has_brought_is_not_fetched_again()
    {
        Server.Switches.Set("drop /content/Pack/Android/bgm-651000011");
        GoToDownload();
        Until(static () => ErrorService.Instance.IsShow);
        var first = TakeRequests().Where(static path => path.Contains("/AssetBundle/") && !path.EndsWith("/index")).ToHashSet();
        Assert.NotEmpty(first);
        Assert.DoesNotContain(ViewService.Instance.GetView<DownloadView>()!.Object.GetAllBelow<StandardButton>(), static button => button.Name == "Start");
        Entries.Clear();
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
        var second = TakeRequests();
        Assert.Contains(second, static path => path.Contains("/Pack/Android/bgm-651000011"));
        Assert.Empty(second.Intersect(first));
    }

    [Fact]
    public void A_like_arrives_with_the_server_and_taking_it_back_in_time_sends_nothing()
    {
        GoToDownload();
        var feed = ViewService.Instance.GetView<DownloadView>()!.Object.GetBelow<SnsContent>()!;
        var post = feed.Object.GetAllBelow<SnsContentObject>()[1];
        var (number, likes) = (post.SnsId, post.Count);
        Driver.Tap("Post1");
        Driver.Wait(0.5);
        Driver.Tap("Nice");
        Driver.Wait(0.5);
        Assert.Equal((true, likes + 1), (post.IsPressed, post.Count));
        Driver.Tap("Sheet/Prev");
        Driver.Wait(0.3);
        for (var i = 0; i < 2; i++)
        {
            Driver.Tap("Nice");
            Driver.Wait(0.5);
        }
        Driver.Tap("Sheet/Close");
        WaitForDownload();
        Driver.Tap("Ready/Start");
        Driver.Home();
        SnsTopStruct? top = null;
        APIService.Instance.Send("sns/collect", new SnsTopStruct(), reply => top = reply);
        Until(() => top is not null);
        Assert.Equal([number], top!.SnsContentList.ListData.Where(static shown => shown.IsPressed).Select(static shown => shown.SnsId));
    }

    private static string Text(string name) => Header.Object.GetAllBelow<StandardText>(includeInactive: true).First(text => text.Name == name).Text;

    private void Spend(string playmusicId)
    {
        var isDone = false;
        APIService.Instance.Send("live/livestartstructnew", new LiveStartStruct(playmusicId, new(1), new(), isAuto: false, LiveBoostType.None),
            _ => isDone = true);
        Until(() => isDone);
    }

    private int OnServer()
    {
        UserParameterStruct? parameter = null;
        APIService.Instance.Send("user/userparameter", new UserParameterStruct(), reply => parameter = reply);
        Until(() => parameter is not null);
        return parameter!.Stamina;
    }
}
