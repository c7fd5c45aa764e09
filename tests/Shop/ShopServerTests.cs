/*
 * Checks the sample server's shop by sending it requests directly, with no game client in between.
 * A payment starts at the store customer, whose purchase yields a transaction id, a receipt and a
 * product id. Report passes these to the shop as the player, and the tests then compare the stars
 * held and the month's spending. Confirming the payment at the store is a separate step that comes
 * after the report. Player, store customer and clock all belong to one server, and xUnit builds a
 * new set for each test case.
 */
using Tivane.SampleServer;
using Tivane.Tests.Server;

namespace Tivane.Tests.Shop;

/// <summary>Tests the sample server's shop and its test store.</summary>
public sealed class ShopServerTests : IDisposable
{
    /// <summary>
    /// In these tests Stars costs 480 and brings 50 paid and 4 free stars. Debut is limited to one
    /// per player and brings 120 paid stars and no free ones.
    /// </summary>
    private const string Stars = "tivane.goods.12", Debut = "tivane.goods.1";

    private readonly TestServer server = new();
    private readonly TestPlayer player;
    private readonly StoreCustomer store;

    public ShopServerTests()
    {
        player = new TestPlayer(server).Begin();
        store = new(server);
    }

    /// <summary>
    /// Sends a request at each read, so it shows what the server holds at that moment. The var
    /// pattern only names the reply, so that both numbers come from the same request.
    /// </summary>
    private HeldStars Held => player.Call<UserMoneyStruct>("user/usermoney") is var money ? new(money.PaidStone, money.FreeStone) : default;

