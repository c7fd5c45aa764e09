using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Draws the objects on its <see cref="Layers"/>, looking along the z axis of its own object. Cameras with a higher <see cref="Depth"/> draw over the
/// others.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Names of the layers that the camera draws, separated by spaces. Empty: all layers.</summary>
    [FromScene] public string Layers { get; set { field = value; Mask = value.Length == 0 ? -1 : Engine.Layers.Mask(value); } } = "";

    [FromScene] public float Depth { get; set => SetAndRedraw(ref field, value); }

    [FromScene] public bool Orthographic { get; set; } = true;

    /// <summary>
    /// Half of the visible height, in units, for an orthographic camera. 0 takes half the height of the viewport in layout units, or in pixels of the
    /// render target.
    /// </summary>
    [FromScene] public float OrthographicSize { get; set; }

    /// <summary>Vertical field of view in degrees, for a perspective camera.</summary>
    [FromScene] public float FieldOfView { get; set; } = 60;

    [FromScene] public float Near { get; set; } = 0.3f;

    [FromScene] public float Far { get; set; } = 5000;

    /// <summary>
    /// Part of the screen (or of the render target) that the camera draws to: (0, 0) is the lower left corner, (1, 1) the upper right one.
    /// </summary>
    [FromScene] public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>
    /// Colour that fills the viewport before the camera draws. Null keeps what earlier cameras have drawn there; a render target is cleared instead.
    /// </summary>
    [FromScene] public Color? Background { get; set; }

    /// <summary>Render texture that the camera draws into instead of the screen. What such a camera shows can't be touched.</summary>
    [FromScene] public RenderTexture? Target { get; set => SetAndRedraw(ref field, value); }

    /// <summary>
    /// Whether the camera also draws those parts of canvases that are on its layers, instead of the canvases' own cameras. If it draws into a
    /// <see cref="Target"/>, several pictures can fade as one.
    /// </summary>
    [FromScene] public bool TakesFromCanvases { get; set => SetAndRedraw(ref field, value); }

    /// <summary>The <see cref="Layers"/> as a bit mask; -1 for all.</summary>
    public int Mask { get; set => SetAndRedraw(ref field, value); } = -1;

    /// <summary>Transforms points of the scene to clip space.</summary>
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

    /// <summary>Size of the camera's picture: in layout units on the screen, in pixels of a render target.</summary>
    internal Vector2 Area => (Target is { } target ? new Vector2(target.Width, target.Height) : Game.Screen.Size) * Viewport.Size;

    /// <summary>Half the height of a canvas that fills the camera's view, in units.</summary>
    internal float HalfHeight => Orthographic && OrthographicSize > 0 ? OrthographicSize : Area.Y / 2;

    /// <summary>Distance from the camera at which a canvas exactly fills the view.</summary>
    internal float CanvasDistance => Orthographic ? 0 : HalfHeight / MathF.Tan(FieldOfView * MathF.PI / 360);

    /// <summary>
    /// Returns the ray through a point of the screen. It starts on the near plane of the camera's projection, which lies behind an orthographic
    /// camera.
    /// </summary>
    public (Vector3 From, Vector3 Direction) RayThrough(Vector2 screenPoint)
    {
        var inView = ToView(screenPoint);
        Matrix4x4.Invert(ToClip, out var fromClip);
        var near = Unproject(new(inView, 0, 1), fromClip);
        return (near, Vector3.Normalize(Unproject(new(inView, 1, 1), fromClip) - near));
    }

    /// <summary>
    /// Returns the point in an object's plane that is visible at a point of the screen, relative to the object's pivot. Null if the camera sees the
    /// plane edge-on or the point is behind the camera.
    /// </summary>
    public Vector2? OnPlaneOf(Transform plane, Vector2 screenPoint) =>
        Projection.TryReach(plane.World * ToClip, ToView(screenPoint), out var point) ? point : null;

    public Vector2 ToScreen(Vector3 inWorld)
    {
        var clip = Vector4.Transform(new Vector4(inWorld, 1), ToClip);
        return ((new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * Viewport.Size + Viewport.Min) * Game.Screen.Size;
    }

    // The list of what each camera draws is cached, and has to be computed again.
    protected override void OnEnable() => Object.Scene.MarkChanged();

    protected override void OnDisable() => Object.Scene.MarkChanged();

    /// <summary>Converts a point of the screen to coordinates in the camera's viewport, which go from -1 to 1 in both directions.</summary>
    internal Vector2 ToView(Vector2 screenPoint) => (screenPoint / Game.Screen.Size - Viewport.Min) / Viewport.Size * 2 - Vector2.One;

    private static Vector3 Unproject(Vector4 clip, in Matrix4x4 fromClip)
    {
        var point = Vector4.Transform(clip, fromClip);
        return new Vector3(point.X, point.Y, point.Z) / point.W;
    }
}
