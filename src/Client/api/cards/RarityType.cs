namespace Tivane;

/// <summary>The rarities of cards. A P at the end marks the enhanced form, such as SRP for an enhanced SR card.</summary>
public enum RarityType
{
    N = 1,
    NP = 2,
    R = 3,
    RP = 4,
    SR = 5,
    SRP = 6,
    SSR = 7,
    SSRP = 8,
    UR = 9,
    URP = 10,
}
