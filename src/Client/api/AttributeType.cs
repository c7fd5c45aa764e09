namespace Tivane;

/// <summary>The musical styles. Each song has one of them, and each card has a separate value for every style.</summary>
public enum AttributeType
{
    None = 0,
    Rock = 1,
    Pops = 2,
    Ballade = 3,
}
