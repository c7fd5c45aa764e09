using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The page that sells stamina for stars. The player has to confirm each purchase.</summary>
public sealed class ShopStaminaContent : ShopContentBase
{
    /// <summary>How many of the goods are bought at once.</summary>
    [FromScene] private int buyCount = 1;

    public override IEnumerator OnShow()
    {
        yield break;
    }

    public override void CreateList() => CreateList(Shop.StaminaShopGoodsList, OnPurchase);

    private void OnPurchase(ShopGoodsStruct item)
    {
        if (item.ShopPresentGoodsList.CheckCapacity(buyCount))
            ViewService.Instance.AddView(new ShopConfirmationPopupView.Context { ShopGoods = item, OpenShopTab = OpenShopTab, OnDicede = OnDicede });
    }

    private void OnDicede(ShopGoodsBaseStruct item) => APIService.Instance.Send("shop/shopGoodsBuyStruct",
        new ShopGoodsBuyStruct(item.ShopGoodsId, buyCount), static reply =>
        ViewService.Instance.AddView(reply.StatusCode == StatusCode.OK
            ? new ShopPurchasedView.Context { ShopGoods = reply.Results }
            : new CommonConfirmView.YesContext { TitleTextId = "Shop034", BodyTextId = "Shop030", isDisplayBackground = true }));
}
