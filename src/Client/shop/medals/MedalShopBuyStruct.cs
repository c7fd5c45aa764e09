namespace Tivane;

/// <summary>Record for a purchase with medals. No screen uses it: the request is <see cref="MedalShopGoodsBuyStruct"/>.</summary>
public sealed class MedalShopBuyStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public int Quantity;
}
