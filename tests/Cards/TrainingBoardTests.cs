using QIR.CORVANTE;

namespace Tivane.Tests.Cards;

/// <summary>Tests the training boards: paths of squares (shown as stones) which the player opens to train a card.</summary>
public sealed class TrainingBoardTests : PlayedGame
{
    private static IdolMenuTrainingBoardView Board => ViewService.Instance.GetView<IdolMenuTrainingBoardView>()!;

    private static List<UserCardStruct> Cards => UserService.Instance.StructCache.Get<UserCardList>()!.ListData;

    private static UserMoneyStruct Money => UserService.Instance.StructCache.Get<UserMoneyStruct>()!;

    [Fact]
    public void Training_squares_give_the_announced_values_and_quick_taps_pay_only_once()
    {
        var card = OpenBoard("player trained", "100103");
        // The second tap replaces the squares that the first tap has chosen.
        Tap(1004);
        Tap(1003);
        Driver.Tap("OpenWithItems");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Expect("\"+186\"");
        TakeRequests();
        Driver.Tap("Yes");
        Until(static () => !IsOpen<IdolMenuTrainingPopupView>());
        // Taps all over the board, and presses keys, while the idol runs along the newly opened squares.
        for (var i = 0; Cards.Find(now => now.UserCardId == card.UserCardId) is { Level: 0 }; i++)
        {
            Driver.Rest($"{460 + i * 97 % 760},{300 + i * 31 % 60}");
            Driver.Lift();
            Driver.Press(i % 2 == 0 ? KeyCode.Escape : KeyCode.Enter);
        }
        Assert.Single(TakeRequests("/api/"), "training/train");
        Driver.View(nameof(IdolMenuTrainingBoardView));
        var trained = Cards.Find(now => now.UserCardId == card.UserCardId)!;
        Assert.Equal(CardHelper.TotalOf(card) + 186, CardHelper.TotalOf(trained));
        Driver.ExpectText("Panel/Total", $"Total {CardHelper.ToText(CardHelper.TotalOf(trained))}");
        Assert.Equal(18_500, Money.Gold);
        // The server's reply must list the materials that the client has sent.
        Assert.Equal([("7", 3), ("105", 1500)],
            UserService.Instance.StructCache.Get<TrainingBoardRequestStruct>()!.Materials.Select(static material => (material.MaterialId, material.Quantity)));
    }

    [Theory]
    [InlineData("lose", 3, 285)]
    [InlineData("slow 30", 3, 285)]
    [InlineData("drop", 0, 300)]
    [InlineData("refuse 400", 0, 300)]
    public void After_a_failed_request_training_squares_are_either_open_and_paid_or_neither(string fault, int level, int stars)
    {
        var card = OpenBoard("player trained", "100103");
        Tap(1003);
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Server.Switches.Set(fault + " training/train");
        Driver.Tap("Yes");
        RestartAfterError();
        Driver.Open(nameof(IdolMenuTrainingBoardView));
        Assert.Equal(new { Level = level, FreeStone = stars }, new { Cards.Find(now => now.UserCardId == card.UserCardId)!.Level, Money.FreeStone });
    }

