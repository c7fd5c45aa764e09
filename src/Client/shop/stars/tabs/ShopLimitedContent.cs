namespace Tivane;

/// <summary>The offers. There are none at times.</summary>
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
