namespace Tivane;

/// <summary>Exchanges medals for goods.</summary>
public sealed class MedalShopGoodsBuyStruct : BaseStruct
{
    public string MedalShopGoodsId = "";
    public int Quantity;

    public override string Key => MedalShopGoodsId;
}
