using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>Tests the screen on which players exchange medals for goods.</summary>
public sealed class MedalShopTests : PlayedGame
{
    /// <param name="medals">Number of medals that the player has. One item costs 300.</param>
    /// <param name="limits">
    /// The limit for each day, how many items were bought today, the total limit, and how many items were bought in total. A limit of 0 means that
    /// there is none.
    /// </param>
    /// <param name="most">The largest quantity that the player can choose.</param>
    /// <param name="shown">The number of items that may still be bought, as shown on the screen; empty if there is no limit.</param>
    [Theory]
    [InlineData(1000, "0 0 0 0", 3, "")]
    [InlineData(200, "0 0 0 0", 1, "")]
    [InlineData(9000, "5 3 0 0", 2, "2")]
    [InlineData(9000, "5 0 10 8", 2, "2")]
    [InlineData(9000, "0 0 10 3", 7, "7")]
    [InlineData(9000, "0 0 0 0", 30, "")]
    public void The_quantity_to_buy_can_be_raised_as_far_as_medals_and_limits_allow(int medals, string limits, int most, string shown)
    {
        Driver.Home();
        var numbers = Array.ConvertAll(limits.Split(' '), int.Parse);
        UserService.Instance.StructCache.Get<UserMoneyStruct>()!.Medal = medals;
        ViewService.Instance.AddView(new ShopGoldExchangeConfirmView.Context
        {
            Item = new()
            {
                Name = "ItemName1",
                Description = "ItemDescription1",
                ImageType = ImageType.Item,
                Image = "1",
                Price = 300,
                DailyBoughtLimit = numbers[0],
                TodayBoughtQuantity = numbers[1],
                BoughtLimit = numbers[2],
                BoughtQuantity = numbers[3],
            },
        });
        Driver.View(nameof(ShopGoldExchangeConfirmView));
        Driver.ExpectText("Quantity", "1");
        if (shown.Length == 0) Driver.ExpectNone("Limit");
        else Driver.ExpectText("Limit", shown);
        for (var i = 0; i < 4 && Button("Plus10").Interactable; i++) Driver.Tap("Plus10");
        Driver.ExpectText("Quantity", $"{most}");
        Assert.False(Button("Plus").Interactable);
        Assert.Equal(most > 1, Button("Minus").Interactable);
        for (var i = 0; i < 4 && Button("Minus10").Interactable; i++) Driver.Tap("Minus10");
        Driver.ExpectText("Quantity", "1");

        static StandardButton Button(string name) =>
            ViewService.Instance.GetView<ShopGoldExchangeConfirmView>()!.Object.GetAllBelow<StandardButton>().Find(button => button.Name == name)!;
    }

    [Theory]
    [InlineData(600, "MedalShop007")]
    [InlineData(601, "MedalShop008")]
    [InlineData(700, "MedalShop009")]
    [InlineData(603, "")]
    public void A_refused_purchase_for_medals_is_explained_or_leads_back_to_the_home_screen(int status, string textId)
    {
        Driver.Open("ShopGoldExchangeConfirmView");
        Server.Switches.Set($"refuse {status} medalshop/buy");
        Driver.Tap("Yes");
        Driver.ExpectNone(nameof(ShopGoldExchangeConfirmView));
        Driver.Wait(0.5);
        if (textId.Length > 0) Driver.Expect($"\"{LanguageService.Instance.Text(textId, 1)}\"");
        else Assert.True(ViewService.Instance.GetViews<TivaneViewBase>() is [HomeView]);
    }

