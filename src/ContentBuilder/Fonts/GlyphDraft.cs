namespace Tivane.ContentBuilder;

/// <summary>Says from which installed font a character of the game's font is taken.</summary>
/// <param name="Drawn">
/// The character whose picture is used. It differs from <paramref name="Character"/> if the ordinary form replaces a full-width letter.
/// </param>
internal sealed record GlyphDraft(char Character, SystemFont Font, char Drawn)
{
    /// <summary>
    /// Whether an ordinary letter replaces a full-width one that the best installed font lacks. It then stands in the middle of a wider space.
    /// </summary>
    private bool IsWidened => Drawn != Character;

    /// <summary>Identifies the picture that has to be drawn. Several weights of the game's font may use the same picture.</summary>
    public (SystemFont Font, char Drawn) Picture => (Font, Drawn);

    public float Advance => IsWidened ? 1 : Font.Advance(Drawn);

    /// <summary>Distance by which a letter in a wider space is moved to the right, so that it is in the middle. At font size 1.</summary>
    public float Shift => IsWidened ? (1 - Font.Advance(Drawn)) / 2 : 0;
}
