namespace Tivane.Engine;

/// <summary>What a text does that is larger than its box.</summary>
public enum TextOverflow : byte
{
    /// <summary>It reaches over the edges.</summary>
    Overflow,

    /// <summary>It ends with … where the box does.</summary>
    Truncate,

    /// <summary>It becomes smaller until it fits, down to its smallest size, and ends with … where that is still too large.</summary>
    Shrink,
}
