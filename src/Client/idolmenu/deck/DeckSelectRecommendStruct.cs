namespace Tivane;

/// <summary>Request: the server fills the deck with the player's best cards for a song of the given attribute.</summary>
public sealed class DeckSelectRecommendStruct : BaseStruct
{
    public DeckEditRecommendType DeckEditRecommendType;
    public int DeckIndex;
    public AttributeType MusicAttribute;
}
