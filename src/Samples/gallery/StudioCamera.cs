using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>Films a stage for the screens that show it, and takes photographs of it.</summary>
public sealed class StudioCamera : Component
{
    /// <summary>The part of the stage that there is to see, around the middle.</summary>
    private static readonly Vector2 Stage = new(1280, 720);

    private Camera camera = null!;

    /// <summary>How high the stage is in a photograph.</summary>
    [FromScene] public float PhotoHeight { get; set; } = 350;

    /// <summary>What it sees now.</summary>
    public RenderTexture Film { get; } = new(1280, 672);

    /// <summary>What it saw when <see cref="TakePhoto"/> was called.</summary>
    public RenderTexture Photo { get; } = new(640, 960);

    /// <summary>More than 1 shows a smaller part, larger.</summary>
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

    /// <summary>Goes on by a share of what it sees, as far as the stage reaches.</summary>
    public void Move(Vector2 share) => Transform.Position = Inside(PlaceAt(share + new Vector2(0.5f)), Seen);

    /// <summary>The place on the stage that is seen at a share of the film, counted from its lower left corner.</summary>
    public Vector2 PlaceAt(Vector2 share) => new Vector2(Transform.Position.X, Transform.Position.Y) + (share - new Vector2(0.5f)) * Seen;

    /// <summary>Points at a place for one frame, which becomes the photograph; meanwhile the film stands still.</summary>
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
