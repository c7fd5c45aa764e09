namespace Tivane;

/// <summary>
/// Unused record for a purchase with medals. It stays because it is one of the game's published records. The request for a purchase is <see
/// cref="MedalShopGoodsBuyStruct"/>.
/// </summary>
public sealed class MedalShopBuyStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public int Quantity;
}
