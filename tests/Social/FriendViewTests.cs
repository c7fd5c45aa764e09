/*
 * Drives the friend, profile and item screens like a player and compares what they show with the
 * server's replies or with its master data. Every test begins with the server switched to "player
 * trained", and some then add a fault, a delay or a jump in time. Such a switch is set just before
 * the step it concerns, so that the steps before it run normally. Tests that count requests call
 * TakeRequests once beforehand, so that the later call returns only what the tested step has sent.
 * The rows are looked up afresh at each use, because the screen rebuilds or moves them.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Tests the screens for friends, friend requests, the player's own profile and items.</summary>
public sealed class FriendViewTests : PlayedGame
{
    /// <summary>
    /// The order must match the tabs of the sorting pop-up, because Sort compares an index in this
    /// array with the selected tab's index. For example, "Character" must be the tab with index 2.
    /// </summary>
    private static readonly string[] sorting = ["Login", "Rank", "Character", "Rare"];

    public FriendViewTests() => Server.Switches.Set("player trained");

    private static SceneObject Rows => ViewService.Instance.GetView<FriendView>()!.Object.GetBelow<ScrollView>()!.Object.Find("Window/Rows")!;

    /// <summary>
    /// A destroyed row can still be among the children, so it is left out. The names come in the
    /// order of the children, which the sorting test takes as the order on the screen.
    /// </summary>
    private static string[] Names => [.. Rows.Children.Where(static row => !row.IsDestroyed).Select(static row => row.Find("Name")!.Get<StandardText>()!.Text)];

    /// <summary>Compares the rows on the screen with the friends that the sample server sends.</summary>
    [Fact]
    public void Sorting_the_friend_list_moves_its_rows_without_losing_a_picture()
    {
        FriendListStruct? told = null;
        Driver.Open(nameof(FriendView));
        APIService.Instance.Send("friend/collect", new FriendListStruct { FriendType = FriendType.Friend }, reply => told = reply);
        Until(() => told is not null && Pictures().All(static picture => picture is not null));
        // These are the row objects themselves, not their contents. The comparison at the end of
        // the test succeeds only if sorting has moved the same objects and created no new ones.
        var rows = Rows.Children.ToHashSet();
        var friends = told!.FriendList.ListData;
        // Nothing has been chosen yet, so this checks the order in which the list opens: the
        // latest login first.
        Expect(friends.OrderByDescending(static friend => friend.LastLoginAt));
        Sort("Rank");
        Expect(friends.OrderBy(static friend => friend.Rank));
        // A tap on this button keeps the sorting key and reverses the direction, here from the
        // lowest rank first to the highest first.
        Tap("Order");
        Expect(friends.OrderByDescending(static friend => friend.Rank));
        Sort("Character");
        Expect(friends.OrderByDescending(static friend => friend.CharacterId));
        Sort("Rare");
        Tap("Order");
        Expect(friends.OrderBy(static friend => friend.Rarity));
        Sort("Login");
        Tap("Order");
        Expect(friends.OrderBy(static friend => friend.LastLoginAt));
        Assert.Equal(rows, Rows.Children.ToHashSet());
        Driver.Expect($"\"{friends.Count}/20\"");

        // LINQ's sorting is stable in both directions. Friends with equal keys are therefore
        // expected in the order of the server's reply, and the screen must keep that order too.
        void Expect(IEnumerable<FriendStruct> expected) => Assert.Equal(expected.Select(static friend => friend.Nickname), Names);

        void Sort(string key)
        {
            Driver.Tap("Bar/Sort");
            Driver.View(nameof(FriendSortPopup));
            // The pop-up opens with the current key selected, so its tab is tapped only if another
            // key is wanted.
            if (ViewService.Instance.GetView<FriendSortPopup>()!.Object.GetBelow<TabGroup>()!.SelectedIndex != Array.IndexOf(sorting, key))
                Driver.Tap($"{nameof(FriendSortPopup)}/Popup/Fit/Frame/Content/Tabs/{key}");
            Tap("\"OK\"");
            Driver.ExpectNone(nameof(FriendSortPopup));
        }

        void Tap(string name)
        {
            Driver.Tap(name);
            // A picture that is missing for a single frame would escape one check at the end. So
            // the rows are checked at once after the tap and then before each of the next frames,
            // ten times in all.
            for (var frame = 0; frame < 10; frame++)
            {
                Assert.DoesNotContain(null, Pictures());
                Frames(1);
            }
        }

        // Yields null for a row whose image is switched off as well as for one without a sprite,
        // so both count as a lost picture.
        IEnumerable<Sprite?> Pictures() =>
            Rows.Children.Select(static row => row.Find("Card")!.Get<Image>()! is { Enabled: true } picture ? picture.Sprite : null);
    }

    /// <summary>
    /// Each case pairs a code with which the server refuses the request with the text that must
    /// explain it. The codes 504 and 505 share one text.
    /// </summary>
    [Theory]
    [InlineData(500, "Friend064")]
    [InlineData(501, "Friend025")]
    [InlineData(502, "Friend053")]
    [InlineData(503, "Friend054")]
    [InlineData(504, "Friend063")]
    [InlineData(505, "Friend063")]
    public void Accepting_a_friend_request_asks_first_and_explains_every_refusal_by_the_server(int code, string textId)
    {
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Expect("\"Bea\"");
        Driver.Wait(0.3);
        var bea = Rows.Children.Single(static row => row.Find("Name")!.Get<StandardText>()!.Text == "Bea");
        // Other people's requests have an Accept button too, so the button is taken from Bea's own
        // row and submitted directly instead of being tapped by its name.
        var accept = bea.Find("Received/Accept")!.Get<StandardButton>()!;
        TakeRequests();
        accept.OnSubmit();
        Driver.View(nameof(CommonConfirmView));
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(CommonConfirmView));
        // Closing the question with the back key must count as a no, so nothing may have been sent
        // to the server.
        Assert.Empty(TakeRequests("/api/"));

        Server.Switches.Set($"refuse {code} friend/reply");
        // The button is submitted without the Driver, so the test itself waits until the closing
        // pop-up no longer locks the input.
        Until(static () => !InputService.Instance.IsLocked);
        accept.OnSubmit();
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("YellowButton");
        Driver.Expect($"\"{LanguageService.Instance.Text(textId, "Bea")}\"");
        Driver.Wait(0.3);
        // After the refusal the client fetches the list once more, so that the screen matches the
        // server again.
        Assert.Equal(["friend/reply", "friend/collect"], TakeRequests("/api/"));
    }

    [Theory]
    [InlineData("Friends", "Friend/Release", "Friend022")]
    [InlineData("Received", "Received/Accept", "Friend018")]
    [InlineData("Received", "Received/Refuse", "Friend020")]
    public void Every_confirmation_about_a_friend_or_a_friend_request_contains_the_persons_name(string tab, string button, string textId)
    {
        Driver.Open(nameof(FriendView));
        // The screen opens on the tab "Friends", so only the other tab needs a tap.
        if (tab != "Friends") Driver.Tap("Tabs/" + tab);
        Driver.Wait(0.5);
        var name = Names.First();
        Rows.Children.First().Find(button)!.Get<StandardButton>()!.OnSubmit();
        Driver.Expect($"\"{LanguageService.Instance.Text(textId, name)}\"");
    }

    /// <summary>
    /// With "lose" the server handles the request but its reply doesn't arrive, so one friend is
    /// added. With "drop" the request has no effect, so nothing changes.
    /// </summary>
    [Theory]
    [InlineData("lose", 1)]
    [InlineData("drop", 0)]
    public void A_friend_request_accepted_while_the_connection_fails_counts_once_or_not_at_all(string fault, int accepted)
    {
        // Both numbers come from the master data, before the client does anything. An accepted
        // request moves one person from the waiting ones to the friends, so one number rises by 1
        // as the other falls by 1.
        var (friends, waiting) = (CountAtFirst(FriendType.Friend) + accepted, CountAtFirst(FriendType.PendingFriendRequest) - accepted);
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Tap("\"Accept\"");
        Server.Switches.Set($"{fault} friend/reply");
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("YellowButton");
        RestartAfterError();
        Driver.Open(nameof(FriendView));
        Driver.Expect($"\"{friends}/20\"");
        // A person listed twice counts only once here, so a doubled row can't make up for a
        // missing friend.
        Assert.Equal(friends, Names.Distinct().Count());
        Driver.Tap("Tabs/Received");
        Driver.Expect($"\"{waiting}/99\"");
    }

    /// <summary>Sora has already sent the player a friend request. So both become friends as soon as the player sends one too.</summary>
    [Fact]
    public void A_players_details_offer_only_possible_actions_and_close_before_the_friend_list()
    {
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Expect("\"Sora\"");
        TakeRequests();
        Driver.Tap("\"Sora\"");
        Driver.View(nameof(FriendDetailView));
        // Opening the details must take exactly one request.
        Assert.Equal(["user/otheruser"], TakeRequests("/api/"));
        Driver.Expect("Apply");
        Driver.ExpectNone("Cancel");
        Driver.Tap("Apply");
        Driver.View(nameof(FriendApplyConfirmPopup));
        Driver.Tap("YellowButton");
        Driver.Expect($"\"{LanguageService.Instance.Text("Friend026")}\"");
        Driver.Tap("\"OK\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        // The two are friends now, so there is neither a request to send nor one to take back.
        Driver.ExpectNone("Apply");
        Driver.ExpectNone("Cancel");
        // The friend list below the details also reacts to the header's back button. The first tap must close only the details.
        Driver.Tap("Ways/Back");
        Driver.ExpectNone(nameof(FriendDetailView));
        Driver.View(nameof(FriendView));
        // Sora's request has been used up by the new friendship, so one fewer is waiting than at
        // first.
        Driver.Expect($"\"{CountAtFirst(FriendType.PendingFriendRequest) - 1}/99\"");
        Driver.Tap("Ways/Back");
        Driver.View(nameof(HomeView));
    }

    [Fact]
    public void The_cards_of_a_friends_unit_show_their_backs_while_their_pictures_load()
    {
        Driver.Open(nameof(FriendView));
        // The delay begins only after the friend list has opened, so it affects just the details
        // and their pictures.
        Server.Switches.Set("slow 3");
        Driver.Tap("FriendRow");
        Driver.View(nameof(FriendDetailView), 30);
        var places = ViewService.Instance.GetView<FriendDetailView>()!.Object.GetAllBelow<PassCard>();
        Assert.Equal(6, places.Count);
        Assert.All(places, static place => Assert.True(place.Object.Find("Back") is { IsActive: true }));
        // At least one picture is already showing at this moment, while the check above has found
        // the backs of all six places active. So a back isn't hidden when its picture appears.
        Assert.Contains(places, static place => place.Object.Find("Picture")!.Get<Image>() is { Enabled: true });
    }

    [Fact]
    public void A_players_details_open_without_waiting_for_slow_pictures()
    {
        Driver.Open(nameof(FriendView));
        Server.Switches.Set("slow 10 Card-Large");
        Server.Switches.Set("slow 10 Card-Middle");
        Driver.Tap("FriendRow");
        var begin = Game.Time.Now;
        Until(static () => IsOpen<FriendDetailView>() && !InputService.Instance.IsLocked);
        // Each delayed picture takes 10 seconds. Opening within 2 seconds is possible only if the
        // screen waits for none of them.
        Assert.InRange(Game.Time.Now - begin, 0, 2);
    }

    [Fact]
    public void A_changed_name_is_shown_everywhere_as_the_server_has_saved_it_even_after_a_restart()
    {
        Driver.Open(nameof(ProfileView));
        // The spaces at both ends must be gone afterwards, while the tag must appear as plain text
        // and not make the name bold.
        Write("EditName", " <b>A\u00e9  ");
        Driver.Expect("\"<b>A\u00e9\"");
        // Nothing remains of this name without its spaces, so the previous name must stay.
        Write("EditName", "   ");
        Driver.Expect("\"<b>A\u00e9\"");
        Write("EditWords", "</b>See you on stage!");
        Driver.Expect("\"</b>See you on stage!\"");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Expect("\"<b>A\u00e9\"");
        // The restart discards what the client remembers, so the texts checked below must come
        // from the server.
        Restart();
        GoHome();
        Driver.Open(nameof(ProfileView));
        Driver.Expect("\"<b>A\u00e9\"");
        Driver.Expect("\"</b>See you on stage!\"");

        void Write(string button, string text)
        {
            Driver.Tap(button);
            Driver.View(nameof(TextEditPopupView));
            ViewService.Instance.GetView<TextEditPopupView>()!.Object.GetBelow<StandardInputField>()!.Text = text;
            Driver.Tap("Decide");
            Driver.ExpectNone(nameof(TextEditPopupView));
        }
    }

    [Fact]
    public void Friend_points_earned_as_a_helper_are_shown_the_next_day_before_home_can_be_used()
    {
        GoHome();
        var points = Points();
        Server.Switches.Set("skip 86400");
        Restart();
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Until(() =>
        {
            // This check comes first, so that the loop doesn't close the very pop-up it waits for.
            // Any other pop-up on top is closed with the back key, but the title and home screens
            // are left alone.
            if (IsOpen<FriendSupportPopupView>()) return true;
            if (!InputService.Instance.IsLocked && ViewService.Instance.GetViews<ViewService.ViewBase>().LastOrDefault() is not (null or TitleView or HomeView))
                Driver.Press(KeyCode.Escape);
            return false;
        });
        var now = Points();
        // Ten lives of friends count on each of the two days.
        Assert.InRange(now - points, 100, 2000);
        Driver.Expect($"\"You have {now:N0} friend points\"");
        Driver.Wait(3);
        // Even after three seconds home hasn't arrived, because the pop-up holds it back. Only
        // closing the pop-up lets it go on.
        Assert.False(ViewService.Instance.GetView<HomeView>()!.HasArrived);
        Driver.Press(KeyCode.Escape);
        Until(static () => ViewService.Instance.GetView<HomeView>()!.HasArrived);

        static int Points() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FriendPoint;
    }

    /// <summary>The server's clock begins on 1 April. The event's items expire at the end of the month.</summary>
    [Fact]
    public void The_item_list_shows_items_until_they_are_used_up_or_their_event_has_ended()
    {
        Server.Switches.Set("give 4 12");
        Driver.Open(nameof(ItemListPopupView));
        Driver.Expect("\"Party Cake\"");
        Driver.Tap("TabEvent");
        Driver.Expect("\"Silver Medal\"");
        Driver.Expect("\"\u00d712\"");
        Assert.StartsWith("Until ",
            ViewService.Instance.GetView<ItemListPopupView>()!.Object.GetAllBelow<StandardText>().Single(static text => text.Name == "Until").Text);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(ItemListPopupView));

        LiveStartStruct? start = null;
        // This is 30 days (30 × 86,400 seconds), which leads from 1 April to 1 May, just after the
        // event's items expire.
        Server.Switches.Set("skip 2592000");
        // Starting a live with item 14 uses up the Party Cake, which must then be missing from the
        // list.
        APIService.Instance.Send("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "14" }] }, false, LiveBoostType.None), reply => start = reply);
        Until(() => start is not null);
        Driver.Open(nameof(ItemListPopupView));
        // Waiting for another item first makes sure that the list is filled before the cake's
        // absence is checked.
        Driver.Expect("\"Backstage Cake\"");
        Driver.ExpectNone("\"Party Cake\"");
        Driver.Tap("TabEvent");
        Driver.Expect("\"Nothing from an event right now.\"");
    }

    /// <summary>The number of other players who have this relation to a new player.</summary>
    private int CountAtFirst(FriendType type) => Server.Master.Of<SampleServer.OtherPlayer>().Count(other => other.AtFirst == type);
}
