namespace Tivane;

public enum MedalShopType
{
    LiveSupport = 1,

    /// <summary>The only one that closes again.</summary>
    Event = 2,
    DailyCard = 3,
}
