using System.Numerics;

namespace Tivane.Engine;

/// <summary>A corner of a shape that a <see cref="MeshRenderer"/> draws.</summary>
/// <param name="Place">Position relative to the object's pivot.</param>
/// <param name="Uv">Point of the sprite at this corner: (0, 0) is the sprite's lower left corner, (1, 1) its upper right one.</param>
/// <param name="Color">Multiplies the sprite's colour at this corner; between corners the colours blend into each other.</param>
public readonly record struct MeshCorner(Vector3 Place, Vector2 Uv, Color Color)
{
    public MeshCorner(Vector3 place, Vector2 uv) : this(place, uv, Color.White) { }
}
