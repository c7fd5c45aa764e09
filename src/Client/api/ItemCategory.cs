namespace Tivane;

/// <summary>
/// The categories of items. The server and content files use these names as they are, including the misspelt one, so they can't be changed.
/// </summary>
public enum ItemCategory
{
    Medal = 1,
    Stmina = 2,
    GachaTicket = 3,
    Live = 4,
    Training = 5,
    Gold = 6,
    Event = 7,
    Scenario = 8,
    FriendPoint = 9,
    Stone = 10,
}

/// <summary>
/// What an item does. In a song, ScoreUp raises the score, DropUp brings more rewards, and DecisionConfirm judges every note as perfect for the first
/// seconds. Enhance and PhaseRelease are for training boards. The last four tell free stars (the currency) from those bought on each platform.
/// </summary>
public enum ItemEffectType
{
    None = 0,
    Enhance = 1,
    PhaseRelease = 2,
    ScoreUp = 3,
    DecisionConfirm = 4,
    DropUp = 5,
    FreeStone = 6,
    QirPcStone = 7,
    AndroidStone = 8,
    IosStone = 9,
}
