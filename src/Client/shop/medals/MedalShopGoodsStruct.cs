namespace Tivane;

/// <summary>Goods that are sold for medals.</summary>
public sealed class MedalShopGoodsStruct : BaseStruct
{
    public string MedalShopId = "";
    public string MedalShopGoodsId = "";

    /// <summary>A text id, like <see cref="Description"/>.</summary>
    public string Name = "";
    public ImageType ImageType;

    /// <summary>Id of the item or card whose picture is shown, depending on <see cref="ImageType"/>.</summary>
    public string Image = "";
    public string Description = "";

    /// <summary>Price of a single piece, in medals.</summary>
    public int Price;

    /// <summary>How many the player has bought today, and may buy per day. A limit of 0 means no limit.</summary>
    public int TodayBoughtQuantity, DailyBoughtLimit;

    /// <summary>How many the player has bought in total, and may buy in total. A limit of 0 means no limit.</summary>
    public int BoughtQuantity, BoughtLimit;

    /// <summary>Sent by the server, but not used: the player can always choose the quantity.</summary>
    public bool IsSelectQuantity;
    public bool IsNew;
    public int DisplayOrder;

    /// <summary>What the player gets for the <see cref="Price"/> of a single piece.</summary>
    public ShopPresentGoodsList ShopPresentGoodsList = new();

    /// <summary>Unix time in seconds, like <see cref="EndAt"/>.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => MedalShopGoodsId;

    public string PicturePath => ImageType == ImageType.Item ? PathHelper.ItemIconPath(Image) : PathHelper.SmallCardIconPath(Image);
}

public sealed class MedalShopGoodsList : BaseList<MedalShopGoodsStruct>;
