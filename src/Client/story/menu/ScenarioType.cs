namespace Tivane;

/// <summary>The kinds of stories, as numbers in the server's records.</summary>
public enum ScenarioType
{
    Main = 1,
    Side = 2,
    Secret = 3,
    Event = 4,
    Dormitory = 5,
    Offer = 6,
}
