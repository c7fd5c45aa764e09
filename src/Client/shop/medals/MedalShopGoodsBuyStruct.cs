namespace Tivane;

/// <summary>Request to buy goods for medals.</summary>
public sealed class MedalShopGoodsBuyStruct : BaseStruct
{
    public string MedalShopGoodsId = "";
    public int Quantity;

    public override string Key => MedalShopGoodsId;
}
