using System.Numerics;

namespace Tivane.Engine;

/// <summary>A corner of a free shape.</summary>
/// <param name="Place">Seen from the object's pivot.</param>
/// <param name="Uv">In the sprite: (0, 0) is its lower left corner, (1, 1) its upper right one.</param>
/// <param name="Color">Multiplies the picture here and runs over into that of the next corners.</param>
public readonly record struct MeshCorner(Vector3 Place, Vector2 Uv, Color Color)
{
    public MeshCorner(Vector3 place, Vector2 uv) : this(place, uv, Color.White) { }
}
