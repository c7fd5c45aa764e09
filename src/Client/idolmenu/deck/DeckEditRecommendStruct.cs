namespace Tivane;

/// <summary>Has the server fill a deck with the player's best cards.</summary>
public sealed class DeckEditRecommendStruct : BaseStruct
{
    public DeckEditRecommendType DeckEditRecommendType;
    public int DeckIndex;
}

/// <summary>What the cards are to be good at.</summary>
public enum DeckEditRecommendType
{
    All = 0,
    Rock = 1,
    Pops = 2,
    Ballade = 3,
    Event = 4,
}
