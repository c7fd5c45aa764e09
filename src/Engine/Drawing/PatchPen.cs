using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws patches of one texture in one colour, either whole or cut to a wedge for round gauges.</summary>
internal readonly ref struct PatchPen(Painter painter, Texture? texture, uint color, Material? material)
{
    /// <summary>A rectangle has four corners, and each of the two cuts of a wedge adds at most one.</summary>
    private const int MostCorners = 6;

    public void Draw(in Patch patch, Sides edges = Sides.All)
    {
        if (patch.Place.Width > 0 && patch.Place.Height > 0) painter.Draw(patch, texture, color, material, edges);
    }

    /// <summary>Draws the part of the patch that lies inside an angle.</summary>
    /// <param name="center">The vertex of the angle: the centre of the round gauge.</param>
    /// <param name="start">Direction of the angle's first side, in degrees counter-clockwise from the right.</param>
    /// <param name="sweep">Size of the angle in degrees; negative is clockwise.</param>
    public void DrawWedge(in Patch patch, Vector2 center, float start, float sweep)
    {
        if (sweep < 0) (start, sweep) = (start + sweep, -sweep);
        if (sweep >= 360)
        {
            Draw(patch);
            return;
        }
        // DrawHalf can draw at most 180 degrees, because it cuts the patch along two straight lines. A larger angle takes two calls.
        if (sweep > 180) DrawHalf(patch, center, start + 180, sweep - 180);
        DrawHalf(patch, center, start, MathF.Min(sweep, 180));
    }

    private void DrawHalf(in Patch patch, Vector2 center, float start, float sweep)
    {
        var place = patch.Place;
        Span<Vector2> whole = [place.Min, new(place.Right, place.Y), place.Max, new(place.X, place.Top)];
        Span<Vector2> half = stackalloc Vector2[MostCorners];
        Span<Vector2> wedge = stackalloc Vector2[MostCorners];
        half = half[..Cut(whole, half, center, Direction(start + 90))];
        wedge = wedge[..Cut(half, wedge, center, Direction(start + sweep - 90))];
        // Divides the polygon into quads that all begin at its first corner. If a corner is missing for the last quad, it is a triangle.
        for (var i = 1; i + 1 < wedge.Length; i += 2)
            painter.Draw(patch, wedge[0], wedge[i], wedge[i + 1], wedge[Math.Min(i + 2, wedge.Length - 1)], texture, color, material);
    }

    /// <summary>
    /// Cuts a polygon along a line and keeps the side to which <paramref name="inwards"/> points. Returns how many corners it has then.
    /// </summary>
    private static int Cut(ReadOnlySpan<Vector2> corners, Span<Vector2> kept, Vector2 onLine, Vector2 inwards)
    {
        var count = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            var (depthFrom, depthTo) = (Vector2.Dot(from - onLine, inwards), Vector2.Dot(to - onLine, inwards));
            if (depthFrom >= 0) kept[count++] = from;
            if (depthFrom >= 0 != depthTo >= 0) kept[count++] = Vector2.Lerp(from, to, depthFrom / (depthFrom - depthTo));
        }
        return count;
    }

    private static Vector2 Direction(float angle)
    {
        var (sine, cosine) = MathF.SinCos(angle * MathF.PI / 180);
        return new(cosine, sine);
    }
}
