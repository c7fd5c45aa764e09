namespace Tivane;

/// <summary>Shows the one thing that a purchase has brought.</summary>
public sealed class ShopPurchasedView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBuyResultList? ShopGoods;

        /// <summary>Called when the pop-up begins to close.</summary>
        public Action? OnComplete;
    }
}
