namespace Tivane;

/// <summary>The picture and price of goods on a shelf. A tap on it opens the purchase.</summary>
public sealed class ShopGoldExchangeItem : Component
{
    [FromScene] private StandardButton itemButton = null!;
    [FromScene] private Image itemImage = null!;
    [FromScene] private SceneObject newIcon = null!;
    [FromScene] private StandardText price = null!;

    internal void Initialize(MedalShopGoodsStruct item, Action<MedalShopGoodsStruct> buyAction)
    {
        itemImage.Load(item.PicturePath);
        newIcon.Active = item.IsNew;
        price.SetTextParams(item.Price);
        itemButton.OnClick.Add(() =>
        {
            buyAction(item);
            newIcon.Active = false;
        });
    }
}
