namespace Tivane.Engine;

/// <summary>
/// One line of text that a <see cref="TextField"/> lets the player edit. It begins at the left side of its object and may run on beyond the right one.
/// </summary>
public interface IEditableText : IShowsText
{
    /// <summary>How far the text reaches up to the place before a character, counted in 16-bit units as in strings.</summary>
    float WidthUpTo(int index);

    /// <summary>Whether the font has a picture for a character.</summary>
    bool CanShow(int codePoint);
}
