using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Sets up the store for the shop's pages, buys goods for money, and shows the result to the player. Touches are locked meanwhile.</summary>
public sealed class ShopPurchaser : Component
{
    /// <summary>Sets up the store for the given goods, then completes earlier payments whose goods the player hasn't received yet.</summary>
    public IEnumerator Initialize(PaymentShopGoodsStruct[] items)
    {
        if (items.Length == 0) yield break;
        using var waiting = new Waiting();
        yield return BillingService.Instance.Initialize(items, null, OnInitializeFailed);
        yield return BillingService.Instance.ResumePendingPurchases();
    }

    /// <param name="isAllowed">
    /// Called right before the purchase, because an earlier purchase may have completed meanwhile and used up a limit.
    /// </param>
    public IEnumerator Purchase(PaymentShopGoodsStruct item, Func<bool> isAllowed)
    {
        using var waiting = new Waiting();
        yield return BillingService.Instance.WaitForProcessing(null, Timeouts.Store);
        if (isAllowed()) yield return BillingService.Instance.Purchase(item.ProductId, OnPurchased, OnPurchaseFailed);
    }

    private static void OnShowPopup(string titleTextId, string bodyTextId) =>
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = titleTextId, BodyTextId = bodyTextId, isDisplayBackground = true });

    private void OnInitializeFailed(StoreSetupFailure failureReason)
    {
        // The shop may have been closed meanwhile.
        if (this.Exists()) OnShowPopup("Shop034", "Shop033");
    }

    private void OnPurchased(PaymentFinishStruct result)
    {
        if (!this.Exists() || result.Results.Count == 0) return;
        ViewService.Instance.AddView(result.Results.Count == 1 ? new ShopPurchasedView.Context { ShopGoods = result.Results }
            : new ShopSetPurchasedView.Context { ShopGoods = result.Results });
    }

    private void OnPurchaseFailed(PurchaseFailure failureReason, PaymentFinishStruct? result)
    {
        if (this.Exists()) OnShowPopup("Shop034", failureReason == PurchaseFailure.UserCancelled ? "Shop035" : "Shop030");
    }

    /// <summary>Locks touches and shows the loading indicator until it is disposed.</summary>
    private sealed class Waiting : IDisposable
    {
        private readonly InputService.LockObject input = InputService.Instance.ScopeLock();

        public Waiting() => LoadingService.Instance.IsActiveShortLoading = true;

        public void Dispose()
        {
            input.Dispose();
            if (LoadingService.IsValid) LoadingService.Instance.IsActiveShortLoading = false;
        }
    }
}
