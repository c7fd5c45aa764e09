namespace Tivane;

/// <summary>The rank for the player's result in a song, from C (the lowest) to S.</summary>
public enum RankType
{
    None = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
}
