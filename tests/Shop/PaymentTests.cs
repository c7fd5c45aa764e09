using Microsoft.Data.Sqlite;
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>Tests that a player gets the paid goods exactly once, whatever interrupts the payment.</summary>
public sealed class PaymentTests : PlayedGame
{
    private const int FreeStars = 300;

    /// <summary>Number of stars in a pack: 50 bought ones, and 4 free ones as a present.</summary>
    private const int Pack = 54;

    /// <summary>
    /// Number of purchases during which the game is killed. Each needs a new start of the game. The moments are random, and differ in each test run.
    /// </summary>
    private const int Kills = 24;

    /// <summary>
    /// Number of frames, after the tap that pays, in which the game may be killed. It is slightly larger than what a whole purchase takes.
    /// </summary>
    private const int LongestFrames = 14;

    private static int Stars => UserService.Instance.StructCache.Get<UserMoneyStruct>() is { } money ? money.FreeStone + money.PaidStone : 0;

    [Fact]
    public void Paid_goods_arrive_exactly_once_even_if_the_game_is_killed_at_any_moment()
    {
        var seed = Environment.TickCount;
        var chance = new Random(seed);
        for (var kill = 0; kill < Kills; kill++)
        {
            OpenShop();
            Pay();
            Frames(chance.Next(LongestFrames));
            Kill();
        }
        OpenShop();
        Driver.Wait(0.5);
        var (payments, credits) = (ReadBooks<Payment>("payment/"), ReadBooks<CreditedPayment>("credited/"));
        Assert.True(payments.Count > Kills / 4, $"Seed {seed}: no payment was completed.");
        Assert.True(payments.TrueForAll(static payment => payment.IsConfirmed) && credits.Count == payments.Count,
            $"Seed {seed}: {payments.Count(static payment => payment.IsConfirmed)} of {payments.Count} payments are closed, {credits.Count} credited.");
        Assert.Equal(new { seed, Stars = FreeStars + payments.Count * Pack }, new { seed, Stars });
        Driver.ExpectNoError();
    }

    /// <param name="fault">The server's simulated failure when the player pays.</param>
    /// <param name="stars">Number of stars that the player has directly after the failure.</param>
    /// <param name="endsGame">Whether the failure opens an error pop-up from which the game restarts.</param>
    [Theory]
    [InlineData("drop store/", FreeStars, false, 0)]
    [InlineData("status 500 store/", FreeStars, false, 0)]
    [InlineData("lose store/buy", FreeStars, false, 1)]
    [InlineData("refuse 400 shop/payment", FreeStars, false, 1)]
    [InlineData("refuse 800 shop/payment", FreeStars, false, 1)]
    [InlineData("drop shop/payment", FreeStars, true, 1)]
    [InlineData("lose shop/payment", FreeStars, true, 1)]
    [InlineData("slow 30 shop/payment", FreeStars, true, 1)]
    [InlineData("lose store/confirm", FreeStars + Pack, false, 1)]
    public void Goods_of_an_interrupted_purchase_arrive_after_a_restart(string fault, int stars, bool endsGame, int payments)
    {
        OpenShop();
        Server.Switches.Set(fault);
        Pay();
        if (endsGame) Driver.Expect("Reload");
        else if (stars == FreeStars)
            Driver.Expect("\"The purchase was not completed.\nIf you have paid already, nothing is lost:\nyour goods will still reach you.\"");
        else Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(stars, Stars);
        Server.Switches.Set("normal");
        Entries.Clear();
        // The button of the error pop-up restarts only the game. The program goes on, and keeps its connection to the store.
        if (endsGame) Restart(() => Driver.Tap("Reload"));
        else Kill();
        OpenShop();
        Assert.Equal(FreeStars + payments * Pack, Stars);
        Driver.Wait(0.5);
        Assert.Equal(payments, ReadBooks<Payment>("payment/").Count(static payment => payment.IsConfirmed));
        // The same pack of stars can be bought again.
        Pay();
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(FreeStars + (payments + 1) * Pack, Stars);
        Driver.ExpectNoError();
    }

    [Fact]
    public void An_offer_limited_to_one_is_sold_out_once_its_interrupted_payment_has_arrived()
    {
        OpenShop();
        Driver.Tap("OffersTab");
        Server.Switches.Set("lose store/buy");
        Driver.Tap("\"980\"");
        Driver.Tap("Buttons/Buy");
        Driver.View(nameof(CommonConfirmView));
        Server.Switches.Set("normal");
        Kill();
        Driver.Open("ShopView InitialTab=Limited");
        Driver.Expect("\"Sold out\"");
        Assert.Equal(FreeStars + 120, Stars);
        Assert.Throws<DriverException>(() => Driver.Tap("\"980\""));
        Kill();
        Driver.Open("ShopView InitialTab=Limited");
        Assert.Equal(FreeStars + 120, Stars);
    }

    [Fact]
    public void Buying_again_after_the_stores_reply_was_lost_charges_the_player_only_once()
    {
        PayUnheard();
        Pay();
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(new { Stars = FreeStars + Pack, Payments = 1 }, new { Stars, Payments = ReadBooks<Payment>("payment/").Count });
    }

