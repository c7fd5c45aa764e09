namespace Tivane;

/// <summary>A picture on the home screen that leads somewhere.</summary>
public sealed class BannerStruct : BaseStruct
{
    public string Banner = "";
    public int DisplayOrder;
    public BannerType Type;

    /// <summary>Says more about the place, in the way of each type.</summary>
    public int Value;

    public override string Key => Banner;
}

public sealed class BannerList : BaseList<BannerStruct>;

public enum BannerType
{
    Gacha = 1,
    Event = 2,
    Shop = 3,
    MedalShop = 4,
    Mission = 5,
    PanelMission = 6,
    Live = 7,
    Information = 8,
}
