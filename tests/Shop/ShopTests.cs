using QIR.CORVANTE;

namespace Tivane.Tests.Shop;

/// <summary>How much a player may spend, and how the shop keeps up with what he does.</summary>
public sealed class ShopTests : PlayedGame
{
    private const int Month = 31 * 86_400;

    [Fact]
    public void He_is_asked_for_his_age_in_each_month_and_held_to_it_before_the_store_asks_for_money()
    {
        Driver.Open("ShopView InitialTab=Star");
        // Who doesn't answer is asked again, and nothing is bought.
        Driver.Tap("\"9,800\"");
        Driver.Tap("Cancel");
        Driver.ExpectNone(nameof(ShopAgeConfirmationView));
        Answer("9,800", "Young");
        Driver.Expect("\"This would go over your limit for the month.\"");
        Driver.Tap("\"OK\"");
        Buy("4,900");
        Driver.Tap("\"120\"");
        Driver.Expect("\"This would go over your limit for the month.\"");
        Driver.Tap("\"OK\"");

        // The next month is a new one, and the same month a year later passes for it.
        Skip(Month);
        Answer("480", "Middle");
        Driver.Tap("Buttons/Buy");
        Driver.Tap("\"OK\"");
        Skip(365 * 86_400);
        Buy("480");
        Driver.ExpectNoError();
    }

    /// <param name="things">What he has as much of as he can hold, by its id.</param>
    [Theory]
    [InlineData("Star", "4,900", "101", "Stars")]
    [InlineData("Star", "4,900", "102", "Stars")]
    [InlineData("Limited", "980", "9", "Ballad Notebook")]
    [InlineData("Stamina", "25", "6", "Jumbo Lemonade")]
    public void Who_can_not_keep_the_goods_hears_it_and_is_not_asked_for_money(string tab, string price, string things, string name)
    {
        Driver.Open("ShopView InitialTab=Star");
        Answer("120", "Grown");
        Driver.Tap("Buttons/Cancel");
        Driver.Tap("\"OK\"");
        Server.Switches.Set($"give {things} 9999999");
        Driver.Open($"ShopView InitialTab={tab}");
        TakeRequests();
        Driver.Tap($"\"{price}\"");
        Driver.Expect($"\"{LanguageService.Instance.Text("Shop050", name)}\"");
        Assert.DoesNotContain("buy", TakeRequests("/store/"));
        Driver.Tap("\"OK\"");
        Driver.ExpectNoError();
    }

    [Fact]
    public void Stars_have_their_pictures_also_when_the_server_leaves_their_category_out()
    {
        Driver.Open(nameof(LiveSelectView));
        APIService.Instance.AddReceiver(new APIReceiver<ShopStruct>
        {
            OnReceive = static shop =>
            {
                foreach (var goods in shop.PaymentShopGoodsList.ListData) goods.Category = default;
            },
        });
        ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Star });
        Driver.View(nameof(ShopView));
        var rows = ViewService.Instance.GetView<ShopView>()!.Object.GetAllBelow<ShopStarListItem>();
        Until(() => rows[0].Object.GetAllBelow<Image>().Exists(static image => image.Sprite?.Path == "Tivane/Item/Frame/stars1.png"));
    }

    [Fact]
    public void Without_enough_stars_the_way_leads_to_the_star_tab_of_the_same_shop()
    {
        Driver.Open("ShopView InitialTab=Stamina");
        UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone = 5;
        Driver.Tap("\"25\"");
        Driver.Tap("Decide");
        Driver.View(nameof(StoneShortageConfirmationPopupView));
        Driver.Tap("Decide");
        Driver.ExpectNone(nameof(StoneShortageConfirmationPopupView));
        Driver.Expect("\"Jar of Stars\"");
        Assert.Single(ViewService.Instance.GetViews<ShopView>());
        // Music is decoded with the frames of the manual clock, and that is another matter.
        BgmService.Instance.Stop(0);
        Driver.Wait(1);
        Assert.Equal(0, Garbage.Of(() => Frames(10)));
    }

    [Fact]
    public void A_refused_drink_is_no_reason_for_thanks()
    {
        Driver.Open("ShopView InitialTab=Stamina");
        Server.Switches.Set("refuse 800 shop/shopGoods");
        Driver.Tap("\"25\"");
        Driver.Tap("Decide");
        Driver.View(nameof(CommonConfirmView));
        Assert.Equal(300, UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone);
    }

    /// <summary>In every frame of the way, with the back key and with a second tap.</summary>
    [Fact]
    public void Quick_fingers_buy_once()
    {
        Driver.Open("ShopView InitialTab=Star");
        Answer("120", "Grown");
        for (var wait = 0; wait < 12; wait++)
        {
            Driver.Expect("Buttons/Buy");
            Frames(wait);
            Driver.Press(KeyCode.Escape);
            Driver.Press(KeyCode.Escape);
            Driver.Expect("\"You have cancelled the purchase.\"");
            Driver.Tap("\"OK\"");
            Driver.ExpectNone(nameof(CommonConfirmView));
            Assert.True(IsOpen<ShopView>());
            Driver.Tap("\"120\"");
        }
        TakeRequests();
        Driver.Tap("Buttons/Buy");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Single(TakeRequests("/store/"), static path => path == "buy");
    }

    private void Skip(int seconds)
    {
        Server.Switches.Set($"skip {seconds}");
        // The client learns the time from the next answer.
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ShopView));
        Driver.Open("ShopView InitialTab=Star");
    }

    private void Answer(string price, string age)
    {
        Driver.Tap($"\"{price}\"");
        Driver.View(nameof(ShopAgeConfirmationView));
        Driver.Tap(age);
        Driver.Tap("\"OK\"");
    }

    private void Buy(string price)
    {
        Driver.Tap($"\"{price}\"");
        Driver.Tap("Buttons/Buy");
        Driver.View(nameof(ShopSetPurchasedView));
        Driver.Tap("\"OK\"");
        Driver.ExpectNone(nameof(ShopSetPurchasedView));
    }
}
