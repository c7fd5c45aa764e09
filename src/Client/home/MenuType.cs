namespace Tivane;

/// <summary>The places that can carry a badge.</summary>
public enum MenuType
{
    Gacha = 1,
    Scenario = 2,
    Live = 3,
    MedalShop = 4,
    Shop = 5,
    Book = 6,
    SpecialMission = 7,
    Mission = 8,
    PanelMission = 9,
    PresentBox = 10,
    LiveExpUp = 11,
    Offer = 12,
    NotePc = 13,
}
