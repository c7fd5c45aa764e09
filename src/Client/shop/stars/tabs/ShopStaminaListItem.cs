namespace Tivane;

public sealed class ShopStaminaListItem : ShopListItemBase
{
    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        // Nothing to add: the base class already shows name, picture and price.
    }

    /// <summary>Returns the path of the goods' picture. Limited offers have their pictures in a folder of their own.</summary>
    protected override string PicturePathOf(ShopGoodsBaseStruct item) =>
        item.Category == ShopCategory.Limit ? PathHelper.LimitItemIconPath(item.Image) : base.PicturePathOf(item);
}
