namespace Tivane.Engine;

/// <summary>
/// The part of a character that a quad draws. The outline of a character may overlap its neighbours, so such characters are drawn in two parts: first
/// all outlines, then all faces.
/// </summary>
public enum GlyphPart : byte
{
    /// <summary>A character's underlay, outline and face together, if it doesn't overlap its neighbours.</summary>
    Whole,

    /// <summary>Only a character's underlay and outline, which lie behind its face.</summary>
    Back,

    Face,
}
