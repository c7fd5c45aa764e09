using Microsoft.Data.Sqlite;
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Shop;

/// <summary>Whatever breaks off on the way of a payment: what was paid for arrives, and once.</summary>
public sealed class PaymentTests : PlayedGame
{
    private const int FreeStars = 300;

    /// <summary>What a pack of fifty brings, with its present.</summary>
    private const int Pack = 54;

    /// <summary>Each takes a start of the game. Every run of the tests tries other moments.</summary>
    private const int Kills = 24;

    /// <summary>From the tap that pays until the store knows that all is well, and a little more.</summary>
    private const int LongestFrames = 14;

    private static int Stars => UserService.Instance.StructCache.Get<UserMoneyStruct>() is { } money ? money.FreeStone + money.PaidStone : 0;

    [Fact]
    public void Killed_at_any_moment_of_many_purchases_the_player_has_whatever_he_has_paid_once()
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
        Assert.True(payments.Count > Kills / 4, $"Seed {seed}: nobody has paid.");
        Assert.True(payments.TrueForAll(static payment => payment.IsConfirmed) && credits.Count == payments.Count,
            $"Seed {seed}: {payments.Count(static payment => payment.IsConfirmed)} of {payments.Count} payments are closed, {credits.Count} credited.");
        Assert.Equal((seed, FreeStars + payments.Count * Pack), (seed, Stars));
        Driver.ExpectNoError();
    }

    /// <param name="fault">What goes wrong at the server when the player says yes.</param>
    /// <param name="stars">How many he has then.</param>
    /// <param name="endsGame">He is told of a failure, and starts anew from there.</param>
    [Theory]
    [InlineData("drop store/", FreeStars, false, 0)]
    [InlineData("status 500 store/", FreeStars, false, 0)]
    [InlineData("lose store/buy", FreeStars, false, 1)]
    [InlineData("refuse 400 shop/payment", FreeStars, false, 1)]
    [InlineData("refuse 800 shop/payment", FreeStars, false, 1)]
    [InlineData("drop shop/payment", FreeStars, true, 1)]
    [InlineData("lose shop/payment", FreeStars, true, 1)]
    [InlineData("lose store/confirm", FreeStars + Pack, false, 1)]
    public void What_comes_to_a_halt_arrives_at_the_next_visit(string fault, int stars, bool endsGame, int payments)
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
        // Whoever starts anew after an error keeps the program, and with it the store.
        if (endsGame) Restart(() => Driver.Tap("Reload"));
        else Kill();
        OpenShop();
        Assert.Equal(FreeStars + payments * Pack, Stars);
        Driver.Wait(0.5);
        Assert.Equal(payments, ReadBooks<Payment>("payment/").Count(static payment => payment.IsConfirmed));
        // It can be sold again.
        Pay();
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal(FreeStars + (payments + 1) * Pack, Stars);
        Driver.ExpectNoError();
    }

    [Fact]
    public void An_offer_that_there_is_only_once_is_sold_out_when_its_lost_payment_has_arrived()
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
    public void Whoever_pays_anew_because_he_has_heard_nothing_pays_once()
    {
        PayUnheard();
        Pay();
        Driver.View(nameof(ShopSetPurchasedView));
        Assert.Equal((FreeStars + Pack, 1), (Stars, ReadBooks<Payment>("payment/").Count));
    }

    [Fact]
    public void An_answer_for_which_nobody_waits_any_more_is_shown_all_the_same()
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
    public void What_was_paid_unheard_arrives_when_the_shop_is_opened_again()
    {
        PayUnheard();
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ShopView));
        // On another page, even.
        Driver.Open("ShopView InitialTab=Limited");
        Assert.Equal(FreeStars + Pack, Stars);
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ShopView));
        TakeRequests();
        OpenShop();
        Assert.Equal((FreeStars + Pack, 0), (Stars, TakeRequests("/store/").Length));
    }

    /// <summary>He taps again because nothing seems to happen, and the first purchase comes through while the second one waits.</summary>
    [Theory]
    [InlineData("OffersTab", "980", "Grown", "Sold out", 120)]
    [InlineData("StarsTab", "4,900", "Young", "This would go over your limit for the month.", 670)]
    public void The_store_asks_for_no_money_that_a_late_purchase_has_made_too_much(string tab, string price, string age, string words, int stars)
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
        Assert.Equal((FreeStars + stars, 1), (Stars, ReadBooks<Payment>("payment/").Count));
    }

    /// <summary>On a device that has asked another player this month.</summary>
    [Fact]
    public void Whoever_has_not_said_his_age_is_asked_before_he_pays()
    {
        OpenShop();
        Server.Switches.Set("player regular");
        Kill();
        Driver.Open("ShopView InitialTab=Star");
        Driver.Tap("\"480\"");
        Driver.View(nameof(ShopAgeConfirmationView));
    }

    [Fact]
    public void Without_a_store_the_shop_says_so_and_sells_all_that_needs_none()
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

    /// <summary>The question comes with the first purchase, and this one is not made.</summary>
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

    /// <summary>He pays, and the store's answer is lost.</summary>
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
