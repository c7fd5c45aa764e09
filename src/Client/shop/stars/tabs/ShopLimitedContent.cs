namespace Tivane;

/// <summary>The page with the limited offers. At times there are none.</summary>
public sealed class ShopLimitedContent : ShopPaymentContent
{
    [FromScene] private SceneObject noItemText = null!;

    protected override PaymentShopGoodsList Goods => Shop.LimitedTimeShopGoodsList;

    public override void CreateList()
    {
        base.CreateList();
        noItemText.Active = !(itemListContainer.Active = Goods.Count > 0);
    }
}
