namespace Tivane;

/// <summary>One of the things that goods consist of.</summary>
public sealed class ShopPresentGoodsStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Also the name of its picture.</summary>
    public int TypeId;
    public int Quantity;
}

public sealed class ShopPresentGoodsList : BaseList<ShopPresentGoodsStruct>;
