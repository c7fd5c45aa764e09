using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>The market where medals are taken, as a player handles it.</summary>
public sealed class MedalShopTests : PlayedGame
{
    /// <param name="medals">What he has; a piece costs 300.</param>
    /// <param name="limits">For a day with how many were bought in it, and for all days.</param>
    /// <param name="most">How many he can choose.</param>
    /// <param name="shown">How many he may still have; nothing where there is no limit.</param>
    [Theory]
    [InlineData(1000, "0 0 0 0", 3, "")]
    [InlineData(200, "0 0 0 0", 1, "")]
    [InlineData(9000, "5 3 0 0", 2, "2")]
    [InlineData(9000, "5 0 10 8", 2, "2")]
    [InlineData(9000, "0 0 10 3", 7, "7")]
    [InlineData(9000, "0 0 0 0", 30, "")]
    public void A_number_grows_as_far_as_medals_and_limits_allow(int medals, string limits, int most, string shown)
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
        Assert.Equal((false, most > 1), (Button("Plus").Interactable, Button("Minus").Interactable));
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
    public void Whoever_gets_nothing_is_told_why_where_he_can_do_something_about_it(int status, string textId)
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
    public void Every_shop_that_comes_to_rest_is_looked_at_and_a_short_drag_changes_nothing()
    {
        Driver.Open("ShopGoldExchangeView");
        // Without signs there is nothing to touch.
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
        // Music is decoded with the frames of the manual clock, and that is another matter.
        BgmService.Instance.Stop(0);
        Driver.Wait(1);
        Assert.Equal(0, Garbage.Of(() => Frames(10)));
    }

    [Fact]
    public void Who_can_not_hold_more_keeps_his_medals_and_hears_why()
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
    public void What_has_left_a_shop_leaves_its_shelf_and_only_what_comes_back_is_worth_waiting_for()
    {
        Server.Switches.Set("give 3 5000");
        Driver.Open("ShopGoldExchangeView");
        Visit("Event Tent");
        Buy("240");
        Driver.ExpectNone("\"240\"");
        // The next month brings another event, with goods of its own.
        Server.Switches.Set($"skip {31 * 86_400}");
        Driver.Tap("\"60\"");
        Driver.Tap("Yes");
        Driver.Expect($"\"{LanguageService.Instance.Text("MedalShop007")}\"");
        Driver.Tap("\"OK\"");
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
