namespace Tivane.Engine;

/// <summary>
/// The part of a character that a quad draws. Where characters stand so close that the outline of one would cover the face of the next, some are
/// drawn in two parts: the back before their neighbours, the face after them.
/// </summary>
public enum GlyphPart : byte
{
    /// <summary>A character's underlay, outline and face together.</summary>
    Whole,

    /// <summary>Only a character's underlay and outline, which lie behind its face.</summary>
    Back,

    Face,
}
