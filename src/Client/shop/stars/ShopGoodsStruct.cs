namespace Tivane;

/// <summary>Goods that are paid for with stars.</summary>
public sealed class ShopGoodsStruct : ShopGoodsBaseStruct;

public sealed class ShopGoodsList : BaseList<ShopGoodsStruct>;
