using System.Globalization;

namespace Tivane;

/// <summary>The picture of an item with its quantity.</summary>
public sealed class ShopCountItem : Component
{
    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantityText = null!;
    [FromScene] private SceneObject quantityArea = null!;

    public void SetItem(ShopPresentGoodsStruct item)
    {
        quantityText.SetTextParams(item.Quantity);
        LoadIcon(item.TypeId.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Shows only the picture, because <see cref="ShopPurchasedItem"/> shows the quantities beside it.</summary>
    public void SetItem(ShopGoodsBuyResultStruct item)
    {
        quantityArea.Active = false;
        LoadIcon(item.TypeId);
    }

    private void LoadIcon(string icon) => image.Load(PathHelper.ItemIconPath(icon));
}
