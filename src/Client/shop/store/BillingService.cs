using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sells goods for money. After the store has taken a payment, the game server checks it and gives the goods to the player. Only then is the payment
/// confirmed to the store. If this is interrupted, the payment stays open and is processed again at the store's next set-up.
/// </summary>
public sealed class BillingService : SingletonComponent<BillingService>, IBillingListener
{
    private OnInitializedDelegate? onInitialized;
    private OnInitializeFailedDelegate? onInitializeFailed;
    private OnPurchasedDelegate? onPurchased;
    private OnPurchaseFailedDelegate? onPurchaseFailed;

    /// <summary>Whether the store is being set up or a purchase is in progress.</summary>
    private bool isProcessing;

    public delegate void OnInitializedDelegate();

    public delegate void OnInitializeFailedDelegate(StoreSetupFailure failureReason);

    public delegate void OnPurchasedDelegate(PaymentFinishStruct result);

    /// <param name="result">The game server's reply. Null if the store has failed or the player has cancelled.</param>
    public delegate void OnPurchaseFailedDelegate(PurchaseFailure failureReason, PaymentFinishStruct? result);

    /// <summary>Sets up the store for the given goods. If the store is already set up, only requests data about goods that are new to it.</summary>
    public Step Initialize(IEnumerable<PaymentShopGoodsStruct> items, OnInitializedDelegate? onInitialized, OnInitializeFailedDelegate? onInitializeFailed)
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            yield return WaitForProcessing(null, Timeouts.Store);
            isProcessing = true;
            (this.onInitialized, this.onInitializeFailed) = (onInitialized, onInitializeFailed);
            PaymentShopGoodsStruct[] goods = [.. items];
            var definitions = Array.ConvertAll(goods, static item => new ProductDefinition(item.ProductId));
            QIRPurchasingModule.Instance.RegisterItems(goods);
            if (BillingProvider.Instance.IsInitialized) BillingProvider.Instance.UpdateProducts(definitions);
            else
            {
                var builder = GetConfigurationBuilder();
                builder.Products.AddRange(definitions);
                BillingProvider.Instance.Initialize(builder);
            }
            yield return WaitForProcessing(() => OnInitializeFailed(StoreSetupFailure.AppNotKnown), Timeouts.Store);
        }
    }

    /// <summary>
    /// Buys a product. The returned step ends after a time limit, but the purchase continues: a later result still reaches the callbacks.
    /// </summary>
    public Step Purchase(string productId, OnPurchasedDelegate? onPurchased, OnPurchaseFailedDelegate? onPurchaseFailed)
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            yield return WaitForProcessing(null, Timeouts.Store);
            isProcessing = true;
            (this.onPurchased, this.onPurchaseFailed) = (onPurchased, onPurchaseFailed);
            BillingProvider.Instance.InitiatePurchase(productId);
            yield return WaitForProcessing(null, Timeouts.Store);
        }
    }

    /// <summary>Processes all open payments, for which the player may not have received the goods yet.</summary>
    public Step ResumePendingPurchases()
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            foreach (var product in BillingProvider.Instance.GetPendingPurchases())
                // The store may have reported this payment as well, while an earlier one was processed. Then it is already completed.
                if (product.IsPaymentOpen) yield return CompletePurchase(product);
        }
    }

    /// <summary>
    /// Waits until the store's set-up or the purchase in progress has ended, but at most for the given number of seconds; 0 means no limit.
    /// </summary>
    public IEnumerator WaitForProcessing(Action? onTimeout, float timeout)
    {
        var begin = Game.Time.RealNow;
        while (isProcessing)
        {
            if (timeout > 0 && Game.Time.RealNow - begin > timeout)
            {
                onTimeout?.Invoke();
                yield break;
            }
            yield return null;
        }
    }

    public void OnInitialized(StoreController controller)
    {
        var callback = onInitialized;
        EndSetup();
        callback?.Invoke();
    }

    public void OnInitializeFailed(StoreSetupFailure failureReason)
    {
        var callback = onInitializeFailed;
        EndSetup();
        LogInitializeFailed(failureReason);
        callback?.Invoke(failureReason);
    }

    public void OnPurchaseProcessing(Product product) => StartStep(CompletePurchase(product));

    public void OnPurchaseFailed(Product? product, PurchaseFailure failureReason) => OnPurchaseFailed(failureReason, product, null);

    protected override IEnumerator OnInitialize()
    {
        BillingProvider.Instance.RegisterListener(this);
        yield break;
    }

    protected override void OnFinalize() => BillingProvider.Instance.UnregisterListener();

    private static StoreConfiguration GetConfigurationBuilder() =>
        new(PlatformHelper.PlatformType == PlatformType.WebGl ? QIRPurchasingModule.Instance : new StandardPurchasingModule());

    private static void Report(params string[] lines)
    {
        if (ErrorService.IsValid) ErrorService.Instance.PushLogReport(string.Concat(lines.Select(static line => line + " \n")));
    }

    private static void LogInitializeFailed(StoreSetupFailure failureReason) => Report("課金決済サービスの初期化に失敗しました", $"FailureReason: {failureReason}");

    private static void LogPurchaseFailed(PurchaseFailure failureReason, Product? product, PaymentFinishStruct? result) => Report("購入に失敗しました",
        $"FailureReason: {failureReason}", $"TransactionId: {product?.TransactionId}", $"ProductId: {product?.Definition.Id}",
        $"StatusCode: {result?.StatusCode}");

    private IEnumerator CompletePurchase(Product product)
    {
        var result = new PaymentFinishStruct(product.TransactionId, product.Receipt, product.Definition.StoreSpecificId);
        var paymentId = result.PaymentId;
        // Without a logged-in player, for example after a restart, the payment isn't reported. It fails here, and stays open for later.
        if (paymentId.Length > 0 && UserService.Instance.UserId.Length > 0)
            yield return APIService.Instance.Send("shop/paymentFinishStruct", result, reply => result = reply);
        if (result.StatusCode != StatusCode.OK)
        {
            OnPurchaseFailed(PurchaseFailure.Unknown, product, result);
            yield break;
        }
        // While the request was in progress, the product may have been bought again. That newer payment must not be confirmed here.
        if (product.TransactionId == paymentId) BillingProvider.Instance.CompletePurchase(product);
        // The callbacks need the payment's id, which the reply may not contain.
        result.PaymentId = paymentId;
        OnPurchased(result, product);
    }

    private void OnPurchased(PaymentFinishStruct result, Product product)
    {
        var callback = onPurchased;
        EndPurchase();
        callback?.Invoke(result);
        KPIService.Instance.SendPayMoneyEvent(product.Metadata.LocalizedPrice, product.Metadata.IsoCurrencyCode, result.PaymentId);
    }

    private void OnPurchaseFailed(PurchaseFailure failureReason, Product? product, PaymentFinishStruct? result)
    {
        var callback = onPurchaseFailed;
        EndPurchase();
        if (failureReason != PurchaseFailure.UserCancelled) LogPurchaseFailed(failureReason, product, result);
        callback?.Invoke(failureReason, result);
        KPIService.Instance.SendEvent(KPIService.EventId.PayFailure);
    }

    private void EndSetup() => (isProcessing, onInitialized, onInitializeFailed) = (false, null, null);

    private void EndPurchase() => (isProcessing, onPurchased, onPurchaseFailed) = (false, null, null);
}
