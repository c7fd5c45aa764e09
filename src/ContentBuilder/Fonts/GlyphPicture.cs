using System.Numerics;
using SkiaSharp;

namespace Tivane.ContentBuilder;

/// <summary>A character's distance field.</summary>
/// <param name="Offset">From the pen to the field's upper left corner, in pixels; y grows upwards.</param>
public sealed record GlyphPicture(int Width, int Height, Vector2 Offset, byte[] Field)
{
    public static readonly GlyphPicture Blank = new(0, 0, default, []);

    /// <param name="size">Pixels that a text of size 1 takes.</param>
    /// <param name="reach">How far the field reaches around the character's edge, in pixels.</param>
    public static GlyphPicture Of(SKPath outline, float size, int reach)
    {
        // Strokes may lie over each other; only the edge of all of them together counts.
        using var shape = outline.Simplify() ?? outline;
        if (shape.IsEmpty) return Blank;
        shape.Transform(SKMatrix.CreateScale(size, size));
        var bounds = SKRectI.Ceiling(shape.TightBounds, true);
        // One more pixel than the field reaches: a sample between two pixels needs both.
        bounds.Inflate(reach + 1, reach + 1);
        shape.Transform(SKMatrix.CreateTranslation(-bounds.Left, -bounds.Top));
        return new(bounds.Width, bounds.Height, new(bounds.Left, -bounds.Top), DistanceField.Of(shape, bounds.Width, bounds.Height, reach));
    }
}