    [Fact]
    public void A_purchase_is_still_completed_if_the_stores_reply_arrives_after_the_timeout()
    {
        OpenShop();
        Server.Switches.Set("slow 90 store/buy");
        Pay();
        Driver.Wait(55);
        Assert.True(InputService.Instance.IsLocked);
        Driver.Wait(10);
        Assert.False(InputService.Instance.IsLocked || LoadingService.Instance.IsActiveShortLoading);
        Assert.Equal(FreeStars, Stars);
        Driver.Wait(26);
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(FreeStars + Pack, Stars);
    }

    [Fact]
    public void Goods_arrive_when_the_shop_is_opened_again_if_the_stores_reply_was_lost()
    {
        PayUnheard();
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ShopView));
        // The paid stars must arrive even if the shop opens with another tab than the one for stars.
        Driver.Open("ShopView InitialTab=Limited");
        Assert.Equal(FreeStars + Pack, Stars);
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ShopView));
        TakeRequests();
        OpenShop();
        Assert.Equal(new { Stars = FreeStars + Pack, Requests = 0 }, new { Stars, Requests = TakeRequests("/store/").Length });
    }

    /// <summary>
    /// The store replies to the first purchase only after 90 seconds. The player has started a second purchase by then, which must not be charged.
    /// </summary>
    [Theory]
    [InlineData("OffersTab", "980", "Grown", "Sold out", 120)]
    [InlineData("StarsTab", "4,900", "Young", "This would go over your limit for the month.", 670)]
    public void A_second_purchase_is_refused_if_a_delayed_first_one_has_used_up_the_limit(string tab, string price, string age, string words, int stars)
    {
        Driver.Open("ShopView InitialTab=Stamina");
        Driver.Tap(tab);
        Driver.Tap($"\"{price}\"");
        Driver.Tap(age);
        Driver.Tap("\"OK\"");
        Server.Switches.Set("slow 90 store/buy");
        Driver.Tap("Buttons/Buy");
        Driver.Wait(65);
        Driver.Tap($"\"{price}\"");
        Driver.Wait(30);
        Driver.Expect($"\"{words}\"");
        Driver.ExpectNone("\"Test Store\"");
        Assert.Equal(new { Stars = FreeStars + stars, Payments = 1 }, new { Stars, Payments = ReadBooks<Payment>("payment/").Count });
    }

    /// <summary>Another player has already been asked for their age on this device in this month.</summary>
    [Fact]
    public void Each_player_on_a_device_is_asked_for_their_age_before_paying()
    {
        OpenShop();
        Server.Switches.Set("player regular");
        Kill();
        Driver.Open("ShopView InitialTab=Star");
        Driver.Tap("\"480\"");
        Driver.View(nameof(ShopAgeConfirmationView));
    }

    [Fact]
    public void Without_a_connection_to_the_store_the_shop_says_so_and_still_sells_lemonade()
    {
        Server.Switches.Set("quiet store/");
        Driver.Home();
        Driver.Tap("StonePurse");
        Driver.Wait(11);
        Driver.Expect("\"The store can't be reached at the moment.\nPlease try again later.\"");
        Driver.Tap("\"OK\"");
        Driver.Tap("DrinksTab");
        Driver.Tap("\"25\"");
        Driver.Tap("Decide");
        Driver.View(nameof(ShopPurchasedView));
        Driver.Tap("\"OK\"");
        Server.Switches.Set("normal");
        Driver.Tap("StarsTab");
        AnswerAge();
        Pay();
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(FreeStars - 25 + Pack, Stars);
    }

    private void OpenShop()
    {
        Driver.Open("ShopView InitialTab=Star");
        if (UserService.Instance.StructCache.Get<ShopStruct>()!.PaymentLimitType == PaymentLimitType.NotFix) AnswerAge();
    }

    /// <summary>Starts a purchase, because that opens the question for the player's age. Answers the question and cancels the purchase.</summary>
    private void AnswerAge()
    {
        Driver.Tap("\"480\"");
        Driver.Tap("Grown");
        Driver.Tap("\"OK\"");
        Driver.Tap("Buttons/Cancel");
        Driver.Tap("\"OK\"");
        Driver.ExpectNone(nameof(CommonConfirmView));
    }

    private void Pay()
    {
        Driver.Tap("\"480\"");
        Driver.Tap("Buttons/Buy");
    }

    /// <summary>Buys a pack of stars, but the reply of the store is lost.</summary>
    private void PayUnheard()
    {
        OpenShop();
        Server.Switches.Set("lose store/buy");
        Pay();
        Driver.View(nameof(CommonConfirmView));
        Server.Switches.Set("normal");
        Driver.Tap("\"OK\"");
    }

    private List<T> ReadBooks<T>(string key)
    {
        using var books = new SqliteConnection($"Data Source={Path.Combine(Loop.Storage.Folder, "server", "state.db")};Pooling=False;Mode=ReadOnly");
        books.Open();
        using var command = books.CreateCommand();
        command.CommandText = $"SELECT text FROM originals WHERE key LIKE '{key}%'";
        using var reader = command.ExecuteReader();
        var documents = new List<T>();
        while (reader.Read()) documents.Add(FieldJson.Read<T>(reader.GetString(0))!);
        return documents;
    }
}
