namespace Tivane.Engine;

/// <summary>A character of a text with all that tags say about it; lengths are for a text of size 1.</summary>
internal readonly record struct Letter(char Character, FontFace Face, float Size, int Tint)
{
    public float Width => Character == '\n' ? 0 : Face[Character].Advance * Size;

    /// <summary>From its pen to the next letter's: its width, the space between letters and the kerning.</summary>
    public float Advance { get; init; }
}