    /// <summary>
    /// The store customer and the player were built on the server, so they are disposed before it.
    /// </summary>
    public void Dispose()
    {
        store.Dispose();
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_payment_reported_twice_is_credited_once_with_the_same_reply_even_after_a_crash()
    {
        var payment = store.Buy(Stars);
        // Until a payment is confirmed, the store returns it again instead of charging the player for a second one.
        Assert.Equal(payment.TransactionId, store.Buy(Stars).TransactionId);
        var first = Report(player, payment);
        // A new player has 300 free stars and no paid ones. The pack is therefore reported as two
        // results in this order: paid 0 to 50, then free 300 to 304.
        Assert.Equal(
            [new { Type = PresentType.PaymentStar, BeforeQuantity = 0, AfterQuantity = 50 },
                new { Type = PresentType.FreeStar, BeforeQuantity = 300, AfterQuantity = 304 }],
            first.Results.ListData.Select(static result => new { result.Type, result.BeforeQuantity, result.AfterQuantity }));
        Assert.Equal(480, player.Last<ShopStruct>().Payments);
        server.Restart();
        player.LogIn();
        Assert.Equal(FieldsOf(first), FieldsOf(Report(player, payment)));
        Assert.Equal(new HeldStars(Paid: 50, Free: 304), Held);
        // Reporting a payment credits it but leaves it open at the store. Only the confirmation
        // closes it, after which the same purchase gets a new transaction id.
        Assert.Equal(payment.TransactionId, Assert.Single(store.OpenPayments).TransactionId);
        store.Confirm(payment.TransactionId);
        Assert.Empty(store.OpenPayments);
        Assert.NotEqual(payment.TransactionId, store.Buy(Stars).TransactionId);
    }

    [Fact]
    public void A_player_gets_goods_only_with_a_valid_receipt_that_no_other_player_has_used()
    {
        var payment = store.Buy(Stars);
        // Each case spoils just one of the three values, so a refusal can't be put down to the
        // other two.
        foreach (var (id, receipt, product) in new[] { ("1", payment.Receipt, Stars), (payment.TransactionId, "", Stars),
            (payment.TransactionId, payment.Receipt, "tivane.goods.16"), (payment.TransactionId, payment.Receipt, "") })
            Assert.Equal(StatusCode.Error, player.Call("shop/paymentFinishStruct", new PaymentFinishStruct(id, receipt, product)).StatusCode);
        Assert.Equal(new HeldStars(Paid: 0, Free: 300), Held);
        // Another player reports the payment from the same device. The server accepts the report, so that the store can close the payment, but gives
        // no goods.
        Report(player, payment);
        using var sister = new TestPlayer(server).Begin();
        var reply = Report(sister, payment);
        Assert.Equal(new { StatusCode = StatusCode.OK, Results = 0 }, new { reply.StatusCode, Results = reply.Results.Count });
        Assert.Equal(0, sister.Call<UserMoneyStruct>("user/usermoney").PaidStone);
    }

    [Fact]
    public void Paid_goods_are_given_even_after_the_offer_has_ended_and_each_month_starts_a_new_limit()
    {
        Assert.Equal(5_000, SetLimit(PaymentLimitType.Small).PaymentLimit);
        var payment = store.Buy(Debut);
        // The same customer would get the open payment back, so a second payment for the same
        // offer needs another customer.
        using var other = new StoreCustomer(server, "tablet");
        var second = other.Buy(Debut);
        server.Running.Switches.Set($"skip {300 * 86_400}");
        Report(player, payment);
        var offer = player.Last<ShopStruct>().LimitedTimeShopGoodsList.ListData.Find(static goods => goods.ProductId == Debut);
        // After the jump of 300 days the offer may be missing from the list. If it is listed, it
        // must count as sold out.
        Assert.True(offer is null or { BoughtQuantity: 1, LimitQuantity: 1 });
        Assert.Equal(5, Report(player, second).Results.Count);
        Assert.Equal(new HeldStars(Paid: 240, Free: 300), Held);
        // Both payments count in the month in which they are reported, although they were made 300
        // days earlier: 2 * 980 = 1,960.
        Assert.Equal(1_960, player.Call<ShopStruct>("shop/shopStruct").Payments);
        // No month is longer than 31 days, so this jump always ends in a later month. The spending
        // starts again at 0, but the age group stays.
        server.Running.Switches.Set($"skip {31 * 86_400}");
        var shop = player.Call<ShopStruct>("shop/shopStruct");
        Assert.Equal(new { Payments = 0, PaymentLimitType = PaymentLimitType.Small }, new { shop.Payments, shop.PaymentLimitType });
        Assert.Equal(20_000, SetLimit(PaymentLimitType.Middle).PaymentLimit);
        Assert.Equal(0, SetLimit(PaymentLimitType.NoneLimit).PaymentLimit);

        ShopStruct SetLimit(PaymentLimitType type)
        {
            player.Call("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(type));
            return player.Last<ShopStruct>();
        }
    }

    [Fact]
    public void A_payment_made_while_the_clock_was_ahead_counts_only_until_the_next_month()
    {
        server.Running.Switches.Set($"skip {300 * 86_400}");
        Report(player, store.Buy(Stars));
        // The payment now lies about 300 days in the future. It must still count today, but must
        // not use up the limit until that date is reached.
        server.Running.Switches.Set($"skip {-300 * 86_400}");
        player.LogIn();
        Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
        server.Running.Switches.Set($"skip {31 * 86_400}");
        Assert.Equal(0, player.Call<ShopStruct>("shop/shopStruct").Payments);
    }

    /// <summary>Every second payment is made while the clock is a month behind.</summary>
    [Fact]
    public void Setting_the_clock_back_does_not_reset_the_monthly_spending_limit()
    {
        // The totals are 480, 960, 1,440 and 1,920. After the first and third the clock goes back
        // 31 days, after the others it returns, and the total must survive each move.
        for (var paid = 480; paid <= 4 * 480; paid += 480)
        {
            var payment = store.Buy(Stars);
            Report(player, payment);
            // Without this, the next round would get the same payment again and the total would
            // not grow.
            store.Confirm(payment.TransactionId);
            Assert.Equal(paid, player.Call<ShopStruct>("shop/shopStruct").Payments);
            server.Running.Switches.Set($"skip {(paid % 960 > 0 ? -31 : 31) * 86_400}");
            player.LogIn();
            Assert.Equal(paid, player.Call<ShopStruct>("shop/shopStruct").Payments);
        }
    }

    [Fact]
    public void Paid_stars_are_credited_above_the_maximum_but_lemonade_above_it_is_not_sold()
    {
        var payment = store.Buy(Stars);
        server.Running.Switches.Set("give 101 9999999");
        player.Call<UserStruct>("user/user");
        Report(player, payment);
        // The 4 free stars are added to 9,999,999. The later gift of 5 must neither raise this
        // balance nor cut it down to the maximum.
        Assert.Equal(new HeldStars(Paid: 50, Free: 10_000_003), Held);
        server.Running.Switches.Set("give 101 5");
        player.Call<UserStruct>("user/user");
        server.Running.Switches.Set("give 6 999999");
        player.Call<UserStruct>("user/user");
        Assert.Equal(StatusCode.Error, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct("31", 1)).StatusCode);
        Assert.Equal(new HeldStars(Paid: 50, Free: 10_000_003), Held);
    }

    /// <summary>
    /// Goods 32 cost 25 stars for 100 stamina, goods 31 cost 10 stars for 30. From 300 stars and 60
    /// stamina, 30 pieces leave 0 and 960, while 31 would cost 310. A refusal changes neither
    /// number.
    /// </summary>
    [Theory]
    [InlineData("32", 1, StatusCode.OK, 275, 160)]
    [InlineData("31", 30, StatusCode.OK, 0, 960)]
    [InlineData("31", 31, StatusCode.Error, 300, 60)]
    [InlineData("31", 0, StatusCode.Error, 300, 60)]
    [InlineData("31", -1, StatusCode.Error, 300, 60)]
    [InlineData("12", 1, StatusCode.Error, 300, 60)]
    public void Stars_buy_lemonade_but_no_goods_that_cost_money(string goods, int quantity, StatusCode status, int stars, int stamina)
    {
        Assert.Equal(status, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct(goods, quantity)).StatusCode);
        Assert.Equal(new HeldStars(Paid: 0, Free: stars), Held);
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
    }

