using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Buys with money. Whatever the store has taken is reported to the game server, which judges it and gives the goods; only then is the store told
/// that all is well. A payment that comes to a halt on this way stays open, and begins it anew when the store is set up the next time.
/// </summary>
public sealed class BillingService : SingletonComponent<BillingService>, IBillingListener
{
    private OnInitializedDelegate? onInitialized;
    private OnInitializeFailedDelegate? onInitializeFailed;
    private OnPurchasedDelegate? onPurchased;
    private OnPurchaseFailedDelegate? onPurchaseFailed;

    /// <summary>A set-up or a purchase is under way.</summary>
    private bool isProcessing;

    public delegate void OnInitializedDelegate();

    public delegate void OnInitializeFailedDelegate(StoreSetupFailure failureReason);

    public delegate void OnPurchasedDelegate(PaymentFinishStruct result);

    /// <param name="result">None where the store has failed, or the player has thought better of it.</param>
    public delegate void OnPurchaseFailedDelegate(PurchaseFailure failureReason, PaymentFinishStruct? result);

    /// <summary>Sets the store up for some goods, if it doesn't know them yet.</summary>
    public Step Initialize(IEnumerable<PaymentShopGoodsStruct> items, OnInitializedDelegate? onInitialized, OnInitializeFailedDelegate? onInitializeFailed)
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            yield return WaitForProcessing(null, Patience.Store);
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
            yield return WaitForProcessing(() => OnInitializeFailed(StoreSetupFailure.AppNotKnown), Patience.Store);
        }
    }

    /// <summary>One that takes longer than the wait has not failed: its result comes when the store answers.</summary>
    public Step Purchase(string productId, OnPurchasedDelegate? onPurchased, OnPurchaseFailedDelegate? onPurchaseFailed)
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            yield return WaitForProcessing(null, Patience.Store);
            isProcessing = true;
            (this.onPurchased, this.onPurchaseFailed) = (onPurchased, onPurchaseFailed);
            BillingProvider.Instance.InitiatePurchase(productId);
            yield return WaitForProcessing(null, Patience.Store);
        }
    }

    /// <summary>Goes on with every payment whose goods the player has not got yet.</summary>
    public Step ResumePendingPurchases()
    {
        return StartStep(Run());

        IEnumerator Run()
        {
            foreach (var product in BillingProvider.Instance.GetPendingPurchases())
                // The store may have handed it over by itself meanwhile.
                if (product.IsPaymentOpen) yield return CompletePurchase(product);
        }
    }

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
        // After a new start somebody has to log in first.
        if (paymentId.Length > 0 && UserService.Instance.UserId.Length > 0)
            yield return APIService.Instance.Send("shop/paymentFinishStruct", result, reply => result = reply);
        if (result.StatusCode != StatusCode.OK)
        {
            OnPurchaseFailed(PurchaseFailure.Unknown, product, result);
            yield break;
        }
        // The same product may have been paid for once more while this was on its way.
        if (product.TransactionId == paymentId) BillingProvider.Instance.CompletePurchase(product);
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
