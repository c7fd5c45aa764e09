namespace Tivane;

/// <summary>The menu entries and objects on the home screen that can have a badge.</summary>
public enum MenuType
{
    Gacha = 1,
    Scenario = 2,
    Live = 3,
    MedalShop = 4,
    Shop = 5,
    Book = 6,

    /// <summary>
    /// This month's missions. <see cref="Mission"/> stands for the weekly and permanent ones, <see cref="PanelMission"/> for the board "First Steps".
    /// </summary>
    SpecialMission = 7,
    Mission = 8,
    PanelMission = 9,
    PresentBox = 10,
    LiveExpUp = 11,
    Offer = 12,
    NotePc = 13,
}
