using System.Numerics;
using SkiaSharp;

namespace Tivane.Art.Catalogue;

/// <summary>A picture of the game's content: its path, its size in units, and how it is drawn, in a rectangle from 0,0 to its size.</summary>
public sealed record Picture(string Path, float Width, float Height, Action<SKCanvas> Draw)
{
    public Picture(string path, float width, float height, Action<SKCanvas, SKRect> draw) : this(path, width, height, canvas => draw(canvas, SKRect.Create(width, height))) { }

    /// <summary>All pictures that the content builder draws.</summary>
    public static IEnumerable<Picture> All => Rooms.All.SelectMany(static room => room());

    /// <summary>Path of the texture that this picture shares with others. Null for a texture of its own.</summary>
    public string? Atlas { get; init; }

    /// <summary>
    /// Pixels per unit. With 2, a picture is sharp in windows up to 2560 wide, and in a window of the usual width (1280) each pixel of the screen is
    /// the exact mean of four pixels. For large soft pictures, 1 is enough.
    /// </summary>
    public float Scale { get; init; } = 2;

    /// <summary>How far shadows and ribbons may extend beyond the picture's rectangle, in units.</summary>
    public float Reach { get; init; }

    /// <summary>Widths of the edges that keep their size when the picture is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The point of the picture that lies at its position on the screen, from 0,0 (lower left) to 1,1 (upper right).</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
}
