namespace Tivane.Engine;

/// <summary>
/// A shop for money, as phones have one. All that it sells is used up and can be bought again. A payment stays open until the game has confirmed
/// that the player has got what he paid for.
/// </summary>
public interface IStore
{
    /// <summary>Comes before all else.</summary>
    /// <param name="callback">Hears of everything from now on.</param>
    void Initialize(IStoreCallback callback);

    /// <summary>Asks what is known of these products, and whether payments are open.</summary>
    void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products);

    void Purchase(ProductDefinition product, string developerPayload);

    /// <summary>The player has got what he paid for.</summary>
    void FinishTransaction(ProductDefinition product, string transactionId);
}

/// <summary>How a store answers. Each question about products has one answer, in their order.</summary>
public interface IStoreCallback
{
    void OnProductsRetrieved(IReadOnlyCollection<ProductDescription> products);

    void OnSetupFailed(StoreSetupFailure reason);

    void OnPurchaseSucceeded(string storeSpecificId, string receipt, string transactionId);

    void OnPurchaseFailed(string storeSpecificId, PurchaseFailure reason, string message);
}

/// <summary>Why nothing can be bought at all.</summary>
public enum StoreSetupFailure
{
    /// <summary>This device has no store.</summary>
    StoreUnavailable,

    /// <summary>The store doesn't know the game, or doesn't answer.</summary>
    AppNotKnown,
}

/// <summary>Why a purchase has come to nothing.</summary>
public enum PurchaseFailure
{
    StoreUnavailable,
    ProductUnavailable,
    UserCancelled,
    Unknown,
}
