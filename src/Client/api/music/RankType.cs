namespace Tivane;

/// <summary>How well a live went.</summary>
public enum RankType
{
    None = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
}
