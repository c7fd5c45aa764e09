using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What training boards take, and what they make of cards.</summary>
public sealed class TrainingTests : IDisposable
{
    private readonly Master master = new(Path.Combine(Desktop.ProgramFolders.Content, "Server"));

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public TrainingTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// What announcing relies on: boards are whole, their skills lead to the highest level, and training them makes about half as much again of any card.
    /// </summary>
    [Fact]
    public void Every_board_grows_outwards_and_makes_the_most_of_its_cards()
    {
        foreach (var kind in master.Of<Card>())
        {
            var squares = master.BoardOf(kind.CardId).Squares;
            var card = new OwnedCard { CardId = kind.CardId };
            var before = card.Trained(master);
            foreach (var square in squares)
            {
                Assert.True(square.Row.ParentId == "0" || card.Squares.Contains(square.Row.ParentId), $"{square.Id} grows from nothing.");
                card.Squares.Add(square.Id);
            }
            Assert.All(squares.GroupBy(static square => (square.Row.ParentId, square.Row.Layer)), static children => Assert.Single(children));
            var after = card.Trained(master);
            Assert.Equal((squares.Count, squares.Count, true), (after.Level, after.MaxLevel, after.IsEnhanced));
            Assert.Equal(CardHelper.MaxSkillLevelOf(new UserCardStruct { RarityId = $"{(int)kind.Rarity}" }), after.SkillLevel);
            Assert.InRange((float)(after.Rock + after.Pops + after.Ballade) / (before.Rock + before.Pops + before.Ballade), 1.45f, 1.55f);
        }
    }

