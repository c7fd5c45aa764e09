namespace Tivane;

/// <summary>Base of all goods in the shop for stars, stamina and offers.</summary>
public abstract class ShopGoodsBaseStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public ShopCategory Category;

    /// <summary>The name as shown to the player, not a text id. The same holds for <see cref="Description"/>.</summary>
    public string Name = "";

    /// <summary>Id of the goods' picture, from which the picture's path is built.</summary>
    public string Image = "";
    public string Description = "";

    /// <summary>In yen, or in stars if the goods are stamina.</summary>
    public int Price;

    /// <summary>How many the player has bought, and may buy in total. A limit of 0 means no limit.</summary>
    public int BoughtQuantity, LimitQuantity;
    public int DisplayOrder;
    public ShopPresentGoodsList ShopPresentGoodsList = new();

    /// <summary>Unix time in seconds, like <see cref="EndAt"/>.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => ShopGoodsId;

    public bool IsSoldOut => LimitQuantity != 0 && BoughtQuantity >= LimitQuantity;
}
