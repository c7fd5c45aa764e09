namespace Tivane.Engine;

/// <summary>Gets the result of the store's set-up, and after it the payments, which can arrive at any time.</summary>
public interface IStoreListener
{
    void OnInitializeFailed(StoreSetupFailure reason);

    /// <summary>
    /// Called when the player has paid for a product, now or in an earlier run. The store reports the payment again at every start, until the game
    /// calls <see cref="StoreController.ConfirmPendingPurchase"/> after the player has received the product.
    /// </summary>
    void ProcessPurchase(Product product);

    /// <param name="product">Null if the game has not requested this product from the store before.</param>
    void OnPurchaseFailed(Product? product, PurchaseFailure reason);

    void OnInitialized(StoreController controller);
}

/// <summary>Connection to a store after <see cref="Initialize"/>, with the store's products.</summary>
public sealed class StoreController : IStoreCallback
{
    private readonly List<Product> products = [];

    /// <summary>Callbacks of the product requests that have no reply yet, in the order of the requests.</summary>
    private readonly Queue<(Action OnFetched, Action<StoreSetupFailure> OnFailed)> pendingRequests = [];

    private readonly IStoreListener listener;
    private readonly IStore store;

    private StoreController(IStoreListener listener, IStore store) => (this.listener, this.store) = (listener, store);

    /// <summary>The products that the game has requested, and those with a payment that is not confirmed.</summary>
    public IReadOnlyList<Product> Products => products;

    /// <summary>Sets up a store. The listener first gets the controller, then each payment that is not confirmed.</summary>
    public static void Initialize(IStoreListener listener, StoreConfiguration configuration)
    {
        configuration.Module.Configure();
        if (configuration.Module.Store is not { } store)
        {
            listener.OnInitializeFailed(StoreSetupFailure.StoreUnavailable);
            return;
        }
        var controller = new StoreController(listener, store);
        store.Initialize(controller);
        controller.FetchAdditionalProducts(configuration.Products, controller.Begin, listener.OnInitializeFailed);
    }

    public void FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> definitions, Action onFetched, Action<StoreSetupFailure> onFailed)
    {
        pendingRequests.Enqueue((() =>
        {
            // IsInDoubt is cleared for all requested products, even those that the store's reply doesn't contain: they can't be bought, so there is
            // no need to request them again.
            foreach (var definition in definitions) Find(definition).IsInDoubt = false;
            onFetched();
        }, onFailed));
        store.RetrieveProducts(definitions);
    }

    /// <param name="productId">The id that the game uses.</param>
    public void InitiatePurchase(string productId)
    {
        var product = products.Find(product => product.Definition.Id == productId);
        if (product is null || product.Metadata == ProductMetadata.None) listener.OnPurchaseFailed(product, PurchaseFailure.ProductUnavailable);
        else store.Purchase(product.Definition, "");
    }

    /// <summary>Closes a payment, after the player has received the product.</summary>
    public void ConfirmPendingPurchase(Product product)
    {
        if (!product.IsPaymentOpen) return;
        var transactionId = product.TransactionId;
        (product.TransactionId, product.Receipt) = ("", "");
        store.FinishTransaction(product.Definition, transactionId);
    }

    void IStoreCallback.OnProductsRetrieved(IReadOnlyCollection<ProductDescription> descriptions)
    {
        foreach (var description in descriptions)
        {
            var product = Find(new(description.StoreSpecificId));
            product.Metadata = description.Metadata;
            if (description.TransactionId.Length > 0) (product.TransactionId, product.Receipt) = (description.TransactionId, description.Receipt);
        }
        if (pendingRequests.TryDequeue(out var request)) request.OnFetched();
    }

    void IStoreCallback.OnSetupFailed(StoreSetupFailure reason)
    {
        if (pendingRequests.TryDequeue(out var request)) request.OnFailed(reason);
    }

    void IStoreCallback.OnPurchaseSucceeded(string storeSpecificId, string receipt, string transactionId)
    {
        var product = Find(new(storeSpecificId));
        (product.TransactionId, product.Receipt) = (transactionId, receipt);
        listener.ProcessPurchase(product);
    }

    void IStoreCallback.OnPurchaseFailed(string storeSpecificId, PurchaseFailure reason, string message)
    {
        if (message.Length > 0) Game.Log.Line($"{storeSpecificId}: {message}");
        var product = Find(new(storeSpecificId));
        product.IsInDoubt |= reason == PurchaseFailure.Unknown;
        listener.OnPurchaseFailed(product, reason);
    }

    private void Begin()
    {
        listener.OnInitialized(this);
        foreach (var product in products.FindAll(static product => product.IsPaymentOpen)) listener.ProcessPurchase(product);
    }

    /// <summary>
    /// Returns the product with the store's id, and adds it if necessary: the store may report a payment for a product that is no longer sold.
    /// </summary>
    private Product Find(ProductDefinition definition)
    {
        var product = products.Find(product => product.Definition.StoreSpecificId == definition.StoreSpecificId);
        if (product is null) products.Add(product = new(definition));
        return product;
    }
}
