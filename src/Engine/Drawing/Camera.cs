using System.Numerics;

namespace Tivane.Engine;

/// <summary>Looks along its object's z axis and draws what lies on its layers. A camera of higher depth draws over the others.</summary>
public sealed class Camera : Component
{
    /// <summary>Which layers it draws, by name; empty for all.</summary>
    [FromScene] public string Layers { get; set { field = value; Mask = value.Length == 0 ? -1 : Engine.Layers.Mask(value); } } = "";

    [FromScene] public float Depth { get; set; }

    [FromScene] public bool Orthographic { get; set; } = true;

    /// <summary>Half the visible height in units; 0 fits the reference screen.</summary>
    [FromScene] public float OrthographicSize { get; set; }

    /// <summary>The visible angle from bottom to top, in degrees, for a perspective camera.</summary>
    [FromScene] public float FieldOfView { get; set; } = 60;

    [FromScene] public float Near { get; set; } = 0.3f;

    [FromScene] public float Far { get; set; } = 5000;

    /// <summary>The share of the screen that it fills.</summary>
    [FromScene] public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Fills its part of the screen before drawing; none leaves what is there.</summary>
    [FromScene] public Color? Background { get; set; }

    public int Mask { get; set; } = -1;

    /// <summary>From the scene's space to the clip space of the graphics card.</summary>
    public Matrix4x4 ToClip
    {
        get
        {
            var size = Game.Screen.Size * Viewport.Size;
            var halfHeight = OrthographicSize > 0 ? OrthographicSize : size.Y / 2;
            var aspect = size.X / size.Y;
            var projection = Orthographic
                ? Matrix4x4.CreateOrthographicOffCenterLeftHanded(-halfHeight * aspect, halfHeight * aspect, -halfHeight, halfHeight, -Far, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, Near, Far);
            Matrix4x4.Invert(Transform.World, out var view);
            return view * projection;
        }
    }

    /// <summary>The ray behind a point of the screen: where it begins, and its direction.</summary>
    public (Vector3 From, Vector3 Direction) RayThrough(Vector2 screenPoint)
    {
        var share = (screenPoint / Game.Screen.Size - Viewport.Min) / Viewport.Size * 2 - Vector2.One;
        Matrix4x4.Invert(ToClip, out var fromClip);
        var near = Unproject(new(share, 0, 1), fromClip);
        return (near, Vector3.Normalize(Unproject(new(share, 1, 1), fromClip) - near));
    }

    /// <summary>The point behind a point of the screen that lies in an object's plane, seen from that object's pivot; none when the plane is seen from its edge.</summary>
    public Vector2? OnPlaneOf(Transform plane, Vector2 screenPoint)
    {
        var (from, direction) = RayThrough(screenPoint);
        if (!Matrix4x4.Invert(plane.World, out var toLocal)) return null;
        var origin = Vector3.Transform(from, toLocal);
        var way = Vector3.TransformNormal(direction, toLocal);
        if (MathF.Abs(way.Z) < 1e-6f) return null;
        var hit = origin - way * (origin.Z / way.Z);
        return new(hit.X, hit.Y);
    }

    public Vector2 ToScreen(Vector3 inWorld)
    {
        var clip = Vector4.Transform(new Vector4(inWorld, 1), ToClip);
        return ((new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * Viewport.Size + Viewport.Min) * Game.Screen.Size;
    }

    private static Vector3 Unproject(Vector4 clip, in Matrix4x4 fromClip)
    {
        var point = Vector4.Transform(clip, fromClip);
        return new Vector3(point.X, point.Y, point.Z) / point.W;
    }
}
