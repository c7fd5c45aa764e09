namespace Tivane.ContentBuilder;

/// <summary>Where a character of the font comes from.</summary>
/// <param name="Drawn">The character whose picture it shows.</param>
internal sealed record GlyphDraft(char Character, SystemFont Font, char Drawn)
{
    /// <summary>A full-width letter that no typeface has is the ordinary one in the middle of more room.</summary>
    private bool IsWidened => Drawn != Character;

    /// <summary>What has to be drawn; several weights may share it.</summary>
    public (SystemFont Font, char Drawn) Picture => (Font, Drawn);

    public float Advance => IsWidened ? 1 : Font.Advance(Drawn);

    /// <summary>How far the picture lies to the right of its usual place, for a text of size 1.</summary>
    public float Shift => IsWidened ? (1 - Font.Advance(Drawn)) / 2 : 0;
}
