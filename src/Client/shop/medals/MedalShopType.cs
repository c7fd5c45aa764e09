namespace Tivane;

public enum MedalShopType
{
    LiveSupport = 1,

    /// <summary>A shop that is open only during an event. All other shops are always open.</summary>
    Event = 2,
    DailyCard = 3,
}
