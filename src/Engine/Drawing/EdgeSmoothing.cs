using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Some of the four sides of a patch: in most places those at which the picture ends, whose edges must be smoothed. Their bits are in the order of
/// the patch's corners, beginning with the side between the first two.
/// </summary>
[Flags]
internal enum Sides
{
    None = 0,
    Lower = 1,
    Right = 2,
    Upper = 4,
    Left = 8,
    All = 15,
}

/// <summary>
/// Smooths the edges of rotated pictures, which would look jagged: a strip of one pixel along each edge fades out to transparent. Upright pictures
/// need no strips, because their edges follow the rows and columns of pixels.
/// </summary>
internal static class EdgeSmoothing
{
    /// <summary>A picture's edge that deviates by less than this many pixels from horizontal or vertical doesn't look jagged.</summary>
    private const float LeastSlant = 0.5f;

    /// <param name="batch">The batch to which the picture itself was added just before.</param>
    /// <param name="corners">The corners of the picture.</param>
    /// <param name="sides">
    /// The sides at which the picture ends. Where it continues in another patch, a smoothed edge would be visible as a line.
    /// </param>
    public static void Draw(Batch batch, ReadOnlySpan<Vertex> corners, Sides sides, Texture? texture)
    {
        Span<Vector2> places = stackalloc Vector2[4];
        Span<Vector2> outwards = stackalloc Vector2[4];
        for (var i = 0; i < 4; i++)
        {
            // In perspective, a corner may lie behind the camera and has no position on the screen.
            if (corners[i].Position is not { W: > 0 } at) return;
            places[i] = new Vector2(at.X, at.Y) / at.W * batch.ViewSize / 2;
        }
        var isAskew = false;
        // 1 if the corners are in counter-clockwise order on the screen, -1 for a mirrored picture.
        var turn = MathF.Sign(Cross(places[2] - places[0], places[3] - places[1]));
        for (var i = 0; i < 4; i++)
        {
            var edge = places[(i + 1) % 4] - places[i];
            if (edge.LengthSquared() < 1) return;
            isAskew |= MathF.Min(MathF.Abs(edge.X), MathF.Abs(edge.Y)) > LeastSlant;
            outwards[i] = Vector2.Normalize(new(edge.Y, -edge.X)) * turn;
        }
        if (!isAskew) return;
        for (var i = 0; i < 4; i++)
        {
            if (!Has(sides, i) || IsOutsideView(places[i], outwards[i])) continue;
            var (from, to) = (corners[i], corners[(i + 1) % 4]);
            var (before, after) = ((i + 3) % 4, (i + 1) % 4);
            var quad = batch.Quads(texture, 1);
            (quad[0], quad[1]) = (from, to);
            quad[2] = Faded(to, Has(sides, after) ? Corner(outwards[i], outwards[after]) : outwards[i]);
            quad[3] = Faded(from, Has(sides, before) ? Corner(outwards[i], outwards[before]) : outwards[i]);
        }

        // Whether the whole view lies on the inner side of this edge, so that a smoothing strip outside of it would be invisible.
        bool IsOutsideView(Vector2 place, Vector2 outwards) => Vector2.Dot(place, outwards) >= Vector2.Dot(batch.ViewSize / 2, Vector2.Abs(outwards));

        Vertex Faded(Vertex corner, Vector2 by)
        {
            by *= new Vector2(2 * corner.Position.W) / batch.ViewSize;
            return corner with { Position = corner.Position + new Vector4(by, 0, 0), Color = 0 };
        }
    }

    private static bool Has(Sides sides, int side) => ((int)sides & 1 << side) != 0;

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>
    /// Returns the offset from a picture's corner to the point that is one pixel away from both edges that meet there. Gets the outward directions of
    /// these edges. At a very sharp corner, where that point would be far away, a nearer one is returned.
    /// </summary>
    private static Vector2 Corner(Vector2 a, Vector2 b) => (a + b) / MathF.Max(0.5f, 1 + Vector2.Dot(a, b));
}
