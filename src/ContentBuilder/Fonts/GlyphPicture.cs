using System.Numerics;
using SkiaSharp;

namespace Tivane.ContentBuilder;

/// <summary>The distance field of one character.</summary>
/// <param name="Offset">
/// Position of the field's upper left corner relative to the point on the baseline where the character begins. In pixels; y points up.
/// </param>
public sealed record GlyphPicture(int Width, int Height, Vector2 Offset, byte[] Field)
{
    public static readonly GlyphPicture Blank = new(0, 0, default, []);

    /// <param name="size">Font size of the character in the distance field, in pixels.</param>
    /// <param name="reach">Distance in pixels up to which the field extends beyond the character's edge.</param>
    public static GlyphPicture Of(SKPath outline, float size, int reach)
    {
        // Merges overlapping strokes, because only the edge of the whole character counts.
        using var shape = outline.Simplify() ?? outline;
        if (shape.IsEmpty) return Blank;
        shape.Transform(SKMatrix.CreateScale(size, size));
        var bounds = SKRectI.Ceiling(shape.TightBounds, true);
        // Adds one pixel more than the reach, because the graphics card mixes neighbouring pixels when it draws the character.
        bounds.Inflate(reach + 1, reach + 1);
        shape.Transform(SKMatrix.CreateTranslation(-bounds.Left, -bounds.Top));
        return new(bounds.Width, bounds.Height, new(bounds.Left, -bounds.Top), DistanceField.Of(shape, bounds.Width, bounds.Height, reach));
    }
}
