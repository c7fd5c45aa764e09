namespace Tivane;

/// <summary>What a purchase has changed for the player.</summary>
public sealed class ShopGoodsBuyResultStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Also the name of its picture.</summary>
    public string TypeId = "";

    /// <summary>A text id.</summary>
    public string Name = "";
    public int BeforeQuantity, AfterQuantity;
}

public sealed class ShopGoodsBuyResultList : BaseList<ShopGoodsBuyResultStruct>;
