using System.Numerics;

namespace Tivane.Engine;

/// <summary>Looks along its object's z axis and draws what lies on its layers. A camera of higher depth draws over the others.</summary>
public sealed class Camera : Component
{
    /// <summary>Which layers it draws, by name; empty for all.</summary>
    [FromScene] public string Layers { get; set { field = value; Mask = value.Length == 0 ? -1 : Engine.Layers.Mask(value); } } = "";

    [FromScene] public float Depth { get; set => Redraw(ref field, value); }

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

    /// <summary>What it draws into instead of the screen. Touches don't go through such a camera.</summary>
    [FromScene] public RenderTexture? Target { get; set => Redraw(ref field, value); }

    /// <summary>Also takes what lies on its layers out of canvases, whose own cameras then leave it out: several pictures can fade as one.</summary>
    [FromScene] public bool TakesFromCanvases { get; set => Redraw(ref field, value); }

    public int Mask { get; set => Redraw(ref field, value); } = -1;

    /// <summary>From the scene's space to the clip space of the graphics card.</summary>
    public Matrix4x4 ToClip
    {
        get
        {
            var area = Area;
            var (aspect, halfHeight) = (area.X / area.Y, HalfHeight);
            var projection = Orthographic
                ? Matrix4x4.CreateOrthographicOffCenterLeftHanded(-halfHeight * aspect, halfHeight * aspect, -halfHeight, halfHeight, -Far, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, Near, Far);
            Matrix4x4.Invert(Transform.World, out var view);
            return view * projection;
        }
    }

    /// <summary>The size of its picture: in units of the reference screen, or in pixels of its target.</summary>
    internal Vector2 Area => (Target is { } target ? new Vector2(target.Width, target.Height) : Game.Screen.Size) * Viewport.Size;

    /// <summary>Half the height that it sees of a canvas.</summary>
    internal float HalfHeight => Orthographic && OrthographicSize > 0 ? OrthographicSize : Area.Y / 2;

    /// <summary>How far before it a canvas fills its view.</summary>
    internal float CanvasDistance => Orthographic ? 0 : HalfHeight / MathF.Tan(FieldOfView * MathF.PI / 360);

    /// <summary>The ray behind a point of the screen: where it begins, and its direction.</summary>
    public (Vector3 From, Vector3 Direction) RayThrough(Vector2 screenPoint)
    {
        var inView = ToView(screenPoint);
        Matrix4x4.Invert(ToClip, out var fromClip);
        var near = Unproject(new(inView, 0, 1), fromClip);
        return (near, Vector3.Normalize(Unproject(new(inView, 1, 1), fromClip) - near));
    }

    /// <summary>
    /// The point behind a point of the screen that lies in an object's plane, seen from that object's pivot; none when the plane is seen from its edge.
    /// </summary>
    public Vector2? OnPlaneOf(Transform plane, Vector2 screenPoint) =>
        Projection.TryReach(plane.World * ToClip, ToView(screenPoint), out var point) ? point : null;

    public Vector2 ToScreen(Vector3 inWorld)
    {
        var clip = Vector4.Transform(new Vector4(inWorld, 1), ToClip);
        return ((new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * Viewport.Size + Viewport.Min) * Game.Screen.Size;
    }

    protected override void OnEnable() => Object.Scene.Touch();

    protected override void OnDisable() => Object.Scene.Touch();

    /// <summary>From -1 to 1 both ways inside its part of the screen.</summary>
    internal Vector2 ToView(Vector2 screenPoint) => (screenPoint / Game.Screen.Size - Viewport.Min) / Viewport.Size * 2 - Vector2.One;

    private static Vector3 Unproject(Vector4 clip, in Matrix4x4 fromClip)
    {
        var point = Vector4.Transform(clip, fromClip);
        return new Vector3(point.X, point.Y, point.Z) / point.W;
    }
}
