namespace Tivane;

/// <summary>The promise in the balloon above a draw button.</summary>
public enum GachaBalloonType
{
    None = 0,

    /// <summary>At least one card of a certain rarity or higher is guaranteed.</summary>
    FixRarity = 1,
}
