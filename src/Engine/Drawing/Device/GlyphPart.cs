namespace Tivane.Engine;

/// <summary>
/// What a quad shows of its character. Outlines reach over the neighbours, so a text draws backs before the faces that they touch.
/// </summary>
public enum GlyphPart : byte
{
    /// <summary>Everything at once, for a character without close neighbours.</summary>
    Whole,

    /// <summary>Underlay and outline.</summary>
    Back,

    Face,
}
