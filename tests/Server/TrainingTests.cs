/*
 * Checks what training does to cards and what it costs. One test completes every board of the
 * known content in memory, while the others send requests through a `TestPlayer` to a running
 * `TestServer` and compare the next replies with what the board showed before. The records are
 * snapshots of a reply, so cards, boards and amounts have to be fetched again after each change.
 * The exact amounts hold only for a new player, for the known content, and for the order in which
 * a test trains and pays.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Training boards: what their squares cost, and how they improve the cards.</summary>
public sealed class TrainingTests : IDisposable
{
    /// <summary>
    /// Read apart from the server's own tables, to have something to compare its replies with.
    /// </summary>
    private readonly Master master = KnownContent.Read();

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    /// <summary>
    /// `Begin` creates an account and logs in, so each test starts with the cards and items of a
    /// new player.
    /// </summary>
    public TrainingTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        // This also asserts that the server has recorded no failures, so a test can still fail
        // here after its body has passed.
        server.Dispose();
    }

    /// <summary>
    /// Every square can be reached, the skill gets its highest level, and a fully trained card is about half as strong again as an untrained one.
    /// </summary>
    [Fact]
    public void Every_training_board_can_be_completed_and_raises_its_cards_strength_by_half()
    {
        foreach (var kind in master.Of<Card>())
        {
            var squares = master.BoardOf(kind.CardId).Squares;
            var card = new OwnedCard { CardId = kind.CardId };
            // Taken while no square is open, as the values of an untrained card for the comparison
            // below.
            var before = card.Trained(master);
            foreach (var square in squares)
            {
                // Squares are opened in the order of the board, so a parent has to come before its
                // children. The parent id 0 marks a square that can be opened first.
                Assert.True(square.Row.ParentId == "0" || card.Squares.Contains(square.Row.ParentId), $"The square {square.Id} can't be reached.");
                card.Squares.Add(square.Id);
            }
            // A square may lead to several others, but only to one in each layer.
            Assert.All(squares.GroupBy(static square => (square.Row.ParentId, square.Row.Layer)), static children => Assert.Single(children));
            var after = card.Trained(master);
            // Each square counts for one level, so a completed board gives as many levels as it
            // has squares. Anonymous objects compare by value, which checks all three properties
            // at once.
            Assert.Equal(new { Level = squares.Count, MaxLevel = squares.Count, IsEnhanced = true }, new { after.Level, after.MaxLevel, after.IsEnhanced });
            Assert.Equal(CardHelper.MaxSkillLevelOf(new UserCardStruct { RarityId = $"{(int)kind.Rarity}" }), after.SkillLevel);
            // Without the conversion to `float` this would be a division of integers: a card that
            // goes from 100 to 150 would give 1 instead of 1.5.
            Assert.InRange((float)(after.Rock + after.Pops + after.Ballade) / (before.Rock + before.Pops + before.Ballade), 1.45f, 1.55f);
        }
    }

    [Fact]
    public void Training_costs_what_the_squares_show_and_raises_the_card_by_what_they_show()
    {
        var card = Cards("100103")[0];
        var board = Board(card);
        Assert.Equal(8, board.MainStreamCount);
        // Two of the eight squares of the main path aren't shown yet. They appear once the card is
        // enhanced, as the next test checks.
        Assert.Equal(6, board.Nodes.Count(static node => node.BranchLayer == 0));
        var path = board.Nodes.Where(static node => node.NodeId <= 1003).ToList();
        // The request doesn't name the items that are paid: the server takes the price from its tables.
        Train(card, TrainingBoardMaterialType.Item, 1001, 1002, 1003);
        // The player has several copies of this card, so the trained one is found by the id of the
        // copy, not by that of the card.
        var trained = Cards("100103").Single(owned => owned.UserCardId == card.UserCardId);
        Assert.Equal(card.Rock + path.Sum(static node => node.Rock), trained.Rock);
        Assert.Equal(card.Pops + path.Sum(static node => node.Pops), trained.Pops);
        Assert.Equal(card.Ballade + path.Sum(static node => node.Ballade), trained.Ballade);
        Assert.Equal(3, trained.Level);
        // What is left after the three squares. The same amounts are expected at the end, so
        // neither paying with stones nor a refused request may change them.
        Assert.Equal(7, Quantity("7"));
        Assert.Equal(18_500, Quantity("105"));
        Train(card, TrainingBoardMaterialType.Stone, 1004, 1101, 1103);
        Assert.Equal(285, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        // The earlier record still shows the card as it was before the second training.
        trained = Cards("100103").Single(owned => owned.UserCardId == card.UserCardId);
        Assert.Equal(2, trained.SkillLevel);
        Assert.Contains("45%", master.TextOf(trained.CardSkillDescription));
        // Refused without any payment: a square that is already open, the same one twice, one that can't be reached yet, an unknown one, and an
        // enhancement, which can't be paid with items.
        foreach (var squares in (int[][])[[1003], [1102, 1102], [1007], [1005, 1006, 1008], [1999], [1005, 1006]])
            Refused(card, TrainingBoardMaterialType.Item, squares);
        server.Running.Switches.Set("give 100105 1");
        var rare = Cards("100105")[0];
        // The second argument of `Range` is a count, so this asks for the squares 9001 to 9013 in
        // a single request.
        Refused(rare, TrainingBoardMaterialType.Item, [.. Enumerable.Range(9001, 13)]);
        // Square 1005 could have been opened alone, yet nothing was paid for the lists that
        // contain it: one bad square stops the whole request.
        Assert.Equal(7, Quantity("7"));
        Assert.Equal(18_500, Quantity("105"));
        Assert.Equal(285, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
    }

    [Fact]
    public void Enhancing_a_card_takes_copies_that_are_not_locked_not_enhanced_and_in_no_unit()
    {
        server.Running.Switches.Set("give 100103 1 IsLocked=true");
        server.Running.Switches.Set("give 100103 1 Level=6");
        var copies = Cards("100103", "110103");
        // Three copies from the start and the two given above. The cases below rely on their
        // order: `copies[3]` is the locked one and `copies[4]` the enhanced one.
        Assert.Equal(5, copies.Count);
        // There are enough copies, but the squares before the enhancement aren't open yet.
        Assert.Empty(player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);
        Train(copies[0], TrainingBoardMaterialType.Item, 1001, 1002, 1003, 1004, 1005);
        Assert.Equal([copies[0].UserCardId], player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);

        // Refused: too few copies, the card itself, a locked copy, an enhanced one, another card, and the same copy twice.
        foreach (var given in (string[][])[[copies[1].UserCardId], [copies[0].UserCardId, copies[1].UserCardId], [copies[1].UserCardId, copies[3].UserCardId],
            [copies[1].UserCardId, copies[4].UserCardId], [copies[1].UserCardId, Cards("100203")[0].UserCardId], [copies[1].UserCardId, copies[1].UserCardId]])
                Refuse(given);
        player.Call("deck/edit", new UserDeckEditStruct { DeckIndex = 2, SlotIndex = 1, UserCardId = copies[2].UserCardId });
        Refuse(copies[1].UserCardId, copies[2].UserCardId);
        // With `copies[2]` in a unit, only `copies[1]` is free, and the enhancement takes two.
        Assert.Empty(player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);
        // Another card takes the place in the unit, which frees `copies[2]` for the payment.
        player.Call("deck/edit", new UserDeckEditStruct { DeckIndex = 2, SlotIndex = 1, UserCardId = "1" });

        player.Call("training/train", Request(copies[0], TrainingBoardMaterialType.Card, [1006], copies[1].UserCardId, copies[2].UserCardId));
        var enhanced = player.Call<UserCardList>("card/collect").ListData.Find(card => card.UserCardId == copies[0].UserCardId)!;
        Assert.Equal(new { CardId = "110103", StageCardId = "110103", RarityId = "2", DressId = "101" },
            new { enhanced.CardId, enhanced.StageCardId, enhanced.RarityId, enhanced.DressId });
        // The two copies are used up and the trained card has a new id, so only the locked copy
        // still has the old one.
        Assert.Equal([copies[3].UserCardId], Cards("100103").Select(static card => card.UserCardId));
        Assert.Equal(8, Board(enhanced).Nodes.Count(static node => node.BranchLayer == 0));
        // When the card is shown in its first form, the idol also wears the dress of that form.
        player.Call("card/changecardimage", new CardImageChangeStruct(enhanced.UserCardId));
        Assert.Equal("100103", player.Last<UserCardStruct>().CardId);
        Assert.Equal("102", player.Last<UserCardStruct>().DressId);

        void Refuse(params string[] given) => player.Refused("training/train", Request(copies[0], TrainingBoardMaterialType.Card, [1006], given));
    }

    [Fact]
    public void A_story_unlocked_on_a_training_board_is_unlocked_for_all_copies_of_the_card()
    {
        var card = Cards("100501")[0];
        var unit = player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck").UserDeckList!.ListData[0];
        // The story's square 3101 is left out, so the sum holds only what the two squares on the
        // way to it add to the unit.
        var path = Board(card).Nodes.Where(static node => node.NodeId is 3001 or 3002).ToList();
        Train(card, TrainingBoardMaterialType.Item, 3001, 3002, 3101);
        Assert.True(player.Last<SecretScenarioStruct>() is { ScenarioId: "371005012", IsUnlocked: true });
        // The strength of the unit includes the training at once.
        Assert.Equal(unit.Pops + path.Sum(static node => node.Pops),
            player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck").UserDeckList!.ListData[0].Pops);
        Assert.Equal(0, Quantity("12"));
        server.Running.Switches.Set("give 100501 1");
        var copy = Cards("100501")[1];
        // The new copy already shows the story's square as open, though the squares that lead
        // there are closed.
        Assert.Equal([3101], Board(copy).Nodes.Where(static node => node.Opened).Select(static node => node.NodeId));
        // The copy itself hasn't been trained yet. When it is, the story's square counts as soon as the path leads there.
        Assert.Equal((3, 0), (Cards("100501")[0].Level, copy.Level));
        Train(copy, TrainingBoardMaterialType.Item, 3001);
        Assert.Equal(1, Cards("100501")[1].Level);
        Train(copy, TrainingBoardMaterialType.Item, 3002);
        // Two levels for one square: 3002 completes the path to 3101, which was already open and
        // counts from now on.
        Assert.Equal(3, Cards("100501")[1].Level);
        Assert.DoesNotContain(Board(Cards("100402", "100502", "100103")[0]).Nodes, static node => node.NodeType == TrainingBoardNodeType.Scenario);
    }

    /// <summary>
    /// The cards come in the order of the server's reply, not in that of the ids given here.
    /// </summary>
    private List<UserCardStruct> Cards(params string[] cardIds) =>
        player.Call<UserCardList>("card/collect").ListData.FindAll(card => cardIds.Contains(card.CardId));

    private TrainingBoardStruct Board(UserCardStruct card) => player.Call("training/get", new TrainingBoardStruct { UserCardId = card.UserCardId });

    /// <summary>
    /// An item that the player has none of may be missing from the reply, which counts as zero.
    /// </summary>
    private int Quantity(string itemId) => player.Call<UserItemList>("item/collect").ListData.Find(item => item.ItemId == itemId)?.Quantity ?? 0;

    /// <summary>
    /// Fails if the reply doesn't contain a record of the request's class, so a refused training
    /// can't pass unnoticed.
    /// </summary>
    private void Train(UserCardStruct card, TrainingBoardMaterialType type, params int[] squares) =>
        player.Call("training/train", Request(card, type, squares));

    private void Refused(UserCardStruct card, TrainingBoardMaterialType type, params int[] squares) =>
        player.Refused("training/train", Request(card, type, squares));

    /// <summary>
    /// All squares of a request are paid in the same way. `copies` is only needed for an
    /// enhancement, and each copy is a material of its own with the quantity 1.
    /// </summary>
    private static TrainingBoardRequestStruct Request(UserCardStruct card, TrainingBoardMaterialType type, int[] squares, params string[] copies) => new()
    {
        UserCardId = card.UserCardId,
        Nodes = [.. squares.Select(square => new TrainingBoardRequestNodeStruct { NodeId = square, UsingMaterialGroup = type })],
        Materials = [.. copies.Select(static id =>
            new TrainingBoardRequestMaterialStruct { MaterialType = TrainingBoardMaterialType.Card, MaterialId = id, Quantity = 1 })],
    };
}
