namespace Tivane;

/// <summary>
/// Request from the idol menu: the server fills the deck with the player's best cards. The request from the song selection is
/// <see cref="DeckSelectRecommendStruct"/>.
/// </summary>
public sealed class DeckEditRecommendStruct : BaseStruct
{
    public DeckEditRecommendType DeckEditRecommendType;
    public int DeckIndex;
}

/// <summary>Criterion by which the server chooses the best cards for a deck.</summary>
public enum DeckEditRecommendType
{
    All = 0,
    Rock = 1,
    Pops = 2,
    Ballade = 3,
    Event = 4,
}
