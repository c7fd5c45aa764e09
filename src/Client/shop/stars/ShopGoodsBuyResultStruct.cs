namespace Tivane;

/// <summary>One kind of item that the player has received from a purchase, with the numbers owned before and after.</summary>
public sealed class ShopGoodsBuyResultStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Item id, also used for the path of the item's picture.</summary>
    public string TypeId = "";

    /// <summary>A text id.</summary>
    public string Name = "";
    public int BeforeQuantity, AfterQuantity;
}

public sealed class ShopGoodsBuyResultList : BaseList<ShopGoodsBuyResultStruct>;
