namespace Tivane;

/// <summary>A banner on the home screen: a picture that leads to another screen.</summary>
public sealed class BannerStruct : BaseStruct
{
    /// <summary>Name of the banner's picture.</summary>
    public string Banner = "";
    public int DisplayOrder;
    public BannerType Type;

    /// <summary>
    /// Selects what the target screen shows, such as a gacha's id or the number of a tab. The meaning depends on <see cref="Type"/>.
    /// </summary>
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
