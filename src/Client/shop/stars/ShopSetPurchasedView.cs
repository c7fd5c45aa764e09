namespace Tivane;

/// <summary>Shows all that a purchase has brought.</summary>
public sealed class ShopSetPurchasedView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBuyResultList? ShopGoods;
    }
}
