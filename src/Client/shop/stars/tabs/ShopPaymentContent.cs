using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the pages whose goods cost money. The player's age limits what they may spend per month, so they are asked for it before their first
/// purchase in each month.
/// </summary>
public abstract class ShopPaymentContent : ShopContentBase
{
    [FromScene] private ShopPurchaser purchaser = null!;

    protected abstract PaymentShopGoodsList Goods { get; }

    public override IEnumerator OnShow() => purchaser.Initialize([.. Goods.ListData]);

    public override void CreateList() => CreateList(Goods, OnPurchase);

    private void OnPurchase(PaymentShopGoodsStruct item)
    {
        if (!ChangedMonthFromLastSave(item)) Purchase(item);
    }

    private void Purchase(PaymentShopGoodsStruct item) =>
        StartStep(purchaser.Purchase(item,
            () => !Goods.ListData.Exists(present => present.Key == item.Key && present.IsSoldOut) && !OverPaymentLimit(item)
                && item.ShopPresentGoodsList.CheckCapacity()));

    /// <summary>
    /// Returns whether the player has to be asked for their age first. If so, asks them, and continues the purchase after the answer.
    /// </summary>
    private bool ChangedMonthFromLastSave(PaymentShopGoodsStruct item)
    {
        var (data, now) = (LocalDataService.Instance.Data!, TimeService.Instance.NowDateTime);
        // SaveChangeMonthTime is when the player last chose an age group. The answer also counts in the same month of another year.
        if (DateTime.TryParse(data.SaveChangeMonthTime, CultureInfo.CurrentCulture, out var saved)
            && saved.Month == now.Month && Shop.PaymentLimitType != PaymentLimitType.NotFix) return false;
        OpenAgeConfirmation(data, now, item);
        return true;
    }

    private void OpenAgeConfirmation(LocalData loadData, DateTime time, PaymentShopGoodsStruct item) =>
        ViewService.Instance.AddView(new ShopAgeConfirmationView.Context
        {
            OnComplete = () =>
            {
                loadData.SaveChangeMonthTime = time.ToString(CultureInfo.CurrentCulture);
                LocalDataService.Instance.SaveData();
                // The server's reply has updated the player's spending limit, which Purchase checks.
                Purchase(item);
            },
        });

    /// <summary>Returns whether the purchase would exceed the player's monthly spending limit. If so, tells the player.</summary>
    private static bool OverPaymentLimit(PaymentShopGoodsStruct item)
    {
        if (Shop.PaymentLimit < 1 || Shop.Payments + item.Price <= Shop.PaymentLimit) return false;
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = "Shop034", BodyTextId = "Shop039", isDisplayBackground = true });
        return true;
    }
}
