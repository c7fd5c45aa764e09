namespace Tivane.Engine;

/// <summary>What happens if a text is larger than its box.</summary>
public enum TextOverflow : byte
{
    /// <summary>The text extends beyond the box.</summary>
    Overflow,

    /// <summary>The text is cut off at the end of the box, with "…" as its last character.</summary>
    Truncate,

    /// <summary>
    /// The font size is reduced until the text fits. If the text is still too large at the smallest allowed size, it is cut off with "…".
    /// </summary>
    Shrink,
}
