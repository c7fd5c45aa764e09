namespace Tivane;

/// <summary>What a song asks for; a card has one parameter for each.</summary>
public enum AttributeType
{
    None = 0,
    Rock = 1,
    Pops = 2,
    Ballade = 3,
}
