/*
 * Opens views through Driver.Open, which takes a view name and optional properties, and checks
 * which views are open, what they show and which requests the server received. The driver has to
 * supply what a view needs, such as a login, a song or the screen beneath a pop-up, whether the
 * game is at its start, on another screen or back at the title. OpenViews gives the stack of views
 * that many tests compare, and wrong names or properties must raise a DriverException with a
 * useful hint.
 */
using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Driver;

/// <summary>Opens views by their names, with properties such as "Score=1200", whatever the game shows at that moment.</summary>
public sealed class ViewByNameTests : PlayedGame
{
    /// <summary>
    /// Makes TestView known as a class without a scene, which one of the wrong names below relies
    /// on.
    /// </summary>
    public ViewByNameTests() => SceneTypes.Register(typeof(Views.TestView).Assembly);

    [Fact]
    public void A_view_that_needs_the_data_of_the_player_can_be_opened_right_after_the_start()
    {
        Driver.Open("LiveSelectView");
        Driver.Expect("\"Sky Relay\"");
        Assert.Null(ViewService.Instance.GetView<SplashView>());
        // The next view opens without another login, and no other view covers it.
        TakeRequests();
        // A dot reaches into a nested object, quotes keep the space in the title, and "hard" is
        // accepted in lower case and shown as "Hard".
        Driver.Open("LiveResultView Score=1200 LiveStartStruct.LiveMusic.Title=\"Sky Relay\" LiveStartStruct.LiveMusic.Difficulty=hard");
        Driver.ExpectText("Points/Score/Points", "1200");
        Driver.Expect("\"Sky Relay\"");
        Driver.Expect("\"Hard\"");
        Driver.ExpectNone("\"Pick a Song\"");
        Assert.False(GlobalMenuService.Instance.Header!.IsShowHeader);
        // TakeRequests was called before this view was opened, so only requests made since then
        // are examined. A path under "account/" would mean another login.
        Assert.DoesNotContain(TakeRequests("/api/"), static path => path.StartsWith("account/"));
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_pop_up_opens_over_the_current_screen_or_else_over_the_home_screen()
    {
        Driver.Open("OptionPopupView OptionType=Live");
        // Nothing was open that could lie beneath the pop-up, so the home screen was opened first.
        Assert.Equal(["HomeView", "OptionPopupView"], OpenViews());
        Driver.Open("LiveSelectView");
        // A full screen replaces the pop-up as well as the screen beneath it.
        Assert.Equal(["LiveSelectView"], OpenViews());
        Driver.Open("OptionPopupView");
        Assert.Equal(["LiveSelectView", "OptionPopupView"], OpenViews());
    }

    [Fact]
    public void A_view_that_needs_no_player_data_sends_no_request()
    {
        Driver.Open("GreenRoomView");
        Driver.Open("PostcardView Number=1");
        Assert.Equal(["GreenRoomView", "PostcardView"], OpenViews());
        // Nothing has taken the requests before, so this covers the whole test, including the
        // start of the game.
        Assert.Empty(TakeRequests("/api/"));
    }

    [Fact]
    public void The_driver_reaches_the_home_screen_from_the_start_and_from_any_screen()
    {
        Driver.Home();
        Assert.Equal(["HomeView"], OpenViews());
        Driver.Open("LiveSelectView");
        Driver.Home();
        Assert.Equal(["HomeView"], OpenViews());
    }

    [Fact]
    public void The_driver_closes_an_open_post_and_the_age_question_of_the_shop_on_its_way_home()
    {
        GoToDownload();
        WaitForDownload();
        // The post is opened from the download screen, so Home has to close it before it can go
        // on.
        Driver.Tap("Post0");
        Driver.Home();
        Driver.Open("ShopView InitialTab=Star");
        Driver.Tap("\"120\"");
        Driver.Tap("Grown");
        Driver.Tap("\"OK\"");
        // The purchase button shows that the age question has been answered, and Home must find
        // its way from this state too.
        Driver.Expect("Buttons/Buy");
        Driver.Home();
        Driver.ExpectNoError();
    }

    /// <param name="name">Name of the view to open.</param>
    /// <param name="views">Names of all views that are open afterwards, the lowest first.</param>
    [Theory]
    [InlineData(nameof(LiveResultRankupPopupView), "HomeView LiveResultRankupPopupView")]
    [InlineData(nameof(BookIdolFileView), "HomeView BookSelectView BookIdolFileView")]
    [InlineData(nameof(FriendDetailView), "FriendView FriendDetailView")]
    public void A_view_opens_over_the_views_it_belongs_to_and_nothing_covers_it(string name, string views)
    {
        // The player must be at home before the requests to the server below, which act on this
        // player's pending friend requests.
        Driver.Home();
        foreach (var friend in CallServer("friend/collect", new FriendListStruct { FriendType = FriendType.PendingFriendRequest }).FriendList.ListData)
            CallServer("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = friend.PlayerId });
        // The friends were changed on the server behind the game's back, so the game starts afresh
        // before the view is opened.
        Restart();
        Driver.Open(name);
        // Gives anything that might still open on top, such as a late pop-up, time to appear
        // before the views are compared.
        Driver.Wait(5);
        Assert.Equal(views.Split(' '), OpenViews());
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("newcomer")]
    [InlineData("rich")]
    public void The_driver_reaches_the_home_screen_on_every_following_day(string player)
    {
        // The player is chosen before the first login, which Home performs.
        Server.Switches.Set($"player {player}");
        Driver.Home();
        for (var day = 0; day < 3; day++)
        {
            // 86400 seconds are one day. The restart makes the game begin that day anew, so that
            // Home must get past whatever a new day shows.
            Server.Switches.Set("skip 86400");
            Restart();
            Driver.Home();
            Assert.Equal(["HomeView"], OpenViews());
        }
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_pop_up_that_asks_about_a_favourite_card_opens_with_a_card()
    {
        Driver.Open("IdolMenuFavoritePopupView");
        Driver.Tap("Yes");
        Driver.ExpectNone("IdolMenuFavoritePopupView");
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_player_who_was_sent_back_to_the_title_is_logged_in_again()
    {
        Driver.Open("TutorialPart1CompleteView");
        // Escape is pressed at most ten times, a second apart, until the title appears. The number
        // of presses needed isn't fixed, and the limit keeps a stuck view from looping forever.
        for (var i = 0; i < 10 && !IsOpen<TitleView>(); i++)
        {
            Driver.Press(KeyCode.Escape);
            Driver.Wait(1);
        }
        GoToTitle();
        Driver.Open("LiveSelectView");
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader);
        // The header and the cached scenario list show that the player's data was loaded again and
        // not merely that the view opened.
        Assert.NotNull(UserService.Instance.StructCache.Get<MainScenarioList>());
    }

    [Fact]
    public void The_views_of_a_live_get_a_song_and_a_unit_when_they_are_opened_by_name()
    {
        // No song or unit is given here; the driver must fill them in. A score above 0 proves that
        // the song really plays, with IsAuto standing in for touches.
        Driver.Open("LiveView IsAuto=true");
        Driver.Expect("\"Sky Relay\"");
        Driver.Until(static () => SoundGamePlayer.Instance.ScoreCount > 0, static () => "The score stays at 0.", timeout: 30);
        Driver.Open("LiveResultView Score=1200");
        Driver.ExpectText("Points/Score/Points", "1200");
        Driver.Expect("\"Sky Relay\"");
        Driver.ExpectNoError();
    }

    /// <summary>
    /// Each hint is only a part of the expected message. The cases cover misspelt names, names that
    /// are no view, missing or unreadable values, and properties that need a deeper path, such as
    /// "LiveStartStruct.PlaymusicId=".
    /// </summary>
    [Theory]
    [InlineData("LiveSelctView", "did you mean 'LiveSelectView'?")]
    [InlineData("Nowhere", "write Nowhere.scene")]
    [InlineData("Bootstrap", "'Bootstrap' is no view")]
    [InlineData("TestView", "has a class and no scene yet")]
    [InlineData("LiveResultView Scor=1", "did you mean 'Score'?")]
    [InlineData("LiveResultView Score=much", "a whole number such as 3")]
    [InlineData("LiveResultView Score", "such as Score=1200")]
    [InlineData("LiveResultView LiveStartStruct=1", "LiveStartStruct.PlaymusicId=")]
    [InlineData("LiveResultView Score.Best=1", "write Score=")]
    [InlineData("LiveSelectView DifficultyType=hrad", "did you mean 'Hard'?")]
    [InlineData("WebView OnClose=1", "it has Type, Action")]
    [InlineData("GreenRoomView Page=1", "nor any other")]
    [InlineData("CommonConfirmView.Context TitleTextId=A", "CommonConfirmView.YesNoContext")]
    public void A_wrong_view_name_or_property_is_answered_with_a_hint(string view, string hint) =>
        Assert.Contains(hint, Assert.Throws<DriverException>(() => Driver.Open(view)).Message);

    [Fact]
    public void An_error_while_a_view_opens_is_reported_at_once()
    {
        var begin = Loop.Time.Now;
        var message = Assert.Throws<DriverException>(() => Driver.Open("TutorialImageDescriptionView ImageDescriptionPrefabName=Nowhere")).Message;
        Assert.Contains("ImageDescriptionPrefabName=", message);
        Assert.Contains("There is no help page 'Nowhere'", message);
        // Measured in the game's own time: the error must end the opening within ten seconds
        // instead of letting it run on.
        Assert.InRange(Loop.Time.Now - begin, 0, 10);
        TakeFailure();
    }

    /// <summary>
    /// The order is that of the view stack, lowest first, and the tests compare it exactly.
    /// </summary>
    private static IEnumerable<string> OpenViews() => ViewService.Instance.GetViews<ViewService.ViewBase>().Select(static view => view.Name);
}
