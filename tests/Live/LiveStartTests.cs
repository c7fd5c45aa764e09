/*
 * Walks through the screens from the list of songs to the live, and compares what the player chose
 * with the response to the start request and with the stamina and items that remain. GoToSongs
 * picks the player on the test server and registers a receiver that stores this response in a
 * field; GoOn then leads to the screen with the units, and GoToDeck does both. Other tests decline
 * a download, break the start request or tap during scrolling, to show that a live is paid once or
 * not at all. Helpers that accept a pop-up also check that it closes.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>
/// Tests the screens between the choice of a song and its live (for the helper, the unit, items and boost), and what the live costs.
/// </summary>
public sealed class LiveStartTests : PlayedGame
{
    /// <summary>
    /// The last response to a start request, set by the receiver from GoToSongs. It stays null
    /// until a start has been answered, so null also shows that no live has been started.
    /// </summary>
    private LiveStartStruct? started;

    /// <summary>
    /// Read from the client's cache at each use, so a value from before a start must be kept in a
    /// variable.
    /// </summary>
    private static int Stamina => UserService.Instance.StructCache.Get<UserParameterStruct>()!.Stamina;

    /// <summary>
    /// How many of item 14, the Party Cake, the player has. Zero if the list has no entry for it.
    /// </summary>
    private static int Items => UserService.Instance.StructCache.Get<UserItemList>()!.ListData.Find(static item => item.ItemId == "14")?.Quantity ?? 0;

    [Fact]
    public void A_live_starts_with_the_chosen_unit_items_and_boost_and_the_choice_is_kept()
    {
        GoToDeck();
        Assert.False(Control("Bottom/Auto").Interactable);
        // Drags to the second unit. It is empty, so the live can't start with it yet.
        Driver.Drag("700,380", "500,380", 0.2);
        // Lets the scrolling end, so that the button is checked for the unit that was dragged in.
        Driver.Wait(0.6);
        Assert.False(Control("Bottom/Start").Interactable);
        // An empty unit has no card to put in the center, so the pop-up opens but can only be left
        // again.
        Driver.Tap("Center");
        Driver.View(nameof(DeckCenterChangePopupView));
        Assert.False(Control("Buttons/Decide").Interactable);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(DeckCenterChangePopupView));
        // The recommended cards are accepted twice. The second time the unit doesn't change, but the pop-up must close all the same.
        for (var i = 0; i < 2; i++) Recommend();
        Driver.Tap("Center");
        Driver.View(nameof(DeckCenterChangePopupView));
        Driver.Tap("Cards/Card");
        Driver.Tap("Buttons/Decide");
        Driver.ExpectNone(nameof(DeckCenterChangePopupView));
        Choose("\"Party Cake\"");
        // After five taps the boost is ×3 and the price 24. One tap makes it 16 in the next test,
        // so each step of the boost costs 8.
        for (var boost = 0; boost < 5; boost++) Driver.Tap("Boost");
        Driver.ExpectText("Price/Cost", "24");
        // Both numbers are read before the start, which takes the stamina and leaves this screen.
        // The strength shown is the sum of two texts.
        var (stamina, total) = (Stamina, Number("Total") + Number("Up"));
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(LiveView), 60);
        Assert.Equal(new { PlaymusicId = "6100000012", DeckIndex = 2, LiveBoost = LiveBoostType.ThreeBoost, IsAuto = false },
            new { started!.PlaymusicId, started.LiveUserDeck!.DeckIndex, started.LiveBoost, started.IsAuto });
        Assert.Equal(["14"], started.UseLiveItemList!.ListData.Select(static item => item.ItemId));
        Assert.Equal(("110702", true), (started.LiveSupporter!.CardId, started.LiveSupporter.IsFriend));
        Assert.Equal(stamina - 24, Stamina);
        Assert.Equal(0, Items);
        // Calculates the strength as the live does, from the server's response. It must be the
        // number that the player saw before.
        var score = new LiveGameScore();
        score.Initialize(started, editMode: false);
        Assert.Equal(total, score.GetTeamPower());

        // Opening the screen anew shows whether the unit and the boost were remembered.
        Driver.Open(nameof(LiveSelectDeckView));
        Driver.Expect("\"Unit 2\"");
        Driver.ExpectText("Boost/Value", "×3");
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("refuse 600")]
    public void A_live_without_enough_stamina_opens_a_pop_up_and_a_lost_or_refused_start_costs_nothing(string fault)
    {
        GoToDeck();
        // This is the object in the client's cache. Changing it makes the client believe in a
        // lower stamina while the server keeps the full one, and the header has to be told
        // separately.
        var player = UserService.Instance.StructCache.Get<UserParameterStruct>()!;
        Driver.Tap("Boost");
        (var full, player.Stamina) = (player.Stamina, 15);
        GlobalMenuService.Instance.Header!.UpdateParameters(player);
        TakeRequests();
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(CommonConfirmView));
        // The client itself notices that 15 is less than the price of 16, and sends nothing.
        Assert.Empty(TakeRequests("/api/"));

        // Exactly the price, so the client now sends the start request, which then fails.
        player.Stamina = 16;
        GlobalMenuService.Instance.Header!.UpdateParameters(player);
        Choose("\"Party Cake\"");
        // The start request's path begins with live/, so the fault hits it.
        Server.Switches.Set(fault + " live/");
        Driver.Tap("Bottom/Start");
        Driver.Wait(2);
        Assert.Null(ViewService.Instance.GetView<LiveView>());
        RestartAfterError();
        UserItemList? items = null;
        // Asks the server for the items, since its count is what matters after a failed start.
        APIService.Instance.Send("item/collect", new UserItemList(), list => items = list);
        Until(() => items is not null);
        // The full stamina from before the test's changes, not the 16 that was set above.
        Assert.Equal(full, Stamina);
        Assert.Equal(1, items!.ListData.Find(static item => item.ItemId == "14")!.Quantity);
    }

    [Fact]
    public void A_live_that_is_started_again_after_a_declined_download_is_paid_only_once()
    {
        GoToDeck();
        Choose("\"Party Cake\"");
        ClientOptions.Instance.Platform = PlatformType.Ios;
        var before = Stamina;
        TakeRequests();
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"No\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        // The start request has already been sent when the pop-up asks about the download.
        // Declining therefore leaves a live that is paid but not played.
        Assert.Equal(["live/livestartstructnew"], TakeRequests("/api/"));
        var afterNo = Stamina;
        // Some stamina was taken, but not all. The exact price doesn't matter here.
        Assert.InRange(afterNo, 1, before - 1);
        Driver.Tap("Bottom/Start");
        Driver.Tap("\"Yes\"");
        Until(static () => IsOpen<LiveView>());
        // The second attempt sends the start request again, yet the stamina and the items stay as
        // they were after the first.
        Assert.Equal("live/livestartstructnew", TakeRequests("/api/")[0]);
        Assert.Equal(["14"], started!.UseLiveItemList!.ListData.Select(static item => item.ItemId));
        Assert.Equal((afterNo, 0), (Stamina, Items));
    }

    /// <summary>
    /// Both ways out of the screen must give back the stamina and the item.
    /// </summary>
    [Theory]
    [InlineData("Back", nameof(LiveSelectSupporterView))]
    [InlineData("Home", nameof(HomeView))]
    public void A_player_who_goes_back_after_a_declined_download_gets_back_what_the_live_has_cost(string button, string view)
    {
        GoToDeck();
        Choose("\"Party Cake\"");
        ClientOptions.Instance.Platform = PlatformType.Ios;
        var before = Stamina;
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"No\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        // Makes sure that the live was paid, as otherwise the comparison at the end would prove
        // nothing.
        Assert.InRange(Stamina, 1, before - 1);
        Driver.Tap("Ways/" + button);
        Driver.View(view);
        Assert.Equal((before, 1), (Stamina, Items));
    }

    /// <summary>
    /// The connection has 300 KB/s, and a new player starts a song while help pages and pictures of the lotteries are still being fetched ahead.
    /// </summary>
    [Fact]
    public void On_a_slow_connection_nothing_is_fetched_ahead_while_a_song_loads()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        // Set only after the first download, which would otherwise be slowed down as well.
        Server.Switches.Set("rate 300");
        Driver.Home();
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.Tap("\"Skip\"");
        Driver.ExpectNone(nameof(TutorialImageDescriptionView));
        // Drops the requests made so far, so that the list below begins with the start of the
        // live.
        TakeRequests();
        StartLive();
        var requests = TakeRequests().ToList();
        // The first request for the song's music and the last one for a skill movie mark the time
        // in which the song loads.
        var (first, last) = (requests.FindIndex(static path => path.Contains("livemusic")), requests.FindLastIndex(static path => path.Contains("movie-skill")));
        // Also fails if no skill movie was requested, because the last index is then -1.
        Assert.InRange(last, first + 1, requests.Count);
        Assert.DoesNotContain(requests[first..last], static path => path.Contains("Tutorial") || path.Contains("Gacha"));
    }

    [Fact]
    public void A_tap_during_scrolling_starts_with_the_song_or_unit_that_is_scrolling_in()
    {
        GoToSongs();
        // There is no wait between these two taps, so the second one comes while the list is still
        // scrolling.
        Driver.Tap("Middle/Down");
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Expect("\"Pocket Full of Maybe\"");
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        // The next unit is empty, so the live can't start with it.
        Driver.Tap("Pane/Next");
        Driver.Tap("Bottom/Start");
        // Leaves time for a response, as a start that was sent by mistake would not show up at
        // once.
        Driver.Wait(1);
        Assert.Null(started);
        Recommend();
        // Goes back and waits until the first unit is at rest. The next two taps then follow each
        // other at once, this time with a filled unit scrolling in.
        Driver.Tap("Pane/Previous");
        Driver.Wait(1);
        Driver.Tap("Pane/Next");
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(LiveView), 60);
        Assert.Equal(2, started!.LiveUserDeck!.DeckIndex);
    }

    [Fact]
    public void Two_units_are_shown_on_two_pages_each_which_always_change_together()
    {
        GoToSongs();
        UserDeckList? decks = null;
        APIService.Instance.Send("deck/collect", new UserDeckList(), list => decks = list);
        Until(() => decks is not null);
        // Removes the third to the fifth unit. This happens before GoOn, because the screen builds
        // its pages from the cached list when it opens.
        decks!.ListData.RemoveRange(2, 3);
        UserService.Instance.StructCache.Set(decks);
        GoOn();
        var pages = ViewService.Instance.GetView<LiveSelectDeckView>()!.Object.GetAllBelow<LiveSelectDeckObject>();
        Assert.Equal([1, 2, 1, 2], pages.Select(static page => page.DeckStruct.DeckIndex));
        Driver.Tap("Pane/Next");
        Driver.Wait(0.6);
        Recommend();
        // Both pages of the second unit must show the recommended cards, not just the visible one.
        Assert.All([pages[1], pages[3]],
            static page => Assert.Equal(7, page.Object.GetAllBelow<Image>().Count(static image => image.Name == "Card" && image.Sprite is not null)));
    }

    [Fact]
    public void One_item_of_each_kind_can_be_chosen_and_the_back_key_discards_the_choice()
    {
        GoToDeck();
        // The two cakes are of the same kind, so the second replaces the first, and only two of
        // the three items remain.
        Choose("\"Party Cake\"", "\"Backstage Cake\"", "\"Fan Tote\"");
        Assert.Equal(["Item1", "Item3"], Shown());
        Driver.Tap("Bottom/Items");
        Driver.View(nameof(LiveSelectItemPopupView));
        Driver.Wait(0.5);
        // A tap on a chosen item removes it. The back key discards this, but the same tap
        // confirmed with Choose below leaves only the tote.
        Driver.Tap("\"Backstage Cake\"");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(LiveSelectItemPopupView));
        Assert.Equal(["Item1", "Item3"], Shown());
        Choose("\"Backstage Cake\"");
        Assert.Equal(["Item3"], Shown());

        static IEnumerable<string> Shown() =>
            ViewService.Instance.GetView<LiveSelectDeckView>()!.Object.GetAllBelow<Image>().Select(static image => image.Name)
                .Where(static name => name.StartsWith("Item") && name.Length == 5);
    }

    /// <summary>
    /// Finds a button in the open views by the end of its path. Throws if there is none, and
    /// doesn't wait for one to appear.
    /// </summary>
    private static Selectable Control(string path) =>
        ViewService.Instance.GetViews<ViewService.ViewBase>().SelectMany(static view => view.Object.GetAllBelow<StandardButton>())
            .First(button => button.Object.PathInScene.EndsWith(path));

    /// <summary>
    /// Reads a number as it is displayed, with a sign or separators: "+1,200" gives 1200.
    /// </summary>
    private static int Number(string name) =>
        int.Parse(ViewService.Instance.GetView<LiveSelectDeckView>()!.Object.GetAllBelow<StandardText>().First(text => text.Name == name).Text,
            System.Globalization.NumberStyles.Any, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Fills the unit that is shown with the recommended cards.
    /// </summary>
    private void Recommend()
    {
        Driver.Tap("Recommend");
        Driver.View(nameof(RecommendedFormationPopupView));
        Driver.Tap("Buttons/Decide");
        Driver.ExpectNone(nameof(RecommendedFormationPopupView));
    }

    /// <summary>
    /// Taps the items in the given order and confirms. Order and repetition matter: a later item
    /// replaces one of its kind, and one that is already chosen is removed.
    /// </summary>
    private void Choose(params string[] items)
    {
        Driver.Tap("Bottom/Items");
        Driver.View(nameof(LiveSelectItemPopupView));
        Driver.Wait(0.5);
        foreach (var item in items) Driver.Tap(item);
        Driver.Tap("Buttons/Decide");
        Driver.ExpectNone(nameof(LiveSelectItemPopupView));
    }

    private void GoToSongs()
    {
        Server.Switches.Set("player trained");
        GoHome();
        // Registered before any live can start, so that no response is missed.
        APIService.Instance.AddReceiver(new APIReceiver<LiveStartStruct> { OnReceive = start => started = start });
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1);
    }

    /// <summary>
    /// Separate from GoToSongs, so that a test can change the cached units before their screen
    /// opens.
    /// </summary>
    private void GoOn()
    {
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
    }

    private void GoToDeck()
    {
        GoToSongs();
        GoOn();
    }
}
