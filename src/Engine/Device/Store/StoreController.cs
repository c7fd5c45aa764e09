namespace Tivane.Engine;

/// <summary>Hears of a store's set-up and of payments, which come after it and at any time.</summary>
public interface IStoreListener
{
    void OnInitializeFailed(StoreSetupFailure reason);

    /// <summary>
    /// The player has paid, now or long ago. The payment stays open until <see cref="StoreController.ConfirmPendingPurchase"/>: until then the
    /// store hands it over at each start of the game.
    /// </summary>
    void ProcessPurchase(Product product);

    /// <param name="product">None for one that the store doesn't know.</param>
    void OnPurchaseFailed(Product? product, PurchaseFailure reason);

    void OnInitialized(StoreController controller);
}

/// <summary>A store that is set up, and what it sells.</summary>
public sealed class StoreController : IStoreCallback
{
    private readonly List<Product> products = [];

    /// <summary>Whoever has asked for products, in their order.</summary>
    private readonly Queue<(Action OnFetched, Action<StoreSetupFailure> OnFailed)> asking = [];

    private readonly IStoreListener listener;
    private readonly IStore store;

    private StoreController(IStoreListener listener, IStore store) => (this.listener, this.store) = (listener, store);

    /// <summary>All that the game has asked for, and all that has been paid and not confirmed.</summary>
    public IReadOnlyList<Product> Products => products;

    /// <summary>Sets a store up. The listener gets the controller first, then every open payment.</summary>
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
        asking.Enqueue((() =>
        {
            // What the store says nothing of can't be bought, but is no reason to ask again.
            foreach (var definition in definitions) Find(definition).IsInDoubt = false;
            onFetched();
        }, onFailed));
        store.RetrieveProducts(definitions);
    }

    /// <param name="productId">The game's own name.</param>
    public void InitiatePurchase(string productId)
    {
        var product = products.Find(product => product.Definition.Id == productId);
        if (product is null || product.Metadata == ProductMetadata.None) listener.OnPurchaseFailed(product, PurchaseFailure.ProductUnavailable);
        else store.Purchase(product.Definition, "");
    }

    /// <summary>The player has got what he paid for.</summary>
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
        if (asking.TryDequeue(out var asked)) asked.OnFetched();
    }

    void IStoreCallback.OnSetupFailed(StoreSetupFailure reason)
    {
        if (asking.TryDequeue(out var asked)) asked.OnFailed(reason);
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

    /// <summary>One that was paid long ago may be sold no more, and is unknown until the store hands it over.</summary>
    private Product Find(ProductDefinition definition)
    {
        var product = products.Find(product => product.Definition.StoreSpecificId == definition.StoreSpecificId);
        if (product is null) products.Add(product = new(definition));
        return product;
    }
}
