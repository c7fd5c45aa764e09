using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// One character of a font: where its picture lies in the font's texture, and how it is placed in a line. Font files contain it byte for byte as in
/// memory.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Glyph
{
    public char Character { get; init; }

    /// <summary>
    /// Left edge of the character's picture in the font's texture, in pixels. With <see cref="Top"/>, <see cref="Width"/> and <see cref="Height"/> it
    /// gives the visible shape; the distance field around that is larger.
    /// </summary>
    public ushort Left { get; init; }
    public ushort Top { get; init; }
    public ushort Width { get; init; }
    public ushort Height { get; init; }

    /// <summary>Unused. Without this field, the compiler would leave a gap here, and its random bytes would be written into font files.</summary>
    private ushort Gap { get; init; }

    /// <summary>Offset from the start of the character on the baseline to the upper left corner of its visible shape, for a text of size 1.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Distance from the start of this character to the start of the next one, for a text of size 1 and without kerning.</summary>
    public float Advance { get; init; }

    /// <summary>
    /// Makes the character bolder (or thinner if negative) where its shape comes from another typeface with thinner (or thicker) strokes. Added to
    /// the dilation of the text.
    /// </summary>
    public float Dilation { get; init; }

    public bool IsBlank => Width == 0;
}
