namespace Tivane;

/// <summary>The two forms of a card: normal, and enhanced by training.</summary>
public enum CardEnhanceType
{
    None = 0,
    Enhance = 1,
}
