using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Shop;

/// <summary>A store that hands payments over whenever it likes, and a game server that takes its time.</summary>
public sealed class BillingTests : ApiTest, IStore
{
    private readonly List<string> finished = [];
    private IStoreCallback game = null!;

    [Fact]
    public void A_late_answer_closes_no_newer_payment_for_the_same_goods()
    {
        Server.Answer = static call => new(Envelope(("PaymentFinishStruct", """{"StatusCode":200}""")), Seconds: call.Body.Contains("older") ? 1 : 3);
        SetUp();
        game.OnPurchaseSucceeded("stars", "", "older");
        game.OnPurchaseSucceeded("stars", "", "newer");
        Frames(120);
        Assert.Equal(2, Server.Calls.Count);
        // The goods of the newer one are still on their way.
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
        BillingProvider.DestroyInstance();
        AtEnd(BillingProvider.DestroyInstance);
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