    [Fact]
    public void A_medal_shop_counts_as_viewed_when_scrolling_stops_at_it_but_not_after_a_short_drag()
    {
        Driver.Open("ShopGoldExchangeView");
        // The goods can be tapped only after the server has replied to both requests with which the screen opens.
        Driver.Tap("Places/Goods");
        Driver.Tap("Cancel");
        Assert.Equal(["medalshop/collect", "medalshop/offnewflag"], TakeShopRequests());
        Driver.Tap("\"Event Tent\"");
        Driver.Wait(1);
        Driver.Expect("Period");
        Driver.ExpectText("Title", "Event Tent");
        Driver.Drag("230,370", "230,400", 0.1);
        Driver.Wait(1);
        Driver.ExpectText("Title", "Event Tent");
        Driver.Expect("Selected/Limited");
        Assert.Equal(["medalshop/offnewflag"], TakeShopRequests());
        Driver.Tap("\"Card Stall\"");
        Driver.Wait(1);
        Driver.ExpectNone("Period");
        Assert.Equal(["medalshop/offnewflag"], TakeShopRequests());
        // Stops the music. With the manual clock, it is decoded on the main thread, and the memory that this allocates must not be counted.
        BgmService.Instance.Stop(0);
        Driver.Wait(1);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    [Fact]
    public void A_player_who_cannot_own_more_of_an_item_is_told_so_and_keeps_the_medals()
    {
        Server.Switches.Set("give 3 20");
        Server.Switches.Set("give 7 9999999");
        Driver.Open("ShopGoldExchangeView");
        Driver.Tap($"\"{Server.Master.Of<MedalGoods>().First(static goods => goods.Goods.Id == "7").Medals}\"");
        Driver.Tap("Yes");
        Driver.Expect($"\"{LanguageService.Instance.Text("Shop050", "Rock Notebook")}\"");
        Assert.DoesNotContain("medalshop/buy", TakeShopRequests());
    }

    [Fact]
    public void Sold_out_and_expired_goods_disappear_and_only_shops_with_daily_goods_say_come_back_tomorrow()
    {
        Server.Switches.Set("give 3 5000");
        Driver.Open("ShopGoldExchangeView");
        Visit("Event Tent");
        Buy("240");
        Driver.ExpectNone("\"240\"");
        // The next month has another event, with goods of its own.
        Server.Switches.Set($"skip {31 * 86_400}");
        var count = ViewService.Instance.GetView<ShopGoldExchangeView>()!.Object.GetAllBelow<ShopGoldExchangeItem>().Count;
        Driver.Tap("\"60\"");
        Driver.Tap("Yes");
        Driver.Expect($"\"{LanguageService.Instance.Text("MedalShop007")}\"");
        Driver.Tap("\"OK\"");
        Until(() => ViewService.Instance.GetView<ShopGoldExchangeView>()!.Object.GetAllBelow<ShopGoldExchangeItem>().Count == count - 1);
        Driver.Open("ShopGoldExchangeView");
        Visit("Event Tent");
        Driver.Expect("\"240\"");

        BuyAll("3");
        Driver.ExpectText("SoldOut/Words", LanguageService.Instance.Text("MedalShop018"));
        Visit("Card Stall");
        BuyAll("2");
        Driver.ExpectText("SoldOut/Words", LanguageService.Instance.Text("MedalShop006"));

        void Visit(string shop)
        {
            Driver.Tap($"\"{shop}\"");
            Driver.Wait(1);
        }

        void BuyAll(string shop)
        {
            foreach (var goods in Server.Master.Of<MedalGoods>().Where(goods => goods.MedalShopId == shop)) Buy($"{goods.Medals:#,0}");
        }

        void Buy(string price)
        {
            Driver.Tap($"\"{price}\"");
            Driver.View(nameof(ShopGoldExchangeConfirmView));
            if (ViewService.Instance.GetView<ShopGoldExchangeConfirmView>()!.Object.GetAllBelow<StandardButton>()
                .Exists(static button => button is { Name: "Plus10", Interactable: true })) Driver.Tap("Plus10");
            Driver.Tap("Yes");
            Driver.View(nameof(ShopGoldExchangeCompleteView));
            Driver.Tap("\"OK\"");
            Driver.ExpectNone(nameof(ShopGoldExchangeCompleteView));
        }
    }

    private string[] TakeShopRequests() => [.. TakeRequests("/api/").Where(static path => path.StartsWith("medalshop/"))];
}
