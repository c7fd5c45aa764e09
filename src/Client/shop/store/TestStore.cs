using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The store of machines that have none. No real money changes hands: <see cref="TestStoreDialog"/> asks the player, and the books lie with the
/// game's server, so that payments outlive the game. What is under way goes on while the game starts anew.
/// </summary>
public sealed class TestStore : IStore
{
    /// <summary>Whoever looks at the shop waits no longer for it.</summary>
    private const int SetupSeconds = 10;

    private const string DeviceKey = "StoreDevice";

    private readonly List<(WebRequest Request, Action<StoreReply?> OnDone)> underWay = [];
    private readonly Dictionary<string, ProductMetadata> products = [];

    /// <summary>Payments that are done with, as the store may not have heard yet.</summary>
    private readonly List<string> confirmed = [];
    private IStoreCallback? callback;
    private ProductDefinition? wanted;

    /// <summary>What the player is asked to pay for.</summary>
    public ProductMetadata? Question => wanted is null ? null : products[wanted.StoreSpecificId];

    private static string Device
    {
        get
        {
            if (!Game.Preferences.Has(DeviceKey)) Game.Preferences.Set(DeviceKey, Guid.NewGuid().ToString("N"));
            return Game.Preferences.Get(DeviceKey);
        }
    }

    public void Initialize(IStoreCallback callback) => this.callback = callback;

    public void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products) => Ask("products",
        [.. products.Select(static product => product.StoreSpecificId)], reply =>
    {
        if (reply is null) callback!.OnSetupFailed(StoreSetupFailure.AppNotKnown);
        else callback!.OnProductsRetrieved([.. reply.Products.Select(Describe)]);
    }, SetupSeconds);

    public void Purchase(ProductDefinition product, string developerPayload)
    {
        if (wanted is null) wanted = product;
        else callback!.OnPurchaseFailed(product.StoreSpecificId, PurchaseFailure.StoreUnavailable, "Another purchase is waiting for its answer.");
    }

    public void FinishTransaction(ProductDefinition product, string transactionId)
    {
        confirmed.Add(transactionId);
        Ask("confirm", [], static _ => { });
    }

    /// <summary>What the player wants.</summary>
    public void Answer(bool buys)
    {
        if (wanted is not { StoreSpecificId: var id }) return;
        wanted = null;
        if (!buys) callback!.OnPurchaseFailed(id, PurchaseFailure.UserCancelled, "");
        else Ask("buy", [id], reply =>
        {
            if (reply is null) callback!.OnPurchaseFailed(id, PurchaseFailure.Unknown, "The store has not answered.");
            else if (reply.Products is [{ TransactionId.Length: > 0 } product]) callback!.OnPurchaseSucceeded(id, product.Receipt, product.TransactionId);
            else callback!.OnPurchaseFailed(id, PurchaseFailure.ProductUnavailable, "");
        });
    }

    /// <summary>Called in each frame.</summary>
    public void Update()
    {
        for (var i = 0; i < underWay.Count; i++)
        {
            var (request, onDone) = underWay[i];
            if (!request.IsDone) continue;
            underWay.RemoveAt(i--);
            onDone(request.ResponseCode == 200 ? request.Decoded as StoreReply : null);
            request.Dispose();
        }
    }

    private void Ask(string question, List<string> productIds, Action<StoreReply?> onDone, int timeout = 0)
    {
        string[] told = [.. confirmed];
        var text = FieldJson.Write(new StoreRequest { Device = Device, ProductIds = productIds, Confirmed = [.. told] });
        var request = new WebRequest(HttpMethod.Post, $"{ConfigService.Instance.Environment!.BaseUrl}store/{question}", () => new StringContent(text))
        {
            Timeout = timeout,
            Decode = static bytes => FieldJson.Read<StoreReply>(bytes)!,
        };
        underWay.Add((request, reply =>
        {
            if (reply is not null) confirmed.RemoveAll(told.Contains);
            onDone(reply);
        }));
        request.Send();
    }

    private ProductDescription Describe(StoreProduct product)
    {
        var metadata = new ProductMetadata(product.Price.ToString("#,0", CultureInfo.InvariantCulture), product.Title, product.Description,
            product.CurrencyCode, product.Price);
        products[product.ProductId] = metadata;
        return new(product.ProductId, metadata, product.TransactionId, product.Receipt);
    }
}
