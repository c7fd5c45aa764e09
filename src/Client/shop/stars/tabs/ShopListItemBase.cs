namespace Tivane;

/// <summary>Base of the rows in the shop: goods with their picture, price and a button to buy them.</summary>
public abstract class ShopListItemBase : Component
{
    [FromScene] protected StandardText? itemName, itemDescription;
    [FromScene] private StandardText itemPrice = null!;
    [FromScene] private Image itemImage = null!;
    [FromScene] private StandardButton buyButton = null!;

    /// <summary>Shown when the player can't buy any more of the goods.</summary>
    [FromScene] private SceneObject soldOut = null!;

    /// <summary>The symbol beside the price. Only one is shown: that for stars, money, or the points of the browser version.</summary>
    [FromScene] private SceneObject? currencyImage, currencySymbol, pointText;

    public void SetItem(ShopGoodsBaseStruct item, Action onPurchase)
    {
        buyButton.OnClick.Add(onPurchase);
        soldOut.Active = item.IsSoldOut;
        buyButton.Interactable = !item.IsSoldOut;
        itemPrice.SetTextParams(item.Price);
        itemImage.Load(PicturePathOf(item));
        itemName?.SetTextParams(item.Name);
        itemDescription?.SetTextParams(item.Description);
        var isBrowser = PlatformHelper.PlatformType == PlatformType.WebGl;
        var isPaidWithMoney = item is PaymentShopGoodsStruct;
        currencyImage?.Active = !isPaidWithMoney;
        currencySymbol?.Active = isPaidWithMoney && !isBrowser;
        pointText?.Active = isPaidWithMoney && isBrowser;
        OnItemSet(item);
    }

    protected abstract void OnItemSet(ShopGoodsBaseStruct item);

    protected virtual string PicturePathOf(ShopGoodsBaseStruct item) => PathHelper.ItemIconPath(item.Image);

    protected static void ShowDate(StandardText text, DateTime date) => text.SetTextParams(TimeHelper.GetLongDateString(date), TimeHelper.GetShortWeekday(date));
}
