namespace Tivane;

/// <summary>Something that can be had for medals.</summary>
public sealed class MedalShopGoodsStruct : BaseStruct
{
    public string MedalShopId = "";
    public string MedalShopGoodsId = "";

    /// <summary>A text id, like the description.</summary>
    public string Name = "";
    public ImageType ImageType;

    /// <summary>An item's id or a card's.</summary>
    public string Image = "";
    public string Description = "";

    /// <summary>Medals for one.</summary>
    public int Price;

    /// <summary>How many the player has bought today, and may buy in a day; 0 for as many as he likes.</summary>
    public int TodayBoughtQuantity, DailyBoughtLimit;

    /// <summary>The same for all days together.</summary>
    public int BoughtQuantity, BoughtLimit;
    public bool IsSelectQuantity;
    public bool IsNew;
    public int DisplayOrder;
    public ShopPresentGoodsList ShopPresentGoodsList = new();

    /// <summary>Seconds since 1970, like the end.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => MedalShopGoodsId;

    public string PicturePath => ImageType == ImageType.Item ? PathHelper.ItemIconPath(Image) : PathHelper.SmallCardIconPath(Image);
}

public sealed class MedalShopGoodsList : BaseList<MedalShopGoodsStruct>;
