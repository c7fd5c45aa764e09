namespace Tivane.Engine;

/// <summary>
/// A single line of text that the player can edit in a <see cref="TextField"/>. It starts at the left edge of its object and may extend beyond the
/// right one.
/// </summary>
public interface IEditableText : IShowsText
{
    /// <summary>Returns the width of the text before the character at an index. The index counts UTF-16 code units, as in strings.</summary>
    float WidthUpTo(int index);

    /// <summary>Whether the font has a glyph for a character.</summary>
    bool CanShow(int codePoint);
}
