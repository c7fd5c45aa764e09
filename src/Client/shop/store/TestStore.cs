using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The store on devices that have none. No real money is paid: <see cref="TestStoreDialog"/> asks the player to confirm. The payments are stored on
/// the game server, so that they outlast the program. Requests in progress continue while the client restarts.
/// </summary>
public sealed class TestStore : IStore
{
    /// <summary>Time limit for the store's set-up. The player waits for it when opening the shop.</summary>
    private const int SetupSeconds = 10;

    private const string DeviceKey = "StoreDevice";

    private readonly List<(WebRequest Request, Action<StoreReply?> OnDone)> requests = [];
    private readonly Dictionary<string, ProductMetadata> products = [];

    /// <summary>
    /// Ids of payments whose goods the player has received. The store may not know this yet, so each request contains them until one gets a reply.
    /// </summary>
    private readonly List<string> confirmed = [];
    private IStoreCallback? callback;
    private ProductDefinition? pendingProduct;

    /// <summary>The product that the player is asked to confirm and pay for. Null if no purchase is waiting.</summary>
    public ProductMetadata? ProductToConfirm => pendingProduct is null ? null : products[pendingProduct.StoreSpecificId];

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
        if (pendingProduct is null) pendingProduct = product;
        else callback!.OnPurchaseFailed(product.StoreSpecificId, PurchaseFailure.StoreUnavailable, "Another purchase is waiting for its answer.");
    }

    public void FinishTransaction(ProductDefinition product, string transactionId)
    {
        confirmed.Add(transactionId);
        Ask("confirm", [], static _ => { });
    }

    /// <summary>Called with the player's decision in <see cref="TestStoreDialog"/>.</summary>
    public void Answer(bool buys)
    {
        if (pendingProduct is not { StoreSpecificId: var id }) return;
        pendingProduct = null;
        if (!buys) callback!.OnPurchaseFailed(id, PurchaseFailure.UserCancelled, "");
        else Ask("buy", [id], reply =>
        {
            if (reply is null) callback!.OnPurchaseFailed(id, PurchaseFailure.Unknown, "The store has not answered.");
            else if (reply.Products is [{ TransactionId.Length: > 0 } product]) callback!.OnPurchaseSucceeded(id, product.Receipt, product.TransactionId);
            else callback!.OnPurchaseFailed(id, PurchaseFailure.ProductUnavailable, "");
        });
    }

    /// <summary>Called in each frame. Passes the replies of finished requests to their callbacks.</summary>
    public void Update()
    {
        for (var i = 0; i < requests.Count; i++)
        {
            var (request, onDone) = requests[i];
            if (!request.IsDone) continue;
            requests.RemoveAt(i--);
            onDone(request.ResponseCode == 200 ? request.Decoded as StoreReply : null);
            request.Dispose();
        }
    }

    private void Ask(string endPoint, List<string> productIds, Action<StoreReply?> onDone, int timeout = 0)
    {
        string[] sent = [.. confirmed];
        var text = FieldJson.Write(new StoreRequest { Device = Device, ProductIds = productIds, Confirmed = [.. sent] });
        var request = new WebRequest(HttpMethod.Post, $"{ConfigService.Instance.Environment!.BaseUrl}store/{endPoint}", () => new StringContent(text))
        {
            Timeout = timeout,
            Decode = static bytes => FieldJson.Read<StoreReply>(bytes)!,
        };
        requests.Add((request, reply =>
        {
            if (reply is not null) confirmed.RemoveAll(sent.Contains);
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
