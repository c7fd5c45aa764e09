using Tivane.SampleServer;
using Tivane.Tests.Server;

namespace Tivane.Tests.Shop;

/// <summary>What the sample server sells, and to whom.</summary>
public sealed class ShopServerTests : IDisposable
{
    private const string Stars = "tivane.goods.12", Debut = "tivane.goods.1";

    private readonly TestServer server = new();
    private readonly TestPlayer player;
    private readonly StoreCustomer store;

    public ShopServerTests()
    {
        player = new TestPlayer(server).Begin();
        store = new(server);
    }

    private (int Paid, int Free) Held => player.Call<UserMoneyStruct>("user/usermoney") is var money ? (money.PaidStone, money.FreeStone) : default;

    public void Dispose()
    {
        store.Dispose();
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_payment_is_credited_once_and_a_second_question_has_the_same_answer_also_after_a_crash()
    {
        var payment = store.Buy(Stars);
        // Nobody pays again before he has got his goods.
        Assert.Equal(payment.TransactionId, store.Buy(Stars).TransactionId);
        var first = Report(player, payment);
        Assert.Equal([(PresentType.PaymentStar, 0, 50), (PresentType.FreeStar, 300, 304)],
            first.Results.ListData.Select(static result => (result.Type, result.BeforeQuantity, result.AfterQuantity)));
        Assert.Equal(480, player.Last<ShopStruct>().Payments);
        server.Restart();
        player.LogIn();
        Assert.Equal(FieldsOf(first), FieldsOf(Report(player, payment)));
        Assert.Equal((50, 304), Held);
        Assert.Equal(payment.TransactionId, Assert.Single(store.OpenPayments).TransactionId);
        store.Confirm(payment.TransactionId);
        Assert.Empty(store.OpenPayments);
        Assert.NotEqual(payment.TransactionId, store.Buy(Stars).TransactionId);
    }

    [Fact]
    public void Nobody_gets_what_he_has_not_paid_for()
    {
        var payment = store.Buy(Stars);
        foreach (var (id, receipt, product) in new[] { ("1", payment.Receipt, Stars), (payment.TransactionId, "", Stars),
            (payment.TransactionId, payment.Receipt, "tivane.goods.16"), (payment.TransactionId, payment.Receipt, "") })
            Assert.Equal(StatusCode.Error, player.Call("shop/paymentFinishStruct", new PaymentFinishStruct(id, receipt, product)).StatusCode);
        Assert.Equal((0, 300), Held);
        // Somebody else on the same device: the payment is done with, and there is nothing in it for him.
        Report(player, payment);
        using var sister = new TestPlayer(server).Begin();
        Assert.Equal((StatusCode.OK, 0), Report(sister, payment) is var reply ? (reply.StatusCode, reply.Results.Count) : default);
        Assert.Equal(0, sister.Call<UserMoneyStruct>("user/usermoney").PaidStone);
    }

    [Fact]
    public void What_is_paid_is_given_though_offer_and_limit_have_run_out_and_months_begin_anew()
    {
        Assert.Equal(5_000, SetLimit(PaymentLimitType.Small).PaymentLimit);
        var payment = store.Buy(Debut);
        using var other = new StoreCustomer(server, "tablet");
        var second = other.Buy(Debut);
        server.Running.Switches.Set($"skip {300 * 86_400}");
        Report(player, payment);
        var offer = player.Last<ShopStruct>().LimitedTimeShopGoodsList.ListData.Find(static goods => goods.ProductId == Debut);
        Assert.True(offer is null or { BoughtQuantity: 1, LimitQuantity: 1 });
        Assert.Equal(5, Report(player, second).Results.Count);
        Assert.Equal((240, 300), Held);
        Assert.Equal(1_960, player.Call<ShopStruct>("shop/shopStruct").Payments);
        server.Running.Switches.Set($"skip {31 * 86_400}");
        Assert.Equal((0, PaymentLimitType.Small), player.Call<ShopStruct>("shop/shopStruct") is var shop ? (shop.Payments, shop.PaymentLimitType) : default);
        Assert.Equal(20_000, SetLimit(PaymentLimitType.Middle).PaymentLimit);
        Assert.Equal(0, SetLimit(PaymentLimitType.NoneLimit).PaymentLimit);

        ShopStruct SetLimit(PaymentLimitType type)
        {
            player.Call("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(type));
            return player.Last<ShopStruct>();
        }
    }

    [Fact]
    public void A_month_ends_also_for_who_has_paid_while_the_clock_was_ahead()
    {
        server.Running.Switches.Set($"skip {300 * 86_400}");
        Report(player, store.Buy(Stars));
        server.Running.Switches.Set($"skip {-300 * 86_400}");
        player.LogIn();
        Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
        server.Running.Switches.Set($"skip {31 * 86_400}");
        Assert.Equal(0, player.Call<ShopStruct>("shop/shopStruct").Payments);
    }

    /// <summary>Paid in turns by a clock that is a month behind and by the right one.</summary>
    [Fact]
    public void A_clock_that_is_behind_gives_nobody_his_limit_once_more()
    {
        for (var paid = 480; paid <= 4 * 480; paid += 480)
        {
            var payment = store.Buy(Stars);
            Report(player, payment);
            store.Confirm(payment.TransactionId);
            Assert.Equal(paid, player.Call<ShopStruct>("shop/shopStruct").Payments);
            server.Running.Switches.Set($"skip {(paid % 960 > 0 ? -31 : 31) * 86_400}");
            player.LogIn();
            Assert.Equal(paid, player.Call<ShopStruct>("shop/shopStruct").Payments);
        }
    }

    [Fact]
    public void A_full_purse_costs_nobody_what_he_has_paid_for()
    {
        var payment = store.Buy(Stars);
        server.Running.Switches.Set("give 101 9999999");
        player.Call<UserStruct>("user/user");
        Report(player, payment);
        Assert.Equal((50, 10_000_003), Held);
        server.Running.Switches.Set("give 101 5");
        player.Call<UserStruct>("user/user");
        server.Running.Switches.Set("give 6 999999");
        player.Call<UserStruct>("user/user");
        Assert.Equal(StatusCode.Error, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct("31", 1)).StatusCode);
        Assert.Equal((50, 10_000_003), Held);
    }

    [Theory]
    [InlineData("32", 1, StatusCode.OK, 275, 160)]
    [InlineData("31", 30, StatusCode.OK, 0, 960)]
    [InlineData("31", 31, StatusCode.Error, 300, 60)]
    [InlineData("31", 0, StatusCode.Error, 300, 60)]
    [InlineData("31", -1, StatusCode.Error, 300, 60)]
    [InlineData("12", 1, StatusCode.Error, 300, 60)]
    public void Stars_buy_stamina_and_nothing_that_costs_money(string goods, int quantity, StatusCode status, int stars, int stamina)
    {
        Assert.Equal(status, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct(goods, quantity)).StatusCode);
        Assert.Equal((0, stars), Held);
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
    }

