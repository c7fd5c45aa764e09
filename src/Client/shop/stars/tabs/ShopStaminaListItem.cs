namespace Tivane;

public sealed class ShopStaminaListItem : ShopListItemBase
{
    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        // Nothing to add: the base class already shows name, picture and price.
    }

    protected override string PicturePathOf(ShopGoodsBaseStruct item) =>
        item.Category == ShopCategory.Limit ? PathHelper.LimitItemIconPath(item.Image) : base.PicturePathOf(item);
}
