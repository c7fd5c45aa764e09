using QIR.CORVANTE;

namespace Tivane.Tests.Shop;

/// <summary>Tests the shop that sells stars, offers and lemonade: the limits for spending money, refused purchases and repeated taps.</summary>
public sealed class ShopTests : PlayedGame
{
    private const int Month = 31 * 86_400;

    [Fact]
    public void The_shop_asks_for_the_players_age_each_month_and_keeps_to_the_spending_limit_for_it()
    {
        Driver.Open("ShopView InitialTab=Star");
        // If the player cancels the question for their age, nothing is bought, and the next purchase asks again.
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
        // What is left of the limit can be spent completely.
        UserService.Instance.StructCache.Get<ShopStruct>()!.PaymentLimit = 4_900 + 120;
        Buy("120");

        // The shop asks for the age again in the next month. It doesn't in the same month a year later, because it compares only the months.
        Skip(Month);
        Answer("480", "Middle");
        Driver.Tap("Buttons/Buy");
        Driver.Tap("\"OK\"");
        Skip(365 * 86_400);
        Buy("480");
        Driver.ExpectNoError();
    }

    /// <param name="things">Id of the item of which the player already owns the maximum.</param>
    [Theory]
    [InlineData("Star", "4,900", "101", "Stars")]
    [InlineData("Star", "4,900", "102", "Stars")]
    [InlineData("Limited", "980", "9", "Ballad Notebook")]
    [InlineData("Stamina", "25", "6", "Jumbo Lemonade")]
    public void A_player_who_cannot_own_more_of_the_goods_is_told_so_before_paying(string tab, string price, string things, string name)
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
    public void The_end_of_an_offer_is_written_in_the_language_of_the_texts()
    {
        Driver.Open("ShopView InitialTab=Limited");
        Driver.Expect($"\"Until Thursday, December 31, {TimeService.Instance.NowDateTime:yyyy}\"");
        var first = new DateTime(2026, 1, 1);
        Assert.All(Enumerable.Range(0, 365).Select(day => first.AddDays(day)), static day =>
            Assert.Equal($"{day:dddd, MMMM d, yyyy} {day:ddd}", $"{TimeHelper.GetLongDateString(day)} {TimeHelper.GetShortWeekday(day)}"));
    }

    [Fact]
    public void Packs_of_stars_have_their_pictures_even_if_the_server_omits_their_category()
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
    public void A_player_without_enough_stars_for_lemonade_is_led_to_the_shops_tab_for_stars()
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
        // Stops the music. With the manual clock, it is decoded on the main thread, and the memory that this allocates must not be counted.
        BgmService.Instance.Stop(0);
        Driver.Wait(1);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    [Fact]
    public void A_refused_purchase_of_lemonade_is_reported_and_costs_no_stars()
    {
        Driver.Open("ShopView InitialTab=Stamina");
        Server.Switches.Set("refuse 800 shop/shopGoods");
        Driver.Tap("\"25\"");
        Driver.Tap("Decide");
        Driver.View(nameof(CommonConfirmView));
        Assert.Equal(300, UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone);
    }

    /// <summary>
    /// Cancels the purchase with the back key in each of the first frames after the store's page has opened. Then buys, and presses the back key in
    /// the same moment.
    /// </summary>
    [Fact]
    public void Quick_taps_and_the_back_key_never_buy_twice()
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
        // Closes the shop and opens it again, because the client gets the server's new time only with the reply to a request.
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
