namespace Tivane;

/// <summary>Asks how many of the goods the player wants for his medals.</summary>
public sealed class ShopGoldExchangeConfirmView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public MedalShopGoodsStruct? Item;

        /// <summary>Called with the goods as they are after the purchase.</summary>
        public Action<MedalShopGoodsList>? UpdateItemAction;
    }
}
