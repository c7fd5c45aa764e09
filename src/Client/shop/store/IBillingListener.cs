namespace Tivane;

/// <summary>Hears what <see cref="BillingProvider"/> hears of the store.</summary>
public interface IBillingListener
{
    void OnInitialized(StoreController controller);

    void OnInitializeFailed(StoreSetupFailure failureReason);

    void OnPurchaseProcessing(Product product);

    /// <param name="product">None for one that the store doesn't know.</param>
    void OnPurchaseFailed(Product? product, PurchaseFailure failureReason);
}
