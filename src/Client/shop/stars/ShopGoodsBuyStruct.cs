namespace Tivane;

/// <summary>Buys something with stars. The answer says what has come of it.</summary>
public sealed class ShopGoodsBuyStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public int Quantity;
    public ShopGoodsBuyResultList Results = new();

    public ShopGoodsBuyStruct()
    {
    }

    public ShopGoodsBuyStruct(string shopGoodsId, int quantity) => (ShopGoodsId, Quantity) = (shopGoodsId, quantity);

    public override string Key => ShopGoodsId;
}