    [Fact]
    public void Without_enough_stars_for_training_a_pop_up_says_so_and_the_chosen_squares_remain()
    {
        OpenBoard("player trained\ngive 100105 1", "100105");
        // Chooses the square of the enhancement, which can be opened only after all squares before it.
        Board.Object.GetAllBelow<IdolMenuTrainingBoardSquare>()
            .Single(static square => square.BoardNode.NodeId == 9014).Object.GetBelow<StandardButton>()!.OnSubmit();
        Driver.Expect("Caution");
        Assert.False(Button("OpenWithStars").Interactable);
        Server.Switches.Set("give 101 1");
        Tap(9003);
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("No");
        Until(static () => Board.Object.GetAllBelow<CanvasGroup>().Single(static group => group.Name == "HoldPanel").Interactable);

        // Leaves a single star, as if the others had been spent on another device.
        APIHelper.SendOrFindCache("user/usermoney", new UserMoneyStruct(), static money => money.FreeStone = 1);
        Tap(9003);
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("Yes");
        Driver.View(nameof(StoneShortageConfirmationPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.True(Button("OpenWithStars").Interactable);
        Assert.DoesNotContain("training/train", TakeRequests("/api/"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_training_boards_landscape_is_requested_twice_and_otherwise_replaced_by_a_plain_sky(bool isGone)
    {
        Server.Switches.Set("player trained");
        Driver.Open(nameof(IdolMenuTrainingView));
        Server.Switches.Set("drop Landscape");
        ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context { TrainingCharacter = Cards[0] });
        Until(() => Server.Requests.All.Any(static request => request.Path.Contains("Landscape")));
        if (!isGone) Server.Switches.Set("normal");
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.Equal(!isGone, Board.Object.GetAllBelow<Image>().Single(static image => image.Name == "Ground").Sprite is not null);
        Assert.Equal(isGone, Board.Object.Find("Backdrop") is { IsActive: true });
        Driver.ExpectNoError();
    }

    /// <summary>After the enhancement the board shows the card's second form and further squares, and the card list still has its filter.</summary>
    [Fact]
    public void An_enhanced_card_can_be_trained_further_in_its_second_form()
    {
        var card = OpenBoard("player trained\ngive 100103 1 Level=5", "100103", isDetail: true);
        Assert.Equal(5, card.Level);
        Tap(1006);
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingEnhanceCardPopupView));
        var picker = ViewService.Instance.GetView<IdolMenuTrainingEnhanceCardPopupView>()!.Object;
        Until(() => picker.GetBelow<IdolMenuCardManager>()!.IsComplete);
        var copies = picker.GetAllBelow<IdolMenuCardData>();
        Assert.Equal(3, copies.Count);
        foreach (var copy in copies) copy.Get<StandardButton>()!.OnSubmit();
        var given = copies.Where(static copy => copy.IsSelect).Select(static copy => copy.CardData!.UserCardId).ToList();
        Assert.Equal(2, given.Count);
        Driver.Tap("Decide");
        Driver.View(nameof(IdolMenuTrainingEnhanceConfirmPopupView));
        TakeRequests();
        // The connection fails for a moment. The picture of the card's second form must be shown all the same.
        Server.Switches.Set("drop Card-Large");
        Driver.Tap("Buttons/Enhance");
        Until(() => Server.Requests.All.Any(static request => request.Path.Contains("Card-Large-110103")));
        Server.Switches.Set("normal");
        Driver.Expect("Stage/Bounds/Skip");
        Assert.EndsWith("110103/card_01.png", Board.Object.GetAllBelow<Image>().Single(static image => image.Name == "NewPicture").Sprite!.Path);
        // The first press of the back key skips to the end of the enhancement's animation, and the next one closes the animation. Only then is the
        // request sent.
        Driver.Press(KeyCode.Escape);
        Driver.Expect("Stage/Bounds/End");
        Assert.DoesNotContain("training/train", TakeRequests("/api/"));
        Driver.Press(KeyCode.Escape);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone("Stage");
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.Single(TakeRequests("/api/"), "training/train");
        Assert.DoesNotContain(Cards, now => given.Contains(now.UserCardId));
        // The squares behind the enhancement are visible, and can be opened at once.
        Tap(1008);
        Driver.Tap("OpenWithItems");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("Yes");
        Until(() => Cards.Find(now => now.UserCardId == card.UserCardId) is { Level: 8 });
        Driver.View(nameof(IdolMenuTrainingBoardView));

        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuCardDetailView));
        Driver.ExpectText("Sums/Level", "Lv. 8/11");
        // The player pages through the other cards. The copies that were given away must not be among them.
        for (var i = 0; i < 3; i++) Driver.Tap("Next");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(IdolMenuCardListView));
        Driver.Expect("\"Filtered\"");
    }

    [Fact]
    public void Each_enhancement_shows_only_the_training_squares_up_to_the_next_enhancement()
    {
        foreach (var line in (string[])["player trained", "give 100101 1 Level=7", "give 100101 2"]) Server.Switches.Set(line);
        Driver.Open(nameof(IdolMenuTrainingView));
        APIService.Instance.AddReceiver(new APIReceiver<TrainingBoardStruct> { OnReceive = TellAll });
        var card = Cards.Single(static card => card is { CardId: "100101", Level: 7 });
        ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context { TrainingCharacter = card });
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.Equal([3009, 3010, 3011, 3012, 3106, 3107, 3108], Hidden());
        var way = Board.Object.GetBelow<IdolMenuTrainingBoardManager>()!;
        var opening = way.StartStep(way.UpdateSquares(Square(3008).BoardNode, TrainingBoardMaterialType.Card, null,
            [.. Cards.Where(static card => card is { CardId: "100101", Level: 0 }).TakeLast(2)]));
        Until(() => opening.HasEnded);
        Assert.Equal([3011, 3012, 3108], Hidden());

        static void TellAll(TrainingBoardStruct board)
        {
            // Adds squares to the training board: on the main path (layer 0), and on branches above and below it.
            foreach (var (id, parent, layer) in ((int, int, int)[])[(3009, 3008, 0), (3010, 3009, 0), (3011, 3010, 0), (3012, 3011, 0),
                (3106, 3010, 1), (3107, 3010, -1), (3108, 3011, 1)])
                if (!board.Nodes.Exists(node => node.NodeId == id))
                    board.Nodes.Add(new() { NodeId = id, ParentNodeId = parent, BranchLayer = layer, NodeType = TrainingBoardNodeType.Parameter });
            board.Nodes.Find(static node => node.NodeId == 3010)!.NodeType = TrainingBoardNodeType.Enhance;
        }

        static IEnumerable<int> Hidden() =>
            Board.Object.GetAllBelow<IdolMenuTrainingBoardSquare>().Where(static square => square.IsHide)
                .Select(static square => square.BoardNode.NodeId).Order();
    }

    /// <param name="fault">The simulated failure of the request.</param>
    /// <param name="level">Level of the card afterwards.</param>
    /// <param name="copies">Number of copies of the card that the player still has afterwards.</param>
    [Theory]
    [InlineData("lose", 6, 3)]
    [InlineData("drop", 5, 5)]
    [InlineData("refuse 400", 5, 5)]
    [InlineData("slow 3", 6, 3)]
    public void Copies_of_a_card_are_used_up_only_if_the_card_is_really_enhanced(string fault, int level, int copies)
    {
        Server.Switches.Set("player twins");
        Driver.Open(nameof(IdolMenuTrainingView));
        var list = ViewService.Instance.GetView<IdolMenuTrainingView>()!.Object.GetBelow<IdolMenuCardManager>()!;
        Until(() => list.IsComplete);
        list.Object.GetAllBelow<IdolMenuCardData>().Single(static cell => cell.CardData!.UserCardId == "37").Get<StandardButton>()!.OnSubmit();
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Tap(1006);
        Driver.Tap("OpenWithStars");
        Driver.View(nameof(IdolMenuTrainingEnhanceCardPopupView));
        // Copies of the card that the player needs, such as a locked one or one in a unit, can't be chosen.
        foreach (var copy in ViewService.Instance.GetView<IdolMenuTrainingEnhanceCardPopupView>()!.Object.GetAllBelow<IdolMenuCardData>())
            if (copy.Get<StandardButton>()!.IsInteractable) copy.Get<StandardButton>()!.OnSubmit();
        Driver.Tap("Decide");
        Driver.View(nameof(IdolMenuTrainingEnhanceConfirmPopupView));
        Server.Switches.Set(fault + " training/train");
        Driver.Tap("Buttons/Enhance");
        Driver.Expect("Stage/Bounds/Skip");
        Driver.Press(KeyCode.Escape);
        Driver.Tap("Stage/Bounds/End");
        TakeRequests();
        if (fault == "slow 3")
        {
            // The game is killed while the server's reply is on its way.
            Until(() => TakeRequests("/api/").Contains("training/train"));
            Kill();
            GoHome();
        }
        else RestartAfterError();
        Driver.Open(nameof(IdolMenuCardListView));
        Assert.Equal(level, Cards.Find(static card => card.UserCardId == "37")!.Level);
        Assert.Equal(copies, Cards.Count(static card => card is { UserCardId: not "37", BaseCardId: "100103" }));
    }

    [Fact]
    public void The_training_board_lights_the_squares_in_the_price_and_colours_the_open_paths()
    {
        // The idol's story was unlocked with another copy of the card. So its square is open, although no open path leads there yet.
        OpenBoard("player trained\ngive 100101 1 Level=13\ngive 100101 1", "100101");
        Assert.True(Square(3101).BoardNode.Opened);
        Assert.Empty(Lit);
        Tap(3002);
        Driver.Expect("\"1,000\"");
        Assert.Equal(["3001", "3002", "Next", "Next"], Lit);
        Driver.Tap("OpenWithItems");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("No");
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.Empty(Lit);

        Tap(3002);
        Driver.Tap("OpenWithItems");
        Driver.View(nameof(IdolMenuTrainingPopupView));
        Driver.Tap("Yes");
        Until(static () => Square(3002).BoardNode.Opened);
        Driver.View(nameof(IdolMenuTrainingBoardView));
        Assert.Empty(Lit);
        Assert.Equal("White", Road(3001, "Next"));
        Assert.Equal("White", Road(3002, "Up"));
        Assert.Equal("Yellow", Road(3002, "Next"));

        // The squares behind the next enhancement are still hidden. A tap on one of them must do nothing.
        Board.Object.GetAllBelow<IdolMenuTrainingBoardSquare>().Last(static square => square.IsHide).Object.GetBelow<StandardButton>()!.OnSubmit();
        Driver.Wait(0.3);
        Driver.ExpectNone("Caution");
        Assert.Empty(Lit);
    }

    [Fact]
    public void The_training_list_marks_which_copies_of_a_card_are_in_use()
    {
        Server.Switches.Set("player twins");
        Driver.Open(nameof(IdolMenuTrainingView));
        var list = ViewService.Instance.GetView<IdolMenuTrainingView>()!.Object.GetBelow<IdolMenuCardManager>()!;
        Until(() => list.IsComplete);
        var copies = list.Object.GetAllBelow<IdolMenuCardData>().Where(static cell => cell.CardData!.CardId == "100103")
            .ToDictionary(static cell => cell.CardData!.UserCardId, static cell => string.Join(' ', MarksOf(cell)));
        Assert.Equal(new() { ["10"] = "Edit", ["11"] = "", ["12"] = "", ["37"] = "Leader Changeable", ["38"] = "Favorite", ["39"] = "Lock" }, copies);

        static IEnumerable<string?> MarksOf(IdolMenuCardData cell)
        {
            foreach (var mark in cell.Object.Find("Lifted")!.Children.Where(static mark => mark.IsActive))
                if (mark is { Name: "Band" } && mark.Get<ImageSelector>() is { SelectedKey: { Length: > 0 } role }) yield return role;
                else if (mark.Name is "Lock" or "Favorite" or "Changeable") yield return mark.Name;
        }
    }

    [Fact]
    public void The_training_boards_arrows_scroll_by_one_screen_and_ignore_further_taps_meanwhile()
    {
        OpenBoard("player trained\ngive 100105 1", "100105");
        var way = Board.Object.GetBelow<IdolMenuTrainingBoardScroller>()!;
        foreach (var (arrow, place) in ((string, float)[])[("Ahead", way.View.Size.X), ("Ahead", 2 * way.View.Size.X), ("Back", way.View.Size.X)])
        {
            // The second tap comes while the board is still scrolling, and must do nothing.
            for (var i = 0; i < 2; i++) Button(arrow).OnSubmit();
            Driver.Wait(0.5);
            Assert.Equal(place, way.ScrolledDistance, 0.5f);
        }
    }

    /// <summary>Names of the squares and paths that are lit, because the displayed price opens them.</summary>
    private static List<string> Lit =>
        [.. Board.Object.GetAllBelow<Image>().Where(static image => image.Name == "PriceLight")
            .Select(static light => light.Object.Parent!.Name == "Stone" ? light.Object.Parent.Parent!.Name : light.Object.Parent.Name).Order()];

    private static IdolMenuTrainingBoardSquare Square(int id) =>
        Board.Object.GetAllBelow<IdolMenuTrainingBoardSquare>().Single(square => square.BoardNode.NodeId == id);

    private static string? Road(int square, string name) => Square(square).Object.Find(name)!.Get<ImageSelector>()!.SelectedKey;

    private static StandardButton Button(string name) => Board.Object.GetAllBelow<StandardButton>(includeInactive: true).Single(button => button.Name == name);

    private void Tap(int square) => Driver.Tap($"{square}/Stone");

    /// <param name="server">Lines for the switches of the sample server, set before the board opens.</param>
    /// <param name="cardId">Id of the card. If the player has several copies, the newest one is used.</param>
    /// <param name="isDetail">Whether to open the board from a filtered card list and the card's details.</param>
    private UserCardStruct OpenBoard(string server, string cardId, bool isDetail = false)
    {
        foreach (var line in server.Split('\n')) Server.Switches.Set(line);
        Driver.Open(isDetail ? nameof(IdolMenuCardListView) : nameof(IdolMenuTrainingView));
        if (isDetail)
        {
            Driver.Tap("Filter");
            Driver.Tap("Rarity1");
            Driver.Tap("Close");
            Driver.ExpectNone(nameof(IdolMenuFilterView));
            Driver.View(nameof(IdolMenuCardListView));
        }
        var list = ViewService.Instance.GetViews<TivaneViewBase>()[^1].Object.GetBelow<IdolMenuCardManager>()!;
        Until(() => list.IsComplete);
        list.Object.GetAllBelow<IdolMenuCardData>().Last(cell => cell.CardData!.CardId == cardId).Get<StandardButton>()!.OnSubmit();
        if (isDetail)
        {
            Driver.View(nameof(IdolMenuCardDetailView));
            Driver.Tap("Training");
        }
        Driver.View(nameof(IdolMenuTrainingBoardView));
        return Cards.Last(card => card.CardId == cardId);
    }
}
