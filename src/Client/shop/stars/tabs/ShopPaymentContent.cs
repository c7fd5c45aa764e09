using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A page whose goods cost money. How much a player may spend in a month follows from his age, which he is asked in each month before he buys
/// for the first time.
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
                && item.ShopPresentGoodsList.HasRoom()));

    /// <summary>True when the player is asked first. The purchase goes on when he has answered.</summary>
    private bool ChangedMonthFromLastSave(PaymentShopGoodsStruct item)
    {
        var (data, now) = (LocalDataService.Instance.Data!, TimeService.Instance.NowDateTime);
        if (DateTime.TryParse(data.SaveChangeMonthTime, CultureInfo.CurrentCulture, out var saved) && saved.Month == now.Month
            && Shop.PaymentLimitType != PaymentLimitType.NotFix) return false;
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
                // The answer has brought a new limit.
                Purchase(item);
            },
        });

    /// <summary>True when the player has been told that he may not spend so much.</summary>
    private static bool OverPaymentLimit(PaymentShopGoodsStruct item)
    {
        if (Shop.PaymentLimit < 1 || Shop.Payments + item.Price <= Shop.PaymentLimit) return false;
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = "Shop034", BodyTextId = "Shop039", isDisplayBackground = true });
        return true;
    }
}