    [Fact]
    public void Nobody_drinks_more_than_the_limit_however_he_divides_it()
    {
        server.Running.Master.Of<ShopGoods>()["31"].Limit = 3;
        foreach (var (quantity, status) in new[] { (4, StatusCode.ShopExpired), (2, StatusCode.OK), (2, StatusCode.ShopExpired), (1, StatusCode.OK),
            (1, StatusCode.ShopExpired) })
            Assert.Equal((quantity, status), (quantity, player.Call("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct("31", quantity)).StatusCode));
        Assert.Equal((0, 270), Held);
    }

    /// <summary>Whoever has not been asked yet would have no limit.</summary>
    [Theory]
    [InlineData(PaymentLimitType.NotFix)]
    [InlineData((PaymentLimitType)4)]
    public void What_is_no_age_changes_no_limit(PaymentLimitType answer)
    {
        player.Call("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(PaymentLimitType.Small));
        player.Refused("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(answer));
        Assert.Equal((PaymentLimitType.Small, 5_000),
            player.Call<ShopStruct>("shop/shopStruct") is var shop ? (shop.PaymentLimitType, shop.PaymentLimit) : default);
    }

    [Fact]
    public void An_offer_is_there_on_every_day()
    {
        for (var day = 0; day < 366; day += 5)
        {
            var offers = player.Call<ShopStruct>("shop/shopStruct").LimitedTimeShopGoodsList.ListData;
            Assert.NotEmpty(offers);
            Assert.All(offers, offer => Assert.InRange(player.ServerTime, long.Parse(offer.StartAt), long.Parse(offer.EndAt)));
            server.Running.Switches.Set($"skip {5 * 86_400}");
        }
    }

    private static string FieldsOf(PaymentFinishStruct reply) => QIR.CORVANTE.FieldJson.WriteObject(reply);

    private static PaymentFinishStruct Report(TestPlayer player, StoreProduct payment) =>
        player.Call("shop/paymentFinishStruct", new PaymentFinishStruct(payment.TransactionId, payment.Receipt, payment.ProductId));
}
