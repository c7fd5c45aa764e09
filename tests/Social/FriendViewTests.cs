using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Friends, requests and passes, as a player meets them on his screens.</summary>
public sealed class FriendViewTests : PlayedGame
{
    private static readonly string[] sorting = ["Login", "Rank", "Character", "Rare"];

    public FriendViewTests() => Server.Switches.Set("player trained");

    private static SceneObject Rows => ViewService.Instance.GetView<FriendView>()!.Object.GetBelow<ScrollView>()!.Object.Find("Window/Rows")!;

    private static string[] Names => [.. Rows.Children.Where(static row => !row.IsDestroyed).Select(static row => row.Find("Name")!.Get<StandardText>()!.Text)];

    /// <summary>The sample server's friends, as it tells of them.</summary>
    [Fact]
    public void Sorting_moves_the_rows_and_no_picture_goes_missing()
    {
        FriendListStruct? told = null;
        Driver.Open(nameof(FriendView));
        APIService.Instance.Send("friend/collect", new FriendListStruct { FriendType = FriendType.Friend }, reply => told = reply);
        Until(() => told is not null && Pictures().All(static picture => picture is not null));
        var rows = Rows.Children.ToHashSet();
        var friends = told!.FriendList.ListData;
        Expect(friends.OrderByDescending(static friend => friend.LastLoginAt));
        Sort("Rank");
        Expect(friends.OrderBy(static friend => friend.Rank));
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
        Driver.Expect("\"8/20\"");

        void Expect(IEnumerable<FriendStruct> expected) => Assert.Equal(expected.Select(static friend => friend.Nickname), Names);

        void Sort(string key)
        {
            Driver.Tap("Bar/Sort");
            Driver.View(nameof(FriendSortPopup));
            if (ViewService.Instance.GetView<FriendSortPopup>()!.Object.GetBelow<TabGroup>()!.SelectedIndex != Array.IndexOf(sorting, key))
                Driver.Tap($"{nameof(FriendSortPopup)}/Popup/Fit/Frame/Content/Tabs/{key}");
            Tap("\"OK\"");
            Driver.ExpectNone(nameof(FriendSortPopup));
        }

        void Tap(string name)
        {
            Driver.Tap(name);
            for (var frame = 0; frame < 10; frame++)
            {
                Assert.DoesNotContain(null, Pictures());
                Frames(1);
            }
        }

        IEnumerable<Sprite?> Pictures() =>
            Rows.Children.Select(static row => row.Find("Card")!.Get<Image>()! is { Enabled: true } picture ? picture.Sprite : null);
    }

    [Theory]
    [InlineData(500, "Friend064")]
    [InlineData(501, "Friend025")]
    [InlineData(502, "Friend053")]
    [InlineData(503, "Friend054")]
    [InlineData(504, "Friend063")]
    [InlineData(505, "Friend063")]
    public void Whatever_becomes_of_a_request_is_told_and_nothing_happens_before_the_player_agrees(int code, string textId)
    {
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Expect("\"Bea\"");
        Driver.Wait(0.3);
        var bea = Rows.Children.Single(static row => row.Find("Name")!.Get<StandardText>()!.Text == "Bea");
        var accept = bea.Find("Received/Accept")!.Get<StandardButton>()!;
        TakeRequests();
        accept.OnSubmit();
        Driver.View(nameof(CommonConfirmView));
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(CommonConfirmView));
        Assert.Empty(TakeRequests("/api/"));

