namespace Tivane;

/// <summary>What an offer promises, over its button.</summary>
public enum GachaBalloonType
{
    None = 0,

    /// <summary>A rare card is among them for sure.</summary>
    FixRarity = 1,
}
