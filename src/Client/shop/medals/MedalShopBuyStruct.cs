namespace Tivane;

public sealed class MedalShopBuyStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public int Quantity;
}
