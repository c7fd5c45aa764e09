using System.Numerics;

namespace Tivane.Engine;

/// <summary>Between the plane of an object and clip space, where the view of a camera reaches from -1 to 1 both ways.</summary>
internal static class Projection
{
    /// <summary>
    /// Finds the point of an object's plane that is seen at a point of the view; none when the plane is seen from its edge or lies behind the camera.
    /// </summary>
    public static bool TryReach(in Matrix4x4 toClip, Vector2 inView, out Vector2 onPlane)
    {
        // Where x·(first row) + y·(second row) + (fourth row) has the wanted ratios to its w: two equations for x and y.
        var (xx, yx, ox) = (toClip.M11 - inView.X * toClip.M14, toClip.M21 - inView.X * toClip.M24, toClip.M41 - inView.X * toClip.M44);
        var (xy, yy, oy) = (toClip.M12 - inView.Y * toClip.M14, toClip.M22 - inView.Y * toClip.M24, toClip.M42 - inView.Y * toClip.M44);
        var determinant = xx * yy - yx * xy;
        onPlane = new Vector2(yx * oy - ox * yy, ox * xy - xx * oy) / determinant;
        return float.IsFinite(onPlane.X + onPlane.Y) && onPlane.X * toClip.M14 + onPlane.Y * toClip.M24 + toClip.M44 > 0;
    }

    /// <summary>Whether a rectangle of an object's plane is seen in every corner of the view, and so everywhere.</summary>
    public static bool FillsView(in Matrix4x4 toClip, Rect place)
    {
        // What is stretched over the screen misses its edge by rounding.
        var slack = place.Size * 1e-5f;
        place = Rect.Between(place.Min - slack, place.Max + slack);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)])
        {
            if (!TryReach(toClip, corner, out var point) || !place.Contains(point)) return false;
            var seen = Vector4.Transform(point, toClip);
            if (MathF.Abs(seen.Z) > seen.W) return false;
        }
        return true;
    }

    public static Vector2 ToView(in Matrix4x4 toClip, Vector2 onPlane)
    {
        var clip = Vector4.Transform(onPlane, toClip);
        return new Vector2(clip.X, clip.Y) / clip.W;
    }
}
