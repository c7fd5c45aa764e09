namespace Tivane;

/// <summary>Receives the events of the device's store from <see cref="BillingProvider"/>.</summary>
public interface IBillingListener
{
    void OnInitialized(StoreController controller);

    void OnInitializeFailed(StoreSetupFailure failureReason);

    void OnPurchaseProcessing(Product product);

    /// <param name="product">Null if the store doesn't know the product.</param>
    void OnPurchaseFailed(Product? product, PurchaseFailure failureReason);
}
