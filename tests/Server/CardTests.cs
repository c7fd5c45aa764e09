namespace Tivane.Tests.Server;

/// <summary>Putting cards into units, choosing the favourite card, and withdrawing cards for medals.</summary>
public sealed class CardTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public CardTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    /// <summary>At first, unit 1 has the cards 1 to 6, led by the first one, and unit 2 is empty.</summary>
    [Theory]
    [InlineData("1:2=7", "1 7 3 4 5 6", 1)]
    [InlineData("1:2=5", "1 5 3 4 2 6", 1)]
    [InlineData("1:1=0", "0 2 3 4 5 6", 2)]
    [InlineData("1:1=0 1:4=2", "0 4 3 2 5 6", 2)]
    [InlineData("2:4=1", "0 0 0 1 0 0", 4)]
    [InlineData("2:4=1 2:2=9", "0 9 0 1 0 0", 4)]
    [InlineData("2:4=1 2:2=1", "0 1 0 0 0 0", 2)]
    public void A_unit_contains_each_card_only_once_and_always_has_a_leader(string edits, string cards, int leader)
    {
        foreach (var edit in edits.Split(' ')) Edit(edit);
        var deck = player.Last<UserDeckStruct>();
        Assert.Equal(cards, string.Join(' ', deck.UserDeckSlotList.ListData.Select(static slot => slot.UserCardId)));
        Assert.Equal(leader, deck.LearderSlotIndex);
    }

    [Fact]
    public void Removing_the_last_card_of_a_unit_and_other_invalid_unit_edits_are_refused()
    {
        Edit("3:1=4");
        foreach (var edit in (UserDeckEditStruct[])[new() { DeckIndex = 3, SlotIndex = 1 }, new() { DeckIndex = 3, SlotIndex = 7, UserCardId = "1" },
            new() { DeckIndex = 6, SlotIndex = 1, UserCardId = "1" }, new() { DeckIndex = 3, SlotIndex = 2, UserCardId = "777" }])
            player.Refused("deck/edit", edit);
        player.Refused("deck/setname", new DeckNameChangeStruct { DeckIndex = 1, DeckName = "Thirteen here" });
        player.Refused("favorite/set", new FavoriteUpdateStruct { UserCardId = "777" });
    }

    [Theory]
    [InlineData("Moonlit Six ", "Moonlit Six")]
    [InlineData("   ", "Unit 2")]
    public void A_unit_always_has_a_visible_name(string typed, string shown)
    {
        player.Call("deck/setname", new DeckNameChangeStruct { DeckIndex = 2, DeckName = typed });
        Assert.Equal(shown, player.Call<UserDeckList>("deck/collect").ListData[1].DeckName);
    }

    [Fact]
    public void The_favourite_idol_is_the_first_one_on_the_home_screen()
    {
        player.Call("favorite/set", new FavoriteUpdateStruct { UserCardId = "9" });
        Assert.Equal("9", player.Last<UserStruct>().UserCardId);
        Assert.Equal("9", player.Last<UserStruct>().CharacterId);
        Assert.Equal("9", player.Call<HomeStruct>("home/collect").MiniCharacterList!.ListData[0].CharacterId);
    }

    [Fact]
    public void Withdrawing_cards_pays_medals_by_rarity_and_fails_as_a_whole_if_one_of_them_must_stay()
    {
        server.Running.Switches.Set("give 100102 2");
        server.Running.Switches.Set("give 100702 1 Level=14");
        server.Running.Switches.Set("give 100101 1 IsLocked=true");
        var given = player.Call<UserCardList>("card/collect").ListData.TakeLast(4).Select(static card => card.UserCardId).ToArray();
        var medals = player.Call<UserMoneyStruct>("user/usermoney").Medal;
        player.Call("favorite/set", new FavoriteUpdateStruct { UserCardId = "8" });
        // A locked card, one of a unit, the favourite and an unknown one can't be withdrawn, and neither can the other card of the same request.
        foreach (var kept in (string[])[given[3], "2", "8", "777"]) player.Refused("card/sell", new UserCardSellList { ListData = [new(given[0]), new(kept)] });
        player.Refused("card/sell", new WaitingCardSellList { ListData = [new(given[0])] });
        Assert.Equal(medals, player.Call<UserMoneyStruct>("user/usermoney").Medal);

        player.Call("card/movetowaiting", new WaitingRoomSendList { ListData = [new(given[1])] });
        player.Call("card/sell", new UserCardSellList { ListData = [new(given[0]), new(given[2])] });
        Assert.Equal(medals + 50 + 300, player.Last<UserMoneyStruct>().Medal);
        player.Call("card/sell", new WaitingCardSellList { ListData = [new(given[1])] });
        Assert.Equal(medals + 50 + 300 + 50, player.Last<UserMoneyStruct>().Medal);
        Assert.Equal(StatusCode.Delete, player.Last<WaitingCardStruct>().StatusCode);
    }

    [Theory]
    [InlineData(DeckEditRecommendType.All, AttributeType.None)]
    [InlineData(DeckEditRecommendType.All, AttributeType.Pops)]
    [InlineData(DeckEditRecommendType.Rock, AttributeType.None)]
    [InlineData(DeckEditRecommendType.Pops, AttributeType.None)]
    [InlineData(DeckEditRecommendType.Ballade, AttributeType.None)]
    [InlineData(DeckEditRecommendType.Event, AttributeType.None)]
    public void A_recommended_unit_has_the_best_cards_of_six_idols_and_the_best_one_leads(DeckEditRecommendType type, AttributeType song)
    {
        server.Running.Switches.Set("give cards 54");
        player.Call("deck/deckselectrecommend", new DeckSelectRecommendStruct { DeckIndex = 1, DeckEditRecommendType = type, MusicAttribute = song });
        var unit = player.Last<UserDeckStruct>();
        var cards = player.Call<UserCardList>("card/collect").ListData;
        Assert.Equal(cards.GroupBy(static card => card.CharacterId, (_, own) => own.Max(Worth)).OrderDescending().Take(6),
            unit.UserDeckSlotList.ListData.Select(slot => Worth(cards.Find(card => card.UserCardId == slot.UserCardId)!)));
        Assert.Equal(1, unit.LearderSlotIndex);

        int Worth(UserCardStruct card) => type switch
        {
            DeckEditRecommendType.Rock => card.Rock,
            DeckEditRecommendType.Pops => card.Pops,
            DeckEditRecommendType.Ballade => card.Ballade,
            DeckEditRecommendType.Event => card.EventBonusList.ListData.Sum(static bonus => bonus.Magnification),
            _ => (card.Rock + card.Pops + card.Ballade) * (card.Attribute == song ? 12 : 10),
        };
    }

    /// <param name="edit">The unit, the place in it and the new card, such as "1:2=7". Card 0 empties the place.</param>
    private void Edit(string edit)
    {
        var words = edit.Split(':', '=');
        player.Call("deck/edit", new UserDeckEditStruct { DeckIndex = int.Parse(words[0]), SlotIndex = int.Parse(words[1]), UserCardId = words[2] });
    }
}
