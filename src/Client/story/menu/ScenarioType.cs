namespace Tivane;

/// <summary>The kinds of stories. The server's records contain these numbers.</summary>
public enum ScenarioType
{
    Main = 1,
    Side = 2,
    Secret = 3,
    Event = 4,
    Dormitory = 5,
    Offer = 6,
}
