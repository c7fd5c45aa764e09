using System.Globalization;

namespace Tivane;

/// <summary>The picture of a thing, with how many there are.</summary>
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

    /// <summary>How many there are is told beside it.</summary>
    public void SetItem(ShopGoodsBuyResultStruct item)
    {
        quantityArea.Active = false;
        LoadIcon(item.TypeId);
    }

    private void LoadIcon(string icon) => image.Load(PathHelper.ItemIconPath(icon));
}
