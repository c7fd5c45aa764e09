namespace Tivane.Engine;

/// <summary>
/// What a quad shows of its character. Outlines reach over the neighbours, so a text draws the backs of all its characters and then their faces.
/// </summary>
public enum GlyphPart : byte
{
    /// <summary>Everything at once, for a character without close neighbours.</summary>
    Whole,

    /// <summary>Underlay and outline.</summary>
    Back,

    Face,
}
