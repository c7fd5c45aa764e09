namespace Tivane.Engine;

/// <summary>
/// The device's store, which sells products of the game for money. All products are consumable, so they can be bought again. A payment stays open
/// until the game confirms by <see cref="FinishTransaction"/> that the player has received the product.
/// </summary>
public interface IStore
{
    /// <summary>Connects to the store. Must be called before all other methods.</summary>
    /// <param name="callback">Gets the results of all later calls.</param>
    void Initialize(IStoreCallback callback);

    /// <summary>Requests the descriptions of products, and their open payments.</summary>
    void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products);

    /// <summary>Starts a payment. The callback of <see cref="Initialize"/> gets the result.</summary>
    /// <param name="developerPayload">Text that the store keeps with the payment. The game passes an empty one.</param>
    void Purchase(ProductDefinition product, string developerPayload);

    /// <summary>Closes a payment, after the player has received the product.</summary>
    void FinishTransaction(ProductDefinition product, string transactionId);
}

/// <summary>Results from the store. Each call of <see cref="IStore.RetrieveProducts"/> gets exactly one reply, in the order of the calls.</summary>
public interface IStoreCallback
{
    void OnProductsRetrieved(IReadOnlyCollection<ProductDescription> products);

    void OnSetupFailed(StoreSetupFailure reason);

    void OnPurchaseSucceeded(string storeSpecificId, string receipt, string transactionId);

    void OnPurchaseFailed(string storeSpecificId, PurchaseFailure reason, string message);
}

/// <summary>Why the store can't be used at all.</summary>
public enum StoreSetupFailure
{
    /// <summary>The device has no store.</summary>
    StoreUnavailable,

    /// <summary>The store doesn't have this game, or doesn't reply.</summary>
    AppNotKnown,
}

/// <summary>Why a purchase failed.</summary>
public enum PurchaseFailure
{
    StoreUnavailable,
    ProductUnavailable,
    UserCancelled,
    Unknown,
}
