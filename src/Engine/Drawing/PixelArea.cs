using System.Numerics;

namespace Tivane.Engine;

/// <summary>A rectangle of the window or of a render target, in pixels from the lower left corner.</summary>
internal readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    /// <summary>Positions that differ by less than this many pixels count as equal.</summary>
    public const float Tolerance = 0.1f;

    public static PixelArea Between(Vector2 min, Vector2 max)
    {
        var (x, y) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
        return new(x, y, (int)MathF.Round(max.X) - x, (int)MathF.Round(max.Y) - y);
    }

    /// <param name="share">The wanted part, as a share of this area: (0, 0, 1, 1) is all of it.</param>
    public PixelArea Part(Rect share)
    {
        var (min, size) = (new Vector2(X, Y), new Vector2(Width, Height));
        return Between(min + share.Min * size, min + share.Max * size);
    }

    /// <summary>Converts a point of clip space, where this area reaches from -1 to 1, to its position in pixels.</summary>
    public Vector2 PixelAt(Vector2 inView) => new(X + (inView.X + 1) / 2 * Width, Y + (inView.Y + 1) / 2 * Height);
}
