using System.Numerics;

namespace Tivane.Engine;

/// <summary>A rectangle in an object's plane, and the part of a texture to draw there.</summary>
/// <param name="Place">Relative to the object's pivot.</param>
/// <param name="UvFrom">Texture coordinates at the rectangle's lower left corner.</param>
/// <param name="UvTo">Texture coordinates at the rectangle's upper right corner.</param>
public readonly record struct Patch(Rect Place, Vector2 UvFrom, Vector2 UvTo)
{
    /// <summary>Returns the part of the patch that lies inside an area.</summary>
    public Patch Within(Rect area)
    {
        var place = Place.Intersect(area);
        return new(place, UvAt(place.Min), UvAt(place.Max));
    }

    public Vector2 UvAt(Vector2 point) => UvFrom + (point - Place.Min) / Place.Size * (UvTo - UvFrom);
}