    [Fact]
    public void The_limit_for_lemonade_holds_for_one_large_and_for_several_small_purchases()
    {
        server.Running.Master.Of<ShopGoods>()["31"].Limit = 3;
        // With a limit of 3, 4 is refused, 2 fits, 2 more would make 4, 1 fills the limit, and 1
        // more is refused. Refused purchases don't count, so 3 * 10 stars are spent.
        foreach (var (quantity, status) in new[] { (4, StatusCode.ShopExpired), (2, StatusCode.OK), (2, StatusCode.ShopExpired), (1, StatusCode.OK),
            (1, StatusCode.ShopExpired) })
            Assert.Equal(new { quantity, StatusCode = status },
                new { quantity, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct("31", quantity)).StatusCode });
        Assert.Equal(new HeldStars(Paid: 0, Free: 270), Held);
    }

    /// <summary>
    /// NotFix means that the player hasn't been asked for their age yet. If the server accepted it as an answer, the player would have no limit.
    /// </summary>
    [Theory]
    [InlineData(PaymentLimitType.NotFix)]
    [InlineData((PaymentLimitType)4)]
    public void An_invalid_age_group_does_not_change_the_spending_limit(PaymentLimitType answer)
    {
        // A known limit is set first, so that a wrongly accepted answer would show as a change.
        player.Call("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(PaymentLimitType.Small));
        player.Refused("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(answer));
        var shop = player.Call<ShopStruct>("shop/shopStruct");
        Assert.Equal(new { PaymentLimitType = PaymentLimitType.Small, PaymentLimit = 5_000 }, new { shop.PaymentLimitType, shop.PaymentLimit });
    }

    [Fact]
    public void The_shop_has_a_current_offer_on_every_day_of_the_year()
    {
        // Looks at 74 days, from day 0 to day 365 in steps of 5. The skips add up, so the year
        // starts at the current date.
        for (var day = 0; day < 366; day += 5)
        {
            var offers = player.Call<ShopStruct>("shop/shopStruct").LimitedTimeShopGoodsList.ListData;
            Assert.NotEmpty(offers);
            Assert.All(offers, offer => Assert.InRange(player.ServerTime, long.Parse(offer.StartAt), long.Parse(offer.EndAt)));
            server.Running.Switches.Set($"skip {5 * 86_400}");
        }
    }

    /// <summary>
    /// Written as text, two replies can be compared by their content, including the nested results.
    /// </summary>
    private static string FieldsOf(PaymentFinishStruct reply) => QIR.CORVANTE.FieldJson.WriteObject(reply);

    private static PaymentFinishStruct Report(TestPlayer player, StoreProduct payment) =>
        player.Call("shop/paymentFinishStruct", new PaymentFinishStruct(payment.TransactionId, payment.Receipt, payment.ProductId));

    /// <summary>
    /// A record struct compares by value, so one assertion checks both counts and a failure prints
    /// both.
    /// </summary>
    private readonly record struct HeldStars(int Paid, int Free);
}
