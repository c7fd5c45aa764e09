using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Converts between points in an object's plane and points on the screen in clip space, where a camera's view reaches from -1 to 1 in both
/// directions.
/// </summary>
internal static class Projection
{
    /// <summary>
    /// Finds the point in an object's plane that is visible at a point of the view. Returns false if the plane is seen edge-on or the point is behind
    /// the camera.
    /// </summary>
    public static bool TryReach(in Matrix4x4 toClip, Vector2 inView, out Vector2 onPlane)
    {
        // The matrix projects a point (x, y) to inView if x·row1 + y·row2 + row4, divided by its w, equals inView. This gives two linear equations
        // for x and y.
        var (xx, yx, ox) = (toClip.M11 - inView.X * toClip.M14, toClip.M21 - inView.X * toClip.M24, toClip.M41 - inView.X * toClip.M44);
        var (xy, yy, oy) = (toClip.M12 - inView.Y * toClip.M14, toClip.M22 - inView.Y * toClip.M24, toClip.M42 - inView.Y * toClip.M44);
        var determinant = xx * yy - yx * xy;
        onPlane = new Vector2(yx * oy - ox * yy, ox * xy - xx * oy) / determinant;
        return float.IsFinite(onPlane.X + onPlane.Y) && onPlane.X * toClip.M14 + onPlane.Y * toClip.M24 + toClip.M44 > 0;
    }

    /// <summary>Whether a rectangle in an object's plane covers the whole view. This is so if it covers the view's four corners.</summary>
    public static bool FillsView(in Matrix4x4 toClip, Rect place)
    {
        // The rectangle is enlarged a little, because rounding errors would let one that is exactly as large as the screen miss its corners.
        var slack = place.Size * 1e-5f;
        place = Rect.Between(place.Min - slack, place.Max + slack);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)])
        {
            if (!TryReach(toClip, corner, out var point) || !place.Contains(point)) return false;
            var seen = Vector4.Transform(point, toClip);
            // The corner lies in front of the camera's near plane or behind its far plane, where nothing is drawn.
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
