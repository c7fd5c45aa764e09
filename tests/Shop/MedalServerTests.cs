/*
 * Buys goods for medals through requests to a test server and checks the status codes, medals and
 * counts that come back. xUnit creates the class anew for each test case, so each has its own
 * server and player, and purchases never carry over. Switches on the running server give items or
 * move its clock, while Find and Buy send the requests.
 */
using Tivane.Tests.Server;

namespace Tivane.Tests.Shop;

/// <summary>Tests the medal shops of the sample server.</summary>
public sealed class MedalServerTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public MedalServerTests()
    {
        // Brings the player to the 1000 medals from which the tests calculate.
        server.Running.Switches.Set("give 3 980");
        player = new TestPlayer(server).Begin();
    }

    private int Medals => player.Call<UserMoneyStruct>("user/usermoney").Medal;

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    /// <summary>Notebooks and cakes have a limit for each day. An event's card can be bought only once.</summary>
    [Theory]
    [InlineData("Rock notebooks", "7", 10, StatusCode.OK, 30)]
    [InlineData("Rock notebooks", "7", int.MaxValue, StatusCode.MedalShopBoughtOverLimit, 0)]
    [InlineData("The rarest card", "100105", 1, StatusCode.NotEnoughMedal, 0)]
    [InlineData("Cakes", "10", 3, StatusCode.OK, 12)]
    [InlineData("Cakes", "10", 4, StatusCode.MedalShopBoughtOverLimit, 0)]
    [InlineData("An event's card", "100902", 2, StatusCode.MedalShopBoughtOverLimit, 0)]
    public void Medal_shops_sell_goods_up_to_their_limits_to_players_with_enough_medals(string _, string image, int quantity, StatusCode status, int cost)
    {
        // Ten notebooks for 30 medals cost 3 each, so the price of int.MaxValue of them would
        // overflow an int. That purchase must fail at the limit without changing the medals.
        Assert.Equal(status, Buy(Find(image), quantity));
        Assert.Equal(1000 - cost, Medals);
        player.Refused("medalshop/buy", new MedalShopGoodsBuyStruct { MedalShopGoodsId = Find(image).MedalShopGoodsId, Quantity = 0 });
    }

    [Fact]
    public void Items_above_the_maximum_that_a_player_can_own_are_not_sold_for_medals()
    {
        server.Running.Switches.Set("give 7 9999998");
        player.Call<UserStruct>("user/user");
        Assert.Equal(StatusCode.MedalShopBoughtOverLimit, Buy(Find("7"), 2));
        Assert.Equal(1000, Medals);
    }

    [Fact]
    public void Daily_limits_end_each_day_and_event_goods_each_month_but_total_limits_remain()
    {
        // These goods keep the IDs of the first month, which matters for the key below.
        var (card, ticket, key) = (Find("100101"), Find("1"), Find("12"));
        Assert.Equal([StatusCode.OK, StatusCode.MedalShopBoughtOverLimit, StatusCode.OK, StatusCode.OK],
            [Buy(card, 2), Buy(card, 1), Buy(ticket, 1), Buy(key, 3)]);
        Assert.Equal(2, Find("100101").TodayBoughtQuantity);
        Assert.Equal(2, Find("100101").BoughtQuantity);
        // The ticket was bought once on day 1, so day 10 brings the tenth purchase and day 11 is
        // refused although a new day has begun.
        for (var day = 2; day <= 11; day++)
        {
            server.Running.Switches.Set("skip 86400");
            Assert.Equal(0, Find("100101").TodayBoughtQuantity);
            Assert.Equal(day <= 10 ? StatusCode.OK : StatusCode.MedalShopBoughtOverLimit, Buy(ticket, 1));
        }
        Assert.Equal(StatusCode.MedalShopBoughtOverLimit, Buy(key, 1));
        // Skips add up: with the ten days above, the clock is now 40 days ahead, past the end of
        // any month.
        server.Running.Switches.Set($"skip {30 * 86_400}");
        Assert.Equal(StatusCode.MedalShopExpired, Buy(key, 1));
        // Finding the same image again yields the new month's goods, whose count starts afresh.
        Assert.Equal(StatusCode.OK, Buy(Find("12"), 1));
    }

    [Fact]
    public void Moving_the_clock_to_another_day_and_back_does_not_reset_a_daily_limit()
    {
        server.Running.Switches.Set($"skip {300 * 86_400}");
        Assert.Equal(StatusCode.OK, Buy(Find("10"), 3));
        server.Running.Switches.Set($"skip {-300 * 86_400}");
        player.LogIn();
        Assert.Equal(StatusCode.OK, Buy(Find("10"), 3));
        Assert.Equal(StatusCode.MedalShopBoughtOverLimit, Buy(Find("10"), 1));
        server.Running.Switches.Set($"skip {300 * 86_400}");
        // The three cakes bought on the later day still count, even after purchases on the earlier
        // one. Remembering only the latest day of purchase would fail here.
        Assert.Equal(StatusCode.MedalShopBoughtOverLimit, Buy(Find("10"), 1));
    }

    [Fact]
    public void Cards_are_sold_only_if_all_fit_into_the_card_list_and_cost_more_medals_than_they_return()
    {
        // Leaves exactly one free place, so two cards are refused as a whole and one is accepted.
        var room = ConstList.CARD_LIST_MAX_QUANTITY - 1 - player.Call<UserCardList>("card/collect").Count;
        server.Running.Switches.Set($"give cards {room}");
        Assert.Equal(StatusCode.UserCardOverLimit, Buy(Find("100101"), 2));
        Assert.Equal(1000, Medals);
        Assert.Equal(StatusCode.OK, Buy(Find("100101"), 1));
        var brings = player.Call<RarityMstList>("userDataCache/rarity-mst").ListData.ToDictionary(static rarity => rarity.RarityId,
            static rarity => rarity.MedalQuantity);
        // A player can own a card in several rarities. The lowest is taken, and the price must
        // exceed the medals returned for the rarity one above it. Min throws if the player owns no
        // copy of a card on sale.
        var rarities = player.Call<UserCardList>("card/collect").ListData.ToLookup(static card => card.BaseCardId, static card => int.Parse(card.RarityId));
        foreach (var goods in Collect().Where(static goods => goods.ImageType == ImageType.Card))
            Assert.True(goods.Price > brings[rarities[goods.Image].Min() + 1], goods.Image);
    }

    [Fact]
    public void New_goods_are_counted_on_the_menus_badge_until_their_shop_has_been_viewed()
    {
        var count = Count();
        player.Call("medalshop/offnewflag", new MedalShopOffNewFlagStruct { MedalShopId = "1" });
        Assert.Equal(Collect().Count(static goods => goods.MedalShopId != "1"), Count());
        Assert.All(Collect(), static goods => Assert.Equal(goods.MedalShopId != "1", goods.IsNew));
        // Makes sure that the viewed shop had new goods at first; otherwise the checks above would
        // prove little.
        Assert.NotEqual(count, Count());

        int Count() => player.NoticesOf(MenuType.MedalShop);
    }

    private StatusCode Buy(MedalShopGoodsStruct goods, int quantity) =>
        player.Call("medalshop/buy", new MedalShopGoodsBuyStruct { MedalShopGoodsId = goods.MedalShopGoodsId, Quantity = quantity }).StatusCode;

    /// <summary>
    /// Asks the server each time, so bought quantities are current. Single throws unless exactly
    /// one item in all shops has the image.
    /// </summary>
    private MedalShopGoodsStruct Find(string image) => Collect().Single(goods => goods.Image == image);

    private List<MedalShopGoodsStruct> Collect()
    {
        // The goods are read from the last list that the player received, so this request must
        // come first.
        player.Call<MedalShopList>("medalshop/collect");
        return player.Last<MedalShopGoodsList>().ListData;
    }
}
