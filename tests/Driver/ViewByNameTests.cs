using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Driver;

/// <summary>Any view, from anywhere, with what is asked for in it.</summary>
public sealed class ViewByNameTests : PlayedGame
{
    public ViewByNameTests() => SceneTypes.Register(typeof(Views.TestView).Assembly);

    [Fact]
    public void A_view_that_shows_a_players_data_opens_from_the_very_start()
    {
        Driver.Open("LiveSelectView");
        Driver.Expect("\"Sky Relay\"");
        Assert.Null(ViewService.Instance.GetView<SplashView>());
        // Once is enough, and nothing lies over the next one.
        TakeRequests();
        Driver.Open("LiveResultView Score=1200 LiveStartStruct.LiveMusic.Title=\"Sky Relay\" LiveStartStruct.LiveMusic.Difficulty=hard");
        Driver.ExpectText("Points/Score/Points", "1200");
        Driver.Expect("\"Sky Relay\"");
        Driver.Expect("\"Hard\"");
        Driver.ExpectNone("\"Pick a Song\"");
        Assert.False(GlobalMenuService.Instance.Header!.IsShowHeader);
        Assert.DoesNotContain(TakeRequests("/api/"), static path => path.StartsWith("account/"));
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_pop_up_lies_over_the_screen_that_stands_or_over_the_home_screen()
    {
        Driver.Open("OptionPopupView OptionType=Live");
        Assert.Equal(["HomeView", "OptionPopupView"], OpenViews());
        Driver.Open("LiveSelectView");
        Assert.Equal(["LiveSelectView"], OpenViews());
        Driver.Open("OptionPopupView");
        Assert.Equal(["LiveSelectView", "OptionPopupView"], OpenViews());
    }

    [Fact]
    public void What_needs_no_player_asks_no_server()
    {
        Driver.Open("GreenRoomView");
        Driver.Open("PostcardView Number=1");
        Assert.Equal(["GreenRoomView", "PostcardView"], OpenViews());
        Assert.Empty(TakeRequests("/api/"));
    }

    [Fact]
    public void A_player_comes_home_from_the_start_and_from_any_screen()
    {
        Driver.Home();
        Assert.Equal(["HomeView"], OpenViews());
        Driver.Open("LiveSelectView");
        Driver.Home();
        Assert.Equal(["HomeView"], OpenViews());
    }

    [Fact]
    public void An_open_post_and_the_stores_question_are_passed_on_the_way_home()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Post0");
        Driver.Home();
        Driver.Open("ShopView InitialTab=Star");
        Driver.Tap("\"120\"");
        Driver.Tap("Grown");
        Driver.Tap("\"OK\"");
        Driver.Expect("Buttons/Buy");
        Driver.Home();
        Driver.ExpectNoError();
    }

    /// <param name="name">The view.</param>
    /// <param name="views">What is open then.</param>
    [Theory]
    [InlineData(nameof(LiveResultRankupPopupView), "HomeView LiveResultRankupPopupView")]
    [InlineData(nameof(BookIdolFileView), "HomeView BookSelectView BookIdolFileView")]
    [InlineData(nameof(FriendDetailView), "FriendView FriendDetailView")]
    public void Below_a_view_lies_what_belongs_there_and_nothing_comes_over_it(string name, string views)
    {
        Driver.Home();
        foreach (var friend in Ask("friend/collect", new FriendListStruct { FriendType = FriendType.PendingFriendRequest }).FriendList.ListData)
            Ask("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = friend.PlayerId });
        Restart();
        Driver.Open(name);
        Driver.Wait(5);
        Assert.Equal(views.Split(' '), OpenViews());
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("newcomer")]
    [InlineData("rich")]
    public void A_player_comes_home_on_every_day_that_follows(string player)
    {
        Server.Switches.Set($"player {player}");
        Driver.Home();
        for (var day = 0; day < 3; day++)
        {
            Server.Switches.Set("skip 86400");
            Restart();
            Driver.Home();
            Assert.Equal(["HomeView"], OpenViews());
        }
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_question_about_a_card_has_one()
    {
        Driver.Open("IdolMenuFavoritePopupView");
        Driver.Tap("Yes");
        Driver.ExpectNone("IdolMenuFavoritePopupView");
        Driver.ExpectNoError();
    }

    [Fact]
    public void Who_was_sent_back_to_the_title_comes_in_anew()
    {
        Driver.Open("TutorialPart1CompleteView");
        for (var i = 0; i < 10 && !IsOpen<TitleView>(); i++)
        {
            Driver.Press(KeyCode.Escape);
            Driver.Wait(1);
        }
        GoToTitle();
        Driver.Open("LiveSelectView");
        Assert.True(GlobalMenuService.Instance.Header!.IsShowHeader);
        Assert.NotNull(UserService.Instance.StructCache.Get<MainScenarioList>());
    }

    [Fact]
    public void A_lives_views_open_by_their_names_alone_with_a_song_and_a_unit()
    {
        Driver.Open("LiveView IsAuto=true");
        Driver.Expect("\"Sky Relay\"");
        Driver.Until(static () => SoundGamePlayer.Instance.ScoreCount > 0, static () => "Nobody plays.", patience: 30);
        Driver.Open("LiveResultView Score=1200");
        Driver.ExpectText("Points/Score/Points", "1200");
        Driver.Expect("\"Sky Relay\"");
        Driver.ExpectNoError();
    }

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
    public void A_mistake_is_answered_with_what_to_write(string view, string hint) =>
        Assert.Contains(hint, Assert.Throws<DriverException>(() => Driver.Open(view)).Message);

    [Fact]
    public void What_fails_on_the_way_is_told_at_once()
    {
        var begin = Loop.Time.Now;
        var message = Assert.Throws<DriverException>(() => Driver.Open("TutorialImageDescriptionView ImageDescriptionPrefabName=Nowhere")).Message;
        Assert.Contains("ImageDescriptionPrefabName=", message);
        Assert.Contains("There is no help page 'Nowhere'", message);
        Assert.InRange(Loop.Time.Now - begin, 0, 10);
        TakeFailure();
    }

    private static IEnumerable<string> OpenViews() => ViewService.Instance.GetViews<ViewService.ViewBase>().Select(static view => view.Name);
}
