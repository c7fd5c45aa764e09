using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>A camera whose picture is shown on screens in the same scene. It can also take photographs.</summary>
public sealed class StudioCamera : Component
{
    /// <summary>Size of the stage that the camera may show, in units. The stage's middle is at the origin.</summary>
    private static readonly Vector2 Stage = new(1280, 720);

    private Camera camera = null!;

    /// <summary>Height of the stage area that is visible in a photograph, in units.</summary>
    [FromScene] public float PhotoHeight { get; set; } = 350;

    /// <summary>The camera's current picture.</summary>
    public RenderTexture Film { get; } = new(1280, 672);

    /// <summary>The latest photograph that <see cref="TakePhoto"/> has taken.</summary>
    public RenderTexture Photo { get; } = new(640, 960);

    /// <summary>Magnification. With a value above 1, a smaller part of the stage fills the picture.</summary>
    public float Zoom
    {
        get => Film.Height / 2f / camera.OrthographicSize;
        set
        {
            camera.OrthographicSize = Film.Height / 2f / value;
            Move(Vector2.Zero);
        }
    }

    private Vector2 Seen => SizeOf(Film, camera.OrthographicSize * 2);

    /// <summary>Moves the camera by a share of its picture's size, without leaving the stage.</summary>
    public void Move(Vector2 share) => Transform.Position = Inside(PlaceAt(share + new Vector2(0.5f)), Seen);

    /// <summary>
    /// Converts a position in the picture into one on the stage. (0, 0) is the picture's lower left corner, (1, 1) its upper right one.
    /// </summary>
    public Vector2 PlaceAt(Vector2 share) => new Vector2(Transform.Position.X, Transform.Position.Y) + (share - new Vector2(0.5f)) * Seen;

    /// <summary>
    /// Takes a photograph around a position in the current picture. The camera is moved there for a single frame, in which <see cref="Film"/> is not
    /// updated.
    /// </summary>
    public IEnumerator TakePhoto(Vector2 share)
    {
        var (place, height) = (Transform.Position, camera.OrthographicSize);
        Transform.Position = Inside(PlaceAt(share), SizeOf(Photo, PhotoHeight));
        (camera.Target, camera.OrthographicSize) = (Photo, PhotoHeight / 2);
        yield return Wait.EndOfFrame;
        (camera.Target, camera.OrthographicSize, Transform.Position) = (Film, height, place);
    }

    protected override void OnCreate()
    {
        camera = Get<Camera>()!;
        (camera.Target, camera.OrthographicSize) = (Film, Film.Height / 2f);
    }

    protected override void OnDestroy()
    {
        Film.Dispose();
        Photo.Dispose();
    }

    private static Vector2 SizeOf(RenderTexture picture, float height) => new(height * picture.Width / picture.Height, height);

    private static Vector3 Inside(Vector2 place, Vector2 size) => new(Vector2.Clamp(place, (size - Stage) / 2, (Stage - size) / 2), 0);
}
