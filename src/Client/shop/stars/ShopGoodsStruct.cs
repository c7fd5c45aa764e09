namespace Tivane;

/// <summary>Goods that are sold for stars.</summary>
public sealed class ShopGoodsStruct : ShopGoodsBaseStruct;

public sealed class ShopGoodsList : BaseList<ShopGoodsStruct>;
