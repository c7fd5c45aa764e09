using System.Numerics;

namespace Tivane.Engine;

/// <summary>A rectangle of an object's plane with the part of a texture that it shows.</summary>
/// <param name="Place">Seen from the pivot.</param>
/// <param name="UvFrom">At its lower left corner.</param>
/// <param name="UvTo">At its upper right corner.</param>
public readonly record struct Patch(Rect Place, Vector2 UvFrom, Vector2 UvTo)
{
    /// <summary>The part of it that lies inside an area.</summary>
    public Patch Within(Rect area)
    {
        var place = Place.Intersect(area);
        return new(place, UvAt(place.Min), UvAt(place.Max));
    }

    public Vector2 UvAt(Vector2 point) => UvFrom + (point - Place.Min) / Place.Size * (UvTo - UvFrom);
}
