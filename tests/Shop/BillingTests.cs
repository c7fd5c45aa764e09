using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Shop;

/// <summary>Tests <see cref="BillingService"/> with a store that reports payments at any time, and a game server that replies slowly.</summary>
public sealed class BillingTests : ApiTest, IStore
{
    private readonly List<string> finished = [];
    private IStoreCallback game = null!;

    [Fact]
    public void A_late_reply_does_not_close_a_newer_payment_for_the_same_goods()
    {
        Server.Answer = static call => new(Envelope(("PaymentFinishStruct", """{"StatusCode":200}""")), Seconds: call.Body.Contains("older") ? 1 : 3);
        SetUp();
        game.OnPurchaseSucceeded("stars", "", "older");
        game.OnPurchaseSucceeded("stars", "", "newer");
        Frames(120);
        Assert.Equal(2, Server.Calls.Count);
        // Only the older payment's reply has arrived. The goods of the newer payment are still missing, so that it must stay open.
        Assert.Empty(finished);
        Frames(120);
        Assert.Equal(["newer"], finished);
    }

    void IStore.Initialize(IStoreCallback callback) => game = callback;

    void IStore.RetrieveProducts(IReadOnlyCollection<ProductDefinition> products) =>
        game.OnProductsRetrieved([.. products.Select(static product => new ProductDescription(product.StoreSpecificId, ProductMetadata.None))]);

    void IStore.Purchase(ProductDefinition product, string developerPayload) { }

    void IStore.FinishTransaction(ProductDefinition product, string transactionId) => finished.Add(transactionId);

    private void SetUp()
    {
        Loop.Device.Store = this;
        var shop = new SceneObject("Shop", Scene);
        shop.Add<KPIService>();
        shop.Add<BillingService>();
        UserService.Instance.UserId = "7";
        Frames(2);
        BillingService.Instance.Initialize([new() { ProductId = "stars" }], null, null);
        Frames(2);
    }
}
