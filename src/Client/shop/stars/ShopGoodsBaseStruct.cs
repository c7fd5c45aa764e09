namespace Tivane;

/// <summary>Something that the shop sells.</summary>
public abstract class ShopGoodsBaseStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public ShopCategory Category;

    /// <summary>Shown as it is, like the description.</summary>
    public string Name = "";

    /// <summary>The name of its picture.</summary>
    public string Image = "";
    public string Description = "";

    /// <summary>In money or, for stamina, in stars.</summary>
    public int Price;

    /// <summary>How many the player has bought, and may buy; 0 for as many as he likes.</summary>
    public int BoughtQuantity, LimitQuantity;
    public int DisplayOrder;
    public ShopPresentGoodsList ShopPresentGoodsList = new();

    /// <summary>Seconds since 1970, like the end.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => ShopGoodsId;

    public bool IsSoldOut => LimitQuantity != 0 && BoughtQuantity >= LimitQuantity;
}
