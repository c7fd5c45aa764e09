using System.Numerics;
using SkiaSharp;

namespace Tivane.Art.Catalogue;

/// <summary>A picture of the game's content: where it is found, and how it is drawn in a rectangle from 0,0 to its size.</summary>
public sealed record Picture(string Path, float Width, float Height, Action<SKCanvas> Draw)
{
    public Picture(string path, float width, float height, Action<SKCanvas, SKRect> draw) : this(path, width, height, canvas => draw(canvas, SKRect.Create(width, height))) { }

    /// <summary>Everything that the builder draws.</summary>
    public static IEnumerable<Picture> All => Rooms.All.SelectMany(static room => room());

    /// <summary>The texture that it shares with others, by its path; none for a texture of its own.</summary>
    public string? Atlas { get; init; }

    /// <summary>
    /// Pixels a unit. With two, a picture stays sharp in windows up to 2560 wide, and in the smallest one each pixel on the screen is the plain
    /// mean of four. Large soft pictures do with one.
    /// </summary>
    public float Scale { get; init; } = 2;

    /// <summary>How far shadows and ribbons may reach beyond the rectangle.</summary>
    public float Reach { get; init; }

    /// <summary>Sides that keep their size when it is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The point by which it is placed, from 0,0 at the lower left to 1,1.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
}
