using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The game's only connection to the device's store. Passes the store's events to <see cref="BillingService"/>. The store is set up once and stays so
/// until the game ends, even if the client restarts.
/// </summary>
public sealed class BillingProvider : Singleton<BillingProvider>, IStoreListener
{
    private IBillingListener? listener;
    private StoreController? controller;

    public bool IsInitialized => controller is not null;

    public void Initialize(StoreConfiguration builder)
    {
        controller = null;
        StoreController.Initialize(this, builder);
    }

    /// <summary>
    /// Requests data about products that were not requested before, and about those whose last purchase ended without a reply from the store.
    /// </summary>
    public void UpdateProducts(IReadOnlyCollection<ProductDefinition> newProducts)
    {
        var present = controller!;
        var unknown = newProducts.Where(definition => present.Products.All(product => product.Definition.StoreSpecificId != definition.StoreSpecificId))
            .Concat(present.Products.Where(static product => product.IsInDoubt).Select(static product => product.Definition)).ToArray();
        if (unknown.Length == 0) OnInitialized(present);
        else present.FetchAdditionalProducts(unknown, () => OnInitialized(present), OnInitializeFailed);
    }

    public void RegisterListener(IBillingListener listener) => this.listener = listener;

    public void UnregisterListener() => listener = null;

    /// <summary>Returns the products with a payment that isn't completed yet. The player may not have received them.</summary>
    public Product[] GetPendingPurchases() => controller is null ? [] : [.. controller.Products.Where(static product => product.IsPaymentOpen)];

    public void InitiatePurchase(string productId)
    {
        if (controller is null) OnPurchaseFailed(null, PurchaseFailure.StoreUnavailable);
        else controller.InitiatePurchase(productId);
    }

    public void CompletePurchase(Product product) => controller?.ConfirmPendingPurchase(product);

    public void OnInitializeFailed(StoreSetupFailure failureReason) => listener?.OnInitializeFailed(failureReason);

    public void ProcessPurchase(Product product) => listener?.OnPurchaseProcessing(product);

    public void OnPurchaseFailed(Product? product, PurchaseFailure failureReason) => listener?.OnPurchaseFailed(product, failureReason);

    public void OnInitialized(StoreController controller)
    {
        this.controller = controller;
        listener?.OnInitialized(controller);
    }
}
