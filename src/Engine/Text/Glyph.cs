using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>One character of a font: its distances to the next, and where its picture lies. Font files hold it as it stands in memory.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Glyph
{
    public char Character { get; init; }

    /// <summary>The rectangle of its ink in the font's texture, in pixels from the upper left. Its field reaches further on all sides.</summary>
    public ushort Left { get; init; }
    public ushort Top { get; init; }
    public ushort Width { get; init; }
    public ushort Height { get; init; }

    /// <summary>Fills the gap before the next member: what happens to lie in memory there would come into the file.</summary>
    private ushort Gap { get; init; }

    /// <summary>From the pen, which stands on the line, to the ink's upper left corner, for a text of size 1.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>How far it moves the pen, for a text of size 1.</summary>
    public float Advance { get; init; }

    /// <summary>What to add to a text's dilation, where the picture is that of another weight.</summary>
    public float Dilation { get; init; }

    public bool IsBlank => Width == 0;
}
