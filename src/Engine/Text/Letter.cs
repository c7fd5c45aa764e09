namespace Tivane.Engine;

/// <summary>A character of a text with the format that it gets from tags. Lengths are for a text of size 1.</summary>
internal readonly record struct Letter(char Character, FontFace Face, float Size, int Tint)
{
    public float Width => Character == '\n' ? 0 : Face[Character].Advance * Size;

    /// <summary>Distance from the start of this letter to the start of the next one: its width, letter spacing and kerning.</summary>
    public float Advance { get; init; }
}
