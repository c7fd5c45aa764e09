using System.Globalization;

namespace Tivane;

/// <summary>Goods with their picture, their price and a button.</summary>
public abstract class ShopListItemBase : Component
{
    [FromScene] protected StandardText? itemName, itemDescription;
    [FromScene] private StandardText itemPrice = null!;
    [FromScene] private Image itemImage = null!;
    [FromScene] private StandardButton buyButton = null!;

    /// <summary>Seen when the player can't buy any more of it.</summary>
    [FromScene] private SceneObject soldOut = null!;

    /// <summary>What the price is in: stars, money, or the points of the browser's page.</summary>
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

    /// <summary>Day and weekday, as they are written where the texts come from.</summary>
    protected static void ShowDate(StandardText text, DateTime date)
    {
        var culture = CultureInfo.InvariantCulture;
        try
        {
            culture = CultureInfo.GetCultureInfo(LanguageService.Instance.Text("Shop029"));
        }
        catch (CultureNotFoundException)
        {
            // A machine without its data writes dates in English.
        }
        text.SetTextParams(date.ToString("D", culture), date.ToString("ddd", culture));
    }
}
