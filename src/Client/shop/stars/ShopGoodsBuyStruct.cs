namespace Tivane;

/// <summary>Request to buy goods with stars, and its reply, which lists what the player has received.</summary>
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
