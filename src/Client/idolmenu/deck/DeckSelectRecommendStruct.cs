namespace Tivane;

/// <summary>Has the server fill a deck with the player's best cards for a song.</summary>
public sealed class DeckSelectRecommendStruct : BaseStruct
{
    public DeckEditRecommendType DeckEditRecommendType;
    public int DeckIndex;
    public AttributeType MusicAttribute;
}
