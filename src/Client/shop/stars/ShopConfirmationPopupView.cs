namespace Tivane;

/// <summary>Asks before stars are spent, and says how many will be left.</summary>
public sealed class ShopConfirmationPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBaseStruct? ShopGoods;

        /// <summary>Called with a tab's number when the player would rather buy stars.</summary>
        public Action<int>? OpenShopTab;
        public Action<ShopGoodsBaseStruct>? OnDicede;
    }
}
