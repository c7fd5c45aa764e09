namespace Tivane;

public sealed class ShopStaminaListItem : ShopListItemBase
{
    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        // Name, picture and price say it all.
    }
}