        Server.Switches.Set($"refuse {code} friend/reply");
        Until(static () => !InputService.Instance.IsLocked);
        accept.OnSubmit();
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("YellowButton");
        Driver.Expect($"\"{LanguageService.Instance.Text(textId, "Bea")}\"");
        Driver.Wait(0.3);
        Assert.Equal(["friend/reply", "friend/collect"], TakeRequests("/api/"));
    }

    [Theory]
    [InlineData("Friends", "Friend/Release", "Friend022")]
    [InlineData("Received", "Received/Accept", "Friend018")]
    [InlineData("Received", "Received/Refuse", "Friend020")]
    public void Every_question_names_whom_it_is_about(string tab, string button, string textId)
    {
        Driver.Open(nameof(FriendView));
        if (tab != "Friends") Driver.Tap("Tabs/" + tab);
        Driver.Wait(0.5);
        var name = Names.First();
        Rows.Children.First().Find(button)!.Get<StandardButton>()!.OnSubmit();
        Driver.Expect($"\"{LanguageService.Instance.Text(textId, name)}\"");
    }

    [Theory]
    [InlineData("lose", 9, 2)]
    [InlineData("drop", 8, 3)]
    public void A_friend_whose_answer_got_lost_is_there_once_after_the_restart(string fault, int friends, int waiting)
    {
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Tap("\"Accept\"");
        Server.Switches.Set($"{fault} friend/reply");
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("YellowButton");
        StartAgain();
        Driver.Open(nameof(FriendView));
        Driver.Expect($"\"{friends}/20\"");
        Assert.Equal(friends, Names.Distinct().Count());
        Driver.Tap("Tabs/Received");
        Driver.Expect($"\"{waiting}/99\"");
    }

    /// <summary>He has asked the player already, so that both are friends at once.</summary>
    [Fact]
    public void Details_offer_what_still_can_be_done_and_go_before_the_list()
    {
        Driver.Open(nameof(FriendView));
        Driver.Tap("Tabs/Received");
        Driver.Expect("\"Sora\"");
        TakeRequests();
        Driver.Tap("\"Sora\"");
        Driver.View(nameof(FriendDetailView));
        Assert.Equal(["user/otheruser"], TakeRequests("/api/"));
        Driver.Expect("Apply");
        Driver.ExpectNone("Cancel");
        Driver.Tap("Apply");
        Driver.View(nameof(FriendApplyConfirmPopup));
        Driver.Tap("YellowButton");
        Driver.Expect($"\"{LanguageService.Instance.Text("Friend026")}\"");
        Driver.Tap("\"OK\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
        Driver.ExpectNone("Apply");
        Driver.ExpectNone("Cancel");
        // The list below hears the header's button too.
        Driver.Tap("Ways/Back");
        Driver.ExpectNone(nameof(FriendDetailView));
        Driver.View(nameof(FriendView));
        Driver.Expect("\"2/99\"");
        Driver.Tap("Ways/Back");
        Driver.View(nameof(HomeView));
    }

    [Fact]
    public void No_place_of_a_unit_looks_empty_while_its_card_is_on_its_way()
    {
        Driver.Open(nameof(FriendView));
        Server.Switches.Set("slow 3");
        Driver.Tap("FriendRow");
        Driver.View(nameof(FriendDetailView), 30);
        var places = ViewService.Instance.GetView<FriendDetailView>()!.Object.GetAllBelow<PassCard>();
        Assert.Equal(6, places.Count);
        Assert.All(places, static place => Assert.True(place.Object.Find("Back") is { IsActive: true }));
        Assert.Contains(places, static place => place.Object.Find("Picture")!.Get<Image>() is { Enabled: true });
    }

    [Fact]
    public void A_pass_opens_before_slow_pictures()
    {
        Driver.Open(nameof(FriendView));
        Server.Switches.Set("slow 10 Card-Large");
        Server.Switches.Set("slow 10 Card-Middle");
        Driver.Tap("FriendRow");
        var begin = Game.Time.Now;
        Until(static () => IsOpen<FriendDetailView>() && !InputService.Instance.IsLocked);
        Assert.InRange(Game.Time.Now - begin, 0, 2);
    }

    [Fact]
    public void A_name_counts_as_the_server_has_it_everywhere_and_for_good()
    {
        Driver.Open(nameof(ProfileView));
        Write("EditName", " <b>A\u00e9  ");
        Driver.Expect("\"<b>A\u00e9\"");
        Write("EditName", "   ");
        Driver.Expect("\"<b>A\u00e9\"");
        Write("EditWords", "</b>See you on stage!");
        Driver.Expect("\"</b>See you on stage!\"");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Expect("\"<b>A\u00e9\"");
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
    public void The_next_day_he_hears_of_his_idol_on_other_stages_before_anything_else_opens()
    {
        GoHome();
        var points = Points();
        Server.Switches.Set("skip 86400");
        Restart();
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Until(() =>
        {
            if (IsOpen<FriendSupportPopupView>()) return true;
            if (!InputService.Instance.IsLocked && ViewService.Instance.GetViews<ViewService.ViewBase>().LastOrDefault() is not (null or TitleView or HomeView))
                Driver.Press(KeyCode.Escape);
            return false;
        });
        var now = Points();
        Assert.InRange(now - points, 100, 1000);
        Driver.Expect($"\"You have {now:N0} friend points\"");
        Driver.Wait(3);
        Assert.False(ViewService.Instance.GetView<HomeView>()!.HasArrived);
        Driver.Press(KeyCode.Escape);
        Until(static () => ViewService.Instance.GetView<HomeView>()!.HasArrived);

        static int Points() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FriendPoint;
    }

    /// <summary>The server's clock begins on the first of April.</summary>
    [Fact]
    public void The_bag_has_what_there_is_until_it_is_used_up_or_its_month_is_over()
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
        Server.Switches.Set("skip 2592000");
        APIService.Instance.Send("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "14" }] }, false, LiveBoostType.None), reply => start = reply);
        Until(() => start is not null);
        Driver.Open(nameof(ItemListPopupView));
        Driver.Expect("\"Backstage Cake\"");
        Driver.ExpectNone("\"Party Cake\"");
        Driver.Tap("TabEvent");
        Driver.Expect("\"Nothing from an event right now.\"");
    }
}
