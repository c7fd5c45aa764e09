using System.Numerics;
using SkiaSharp;

namespace Tivane.ContentBuilder;

/// <summary>
/// Calculates the distance of each pixel from the outline of a letter. It is measured to the vector outline, not to a rendered picture, whose pixel
/// steps would become visible when text is enlarged.
/// </summary>
public sealed class DistanceField
{
    /// <summary>Length in pixels of the straight lines that replace a curve. Shorter ones make no visible difference.</summary>
    private const float PieceLength = 1.5f;

    private readonly int width;
    private readonly int height;
    private readonly float reach;

    /// <summary>For each pixel, the square of its distance from the outline.</summary>
    private readonly float[] squares;

    /// <summary>For each pixel, the difference between its winding number and that of the pixel to its left.</summary>
    private readonly int[] windings;

    private DistanceField(int width, int height, float reach)
    {
        (this.width, this.height, this.reach) = (width, height, reach);
        squares = new float[width * height];
        windings = new int[width * height];
        Array.Fill(squares, reach * reach);
    }

    /// <param name="outline">The letter's outline in pixels, measured from the upper left corner of the distance field.</param>
    /// <param name="reach">The distance, in pixels, at which a value is 255 inside the shape and 0 outside.</param>
    public static byte[] Of(SKPath outline, int width, int height, float reach)
    {
        var field = new DistanceField(width, height, reach);
        field.Add(outline);
        return field.Read();
    }

    private void Add(SKPath outline)
    {
        using var parts = outline.CreateRawIterator();
        var points = new SKPoint[4];
        var (start, pen) = (Vector2.Zero, Vector2.Zero);
        while (parts.Next(points) is var verb and not SKPathVerb.Done)
            switch (verb)
            {
                case SKPathVerb.Move: start = pen = points[0]; break;
                case SKPathVerb.Close: AddPiece(pen, start); break;
                case SKPathVerb.Line: AddPiece(pen, pen = points[1]); break;
                // Converts a quadratic curve to a cubic one. Its two control points lie two thirds of the way to the control point of the quadratic
                // curve.
                case SKPathVerb.Quad: AddCurve(pen, Vector2.Lerp(pen, points[1], 2 / 3f), Vector2.Lerp(points[2], points[1], 2 / 3f), pen = points[2]); break;
                case SKPathVerb.Cubic: AddCurve(pen, points[1], points[2], pen = points[3]); break;
                default: throw new NotSupportedException($"The outline of a letter contains a segment of the kind {verb}, which fonts don't have.");
            }
    }

    private void AddCurve(Vector2 from, Vector2 leaving, Vector2 arriving, Vector2 to)
    {
        var length = Vector2.Distance(from, leaving) + Vector2.Distance(leaving, arriving) + Vector2.Distance(arriving, to);
        var count = (int)(length / PieceLength) + 1;
        var last = from;
        for (var i = 1; i <= count; i++)
        {
            var share = (float)i / count;
            var rest = 1 - share;
            var next = rest * rest * rest * from + 3 * rest * rest * share * leaving + 3 * rest * share * share * arriving + share * share * share * to;
            AddPiece(last, next);
            last = next;
        }
    }

    private void AddPiece(Vector2 from, Vector2 to)
    {
        if (from == to) return;
        Approach(from, to);
        Wind(from, to);
    }

    /// <summary>Lowers the stored distance of each pixel that is nearer to this line than to all earlier ones.</summary>
    private void Approach(Vector2 from, Vector2 to)
    {
        var way = to - from;
        var perLength = way / way.LengthSquared();
        var (low, high) = (Vector2.Min(from, to) - new Vector2(reach), Vector2.Max(from, to) + new Vector2(reach));
        var (left, right) = (Math.Max(0, (int)low.X), Math.Min(width, (int)high.X + 1));
        for (var y = Math.Max(0, (int)low.Y); y < Math.Min(height, (int)high.Y + 1); y++)
            for (var x = left; x < right; x++)
            {
                var pixel = new Vector2(x + 0.5f, y + 0.5f) - from;
                var distance = (pixel - way * Math.Clamp(Vector2.Dot(pixel, perLength), 0, 1)).LengthSquared();
                ref var square = ref squares[y * width + x];
                if (distance < square) square = distance;
            }
    }

    /// <summary>
    /// Adds the line to the winding numbers, by which pixels inside the letter are recognised. All pixels to the right of a line get 1 more if it
    /// runs downwards, and 1 less if it runs upwards.
    /// </summary>
    private void Wind(Vector2 from, Vector2 to)
    {
        var (upper, lower) = from.Y < to.Y ? (from, to) : (to, from);
        for (var y = Math.Max(0, (int)MathF.Ceiling(upper.Y - 0.5f)); y < height && y + 0.5f < lower.Y; y++)
        {
            var crossing = upper.X + (lower.X - upper.X) * (y + 0.5f - upper.Y) / (lower.Y - upper.Y);
            var x = Math.Max(0, (int)MathF.Ceiling(crossing - 0.5f));
            if (x < width) windings[y * width + x] += from.Y < to.Y ? 1 : -1;
        }
    }

    private byte[] Read()
    {
        var values = new byte[width * height];
        for (var y = 0; y < height; y++)
        {
            var winding = 0;
            for (var i = y * width; i < (y + 1) * width; i++)
            {
                winding += windings[i];
                var distance = MathF.Sqrt(squares[i]) / reach;
                values[i] = (byte)MathF.Round(127.5f + 127.5f * (winding == 0 ? -distance : distance));
            }
        }
        return values;
    }
}