    [Fact]
    public void A_path_costs_what_its_squares_say_and_raises_what_they_announce()
    {
        var card = Cards("100103")[0];
        var board = Board(card);
        Assert.Equal((8, 6), (board.MainStreamCount, board.Nodes.Count(static node => node.BranchLayer == 0)));
        var path = board.Nodes.Where(static node => node.NodeId <= 1003).ToList();
        // What the client says that it has paid is nobody's business.
        Train(card, TrainingBoardMaterialType.Item, 1001, 1002, 1003);
        var trained = Cards("100103").Single(owned => owned.UserCardId == card.UserCardId);
        Assert.Equal((card.Rock + path.Sum(static node => node.Rock), card.Pops + path.Sum(static node => node.Pops),
            card.Ballade + path.Sum(static node => node.Ballade), 3),
            (trained.Rock, trained.Pops, trained.Ballade, trained.Level));
        Assert.Equal((7, 18_500), (Quantity("7"), Quantity("105")));
        Train(card, TrainingBoardMaterialType.Stone, 1004, 1101, 1103);
        Assert.Equal(285, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        trained = Cards("100103").Single(owned => owned.UserCardId == card.UserCardId);
        Assert.Equal(2, trained.SkillLevel);
        Assert.Contains("45%", master.TextOf(trained.CardSkillDescription));
        // Open already; not reached yet; no such square; not for this; not enough of it: nothing of all is paid.
        foreach (var squares in (int[][])[[1003], [1102, 1102], [1007], [1005, 1006, 1008], [1999], [1005, 1006]])
            Refused(card, TrainingBoardMaterialType.Item, squares);
        server.Running.Switches.Set("give 100105 1");
        var rare = Cards("100105")[0];
        Refused(rare, TrainingBoardMaterialType.Item, [.. Enumerable.Range(9001, 13)]);
        Assert.Equal((7, 18_500, 285), (Quantity("7"), Quantity("105"), player.Call<UserMoneyStruct>("user/usermoney").FreeStone));
    }

    [Fact]
    public void An_enhancement_takes_copies_that_nobody_needs()
    {
        server.Running.Switches.Set("give 100103 1 IsLocked=true");
        server.Running.Switches.Set("give 100103 1 Level=6");
        var copies = Cards("100103", "110103");
        Assert.Equal(5, copies.Count);
        Assert.Empty(player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);
        Train(copies[0], TrainingBoardMaterialType.Item, 1001, 1002, 1003, 1004, 1005);
        Assert.Equal([copies[0].UserCardId], player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);

        // Too few, the card itself, a locked one, one in its second form, one of another kind, one twice.
        foreach (var given in (string[][])[[copies[1].UserCardId], [copies[0].UserCardId, copies[1].UserCardId], [copies[1].UserCardId, copies[3].UserCardId],
            [copies[1].UserCardId, copies[4].UserCardId], [copies[1].UserCardId, Cards("100203")[0].UserCardId], [copies[1].UserCardId, copies[1].UserCardId]])
                Refuse(given);
        player.Call("deck/edit", new UserDeckEditStruct { DeckIndex = 2, SlotIndex = 1, UserCardId = copies[2].UserCardId });
        Refuse(copies[1].UserCardId, copies[2].UserCardId);
        Assert.Empty(player.Call<EnhanceableUserCardIdListStruct>("training/collect-enhanceable").UserCardIds);
        player.Call("deck/edit", new UserDeckEditStruct { DeckIndex = 2, SlotIndex = 1, UserCardId = "1" });

        player.Call("training/train", Request(copies[0], TrainingBoardMaterialType.Card, [1006], copies[1].UserCardId, copies[2].UserCardId));
        var enhanced = player.Call<UserCardList>("card/collect").ListData.Find(card => card.UserCardId == copies[0].UserCardId)!;
        Assert.Equal(("110103", "110103", "2", "101"), (enhanced.CardId, enhanced.StageCardId, enhanced.RarityId, enhanced.DressId));
        Assert.Equal([copies[3].UserCardId], Cards("100103").Select(static card => card.UserCardId));
        Assert.Equal(8, Board(enhanced).Nodes.Count(static node => node.BranchLayer == 0));
        // Shown as it was, she wears what she wore.
        player.Call("card/changecardimage", new CardImageChangeStruct(enhanced.UserCardId));
        Assert.Equal(("100103", "102"), (player.Last<UserCardStruct>().CardId, player.Last<UserCardStruct>().DressId));

        void Refuse(params string[] given) => player.Refused("training/train", Request(copies[0], TrainingBoardMaterialType.Card, [1006], given));
    }

    [Fact]
    public void A_story_found_on_a_board_stays_open_for_all_cards_of_its_kind()
    {
        var card = Cards("100501")[0];
        var unit = player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck").UserDeckList!.ListData[0];
        var path = Board(card).Nodes.Where(static node => node.NodeId is 3001 or 3002).ToList();
        Train(card, TrainingBoardMaterialType.Item, 3001, 3002, 3101);
        Assert.True(player.Last<SecretScenarioStruct>() is { ScenarioId: "371005012", IsUnlocked: true });
        // Her unit is the better for it at once.
        Assert.Equal(unit.Pops + path.Sum(static node => node.Pops),
            player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck").UserDeckList!.ListData[0].Pops);
        Assert.Equal(0, Quantity("12"));
        server.Running.Switches.Set("give 100501 1");
        var copy = Cards("100501")[1];
        Assert.Equal([3101], Board(copy).Nodes.Where(static node => node.Opened).Select(static node => node.NodeId));
        Assert.DoesNotContain(Board(Cards("100402", "100502", "100103")[0]).Nodes, static node => node.NodeType == TrainingBoardNodeType.Scenario);
    }

    private List<UserCardStruct> Cards(params string[] cardIds) =>
        player.Call<UserCardList>("card/collect").ListData.FindAll(card => cardIds.Contains(card.CardId));

    private TrainingBoardStruct Board(UserCardStruct card) => player.Call("training/get", new TrainingBoardStruct { UserCardId = card.UserCardId });

    private int Quantity(string itemId) => player.Call<UserItemList>("item/collect").ListData.Find(item => item.ItemId == itemId)?.Quantity ?? 0;

    private void Train(UserCardStruct card, TrainingBoardMaterialType type, params int[] squares) =>
        player.Call("training/train", Request(card, type, squares));

    private void Refused(UserCardStruct card, TrainingBoardMaterialType type, params int[] squares) =>
        player.Refused("training/train", Request(card, type, squares));

    private static TrainingBoardRequestStruct Request(UserCardStruct card, TrainingBoardMaterialType type, int[] squares, params string[] copies) => new()
    {
        UserCardId = card.UserCardId,
        Nodes = [.. squares.Select(square => new TrainingBoardRequestNodeStruct { NodeId = square, UsingMaterialGroup = type })],
        Materials = [.. copies.Select(static id =>
            new TrainingBoardRequestMaterialStruct { MaterialType = TrainingBoardMaterialType.Card, MaterialId = id, Quantity = 1 })],
    };
}
