/*
 * Plays the home screen, the global menu and the first download, and compares what the client
 * shows with what the server knows. Server switches prepare the situation, such as a rich player,
 * a dropped file or a skipped hour; then the driver taps through the game. Replies arrive in
 * callbacks, so Spend, OnServer and the test of the likes send a request and run the game until
 * the callback has set a variable. Header and Footer are looked up at each use, so they give the
 * menu service's current objects.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests the home screen, the global menu, and the download screen before them.</summary>
public sealed class HomeTests : PlayedGame
{
    private static GlobalMenuHeader Header => GlobalMenuService.Instance.Header!;

    private static GlobalMenuFooter Footer => GlobalMenuService.Instance.Footer!;

    [Fact]
    public void Debug_switches_are_shown_only_to_developers_and_keep_their_values_after_a_restart()
    {
        Driver.Open(nameof(HeaderMenuPopupView));
        Driver.ExpectNone("Debug");
        ConfigService.Instance.Config.IsDevelopment = true;
        Driver.Open(nameof(HeaderMenuPopupView));
        Driver.Tap("Debug/AutoPlay");
        Kill();
        GoHome();
        // The saved switch counts only for developers: it reads as off after the restart, and the
        // pop-up shows it as on once IsDevelopment is set again.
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
    public void Stamina_recovers_as_on_the_server_even_while_the_header_is_hidden()
    {
        GoHome();
        Driver.ExpectNone("StaminaNext");
        // Starting this song costs 14 stamina, which takes the player from the full 60 to 46 and
        // so starts the recovery.
        Spend("6100000014");
        Assert.Equal(46, Header.NowStamina);
        Assert.Equal("46", Text("Stamina"));
        // Showing the header starts the timer for the stamina. Hiding and showing the header again must not start a second timer.
        for (var i = 0; i < 3; i++)
        {
            Header.HideHeader();
            Header.ShowHeader();
        }
        Frames(60, 1);
        Driver.Expect("StaminaNext");
        Assert.Matches("\\+1 in [12]:\\d\\d", Text("StaminaNext"));
        Header.HideHeader();
        // Together with the 60 seconds above, 380 seconds have passed. They hold two full steps of
        // 180 seconds, so 46 becomes 48.
        Frames(320, 1);
        Assert.Equal(2, Header.NowStamina - 46);
        // The stamina that has recovered while the header was hidden must not be added a second time.
        Header.OpenHeader(isHome: true);
        Frames(10);
        Assert.Equal(48, Header.NowStamina);
        Assert.Equal("48", Text("Stamina"));
        Assert.Equal(Header.NowStamina, OnServer());
        // Twelve points are missing, but the time is enough for fourteen. This shows that the
        // recovery stops at 60 and that the countdown then disappears.
        Frames(180 * 14, 1);
        Assert.Equal(60, Header.NowStamina);
        Driver.ExpectNone("StaminaNext");
    }

    [Fact]
    public void The_gauge_with_the_experience_is_full_at_the_highest_rank()
    {
        // Takes the highest experience from the master data, so the test still fits when ranks are
        // added.
        Server.Switches.Set($"player rich Growth.Exp={Server.Master.Of<UserRankMstStruct>().Max(static rank => rank.Exp)}");
        GoHome();
        Assert.True(Header.Object.GetAllBelow<Gauge>().Single(static gauge => gauge.Name == "Experience").IsMax);
    }

    [Fact]
    public void The_global_menu_is_above_its_screen_and_below_pop_ups()
    {
        Server.Switches.Set("player trained");
        GoHome();
        var header = Header;
        // Loads the menu a second time while it exists. The header must remain the same object,
        // not be replaced by a new one.
        GlobalMenuService.Instance.StartStep(GlobalMenuService.Instance.LoadGlobalMenu());
        Frames(30);
        Assert.Same(header, Header);
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = "Popup012", BodyTextId = "Popup024", isDisplayBackground = true });
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(0.5);
        // The pop-up covers the menu, so the driver can't tap the button and throws. The same tap
        // succeeds after the pop-up has closed.
        Assert.ThrowsAny<Exception>(() => Driver.Tap("Footer/Menu/Row/Live"));
        Driver.Tap("\"OK\"");
        Driver.View(nameof(HomeView));
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(0.5);
        // If the menu's buttons were opened over another screen, a tap beside them closes them.
        Driver.Tap("Band");
        Driver.Wait(1);
        Assert.True(Footer.IsOpenFooterMenu() && Footer.IsTapMenu);
        Driver.Tap("40,400");
        Driver.Wait(1);
        Assert.False(Footer.IsOpenFooterMenu());
        // Opens the menu's buttons and leaves the screen at the same moment, as a player with two fingers can.
        Driver.Tap("Band");
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.View(nameof(HomeView));
        Assert.Null(ViewService.Instance.GetView<LiveSelectView>());
    }

    /// <summary>One of a new player's presents expires after an hour, without any request that could tell the client.</summary>
    [Fact]
    public void An_expired_present_is_no_longer_counted_when_the_player_returns_to_the_home_screen()
    {
        GoHome();
        // Read before the hour is skipped, because the count is compared with this value after the
        // way to another screen and back.
        var waiting = UserService.Instance.StructCache.Get<MenuNoticeList>()!.ListData.Find(static notice => notice.Type == MenuType.PresentBox)!.Count;
        Driver.ExpectText("Present/Picture/New/Text", $"{waiting}");
        Server.Switches.Set("skip 3600");
        Driver.Open(nameof(LiveSelectView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.ExpectText("Present/Picture/New/Text", $"{waiting - 1}");
    }

    [Fact]
    public void Files_that_arrived_before_the_first_download_broke_off_are_not_downloaded_again()
    {
        // Makes a single sound pack fail, so that the download breaks off after other files have
        // arrived.
        Server.Switches.Set("drop /content/Pack/Android/bgm-651000011");
        GoToDownload();
        Until(static () => ErrorService.Instance.IsShow);
        // Takes the requests so far, so that the later call returns just those made after the
        // restart. Index files are left out, as they may be requested again.
        var first = TakeRequests().Where(static path => path.Contains("/AssetBundle/") && !path.EndsWith("/index")).ToHashSet();
        Assert.NotEmpty(first);
        Assert.DoesNotContain(ViewService.Instance.GetView<DownloadView>()!.Object.GetAllBelow<StandardButton>(), static button => button.Name == "Start");
        Entries.Clear();
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
        var second = TakeRequests();
        // The dropped pack must be requested again, while none of the bundles requested before the
        // error may be.
        Assert.Contains(second, static path => path.Contains("/Pack/Android/bgm-651000011"));
        Assert.Empty(second.Intersect(first));
    }

    [Fact]
    public void A_like_given_during_the_first_download_is_saved_unless_the_player_takes_it_back()
    {
        GoToDownload();
        var feed = ViewService.Instance.GetView<DownloadView>()!.Object.GetBelow<SnsContent>()!;
        var post = feed.Object.GetAllBelow<SnsContentObject>()[1];
        // Remembered now, because the number is needed after the download screen has been left.
        var (number, likes) = (post.SnsId, post.Count);
        Driver.Tap("Post1");
        Driver.Wait(0.5);
        Driver.Tap("Nice");
        Driver.Wait(0.5);
        Assert.True(post.IsPressed);
        Assert.Equal(likes + 1, post.Count);
        Driver.Tap("Sheet/Prev");
        Driver.Wait(0.3);
        // The first tap likes the neighbouring post and the second takes the like back, so the
        // server must list just the post liked before.
        for (var i = 0; i < 2; i++)
        {
            Driver.Tap("Nice");
            Driver.Wait(0.5);
        }
        Driver.Tap("Sheet/Close");
        WaitForDownload();
        Driver.Tap("Ready/Start");
        Driver.Home();
        // Asks the server instead of reading the feed, because this proves that the like was sent
        // and saved.
        SnsTopStruct? top = null;
        APIService.Instance.Send("sns/collect", new SnsTopStruct(), reply => top = reply);
        Until(() => top is not null);
        Assert.Equal([number], top!.SnsContentList.ListData.Where(static shown => shown.IsPressed).Select(static shown => shown.SnsId));
    }

    private static string Text(string name) => Header.Object.GetAllBelow<StandardText>(includeInactive: true).First(text => text.Name == name).Text;

    /// <summary>
    /// Starts a song by request alone, without opening the live screen, so the player stays at home
    /// while the stamina falls.
    /// </summary>
    private void Spend(string playmusicId)
    {
        var isDone = false;
        APIService.Instance.Send("live/livestartstructnew", new LiveStartStruct(playmusicId, new(1), new(), isAuto: false, LiveBoostType.None),
            _ => isDone = true);
        Until(() => isDone);
    }

    /// <summary>
    /// Returns the stamina by the server's own reckoning, which is independent of the header's
    /// timer.
    /// </summary>
    private int OnServer()
    {
        UserParameterStruct? parameter = null;
        APIService.Instance.Send("user/userparameter", new UserParameterStruct(), reply => parameter = reply);
        Until(() => parameter is not null);
        return parameter!.Stamina;
    }
}
