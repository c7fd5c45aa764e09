namespace Tivane;

public sealed class ShopStaminaListItem : ShopListItemBase
{
    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        // Name, picture and price say it all.
    }

    protected override string PicturePathOf(ShopGoodsBaseStruct item) =>
        item.Category == ShopCategory.Limit ? PathHelper.LimitItemIconPath(item.Image) : base.PicturePathOf(item);
}
