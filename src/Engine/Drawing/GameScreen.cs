using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The part of the window that shows the game. Everything is laid out in units of this screen: it is always 1280 units wide and 720 to 960 high. If
/// the window has another aspect ratio, bars fill the rest.
/// </summary>
public sealed class GameScreen
{
    public const float Width = 1280;
    public const float LeastHeight = 720;
    public const float MostHeight = 960;

    /// <summary>How far a rotated object may reach in front of the screen's plane or behind it and still be drawn, in units.</summary>
    private const float Depth = 5000;

    public GameScreen() => Resize(1280, 720);

    public int PixelWidth { get; private set; }

    public int PixelHeight { get; private set; }

    /// <summary>The rectangle of the window that shows the game, in pixels from the window's lower left corner.</summary>
    public Rect View { get; private set; }

    /// <summary>Size of the game's picture in layout units: 1280 wide, 720 to 960 high.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>
    /// The part of the screen that is not covered by a camera notch or by rounded corners of the device, in layout units from the lower left corner.
    /// </summary>
    public Rect SafeArea { get; private set; }

    public float PixelsPerUnit => View.Width / Size.X;

    /// <param name="pixelWidth">Width of the window.</param>
    /// <param name="pixelHeight">Height of the window.</param>
    /// <param name="safe">
    /// The part of the window that no notch or rounded corner of the device covers, in pixels from its lower left corner. Null: the whole window.
    /// </param>
    public void Resize(int pixelWidth, int pixelHeight, Rect? safe = null)
    {
        (PixelWidth, PixelHeight) = (Math.Max(1, pixelWidth), Math.Max(1, pixelHeight));
        Size = new(Width, Math.Clamp(Width * PixelHeight / PixelWidth, LeastHeight, MostHeight));
        var scale = MathF.Min(PixelWidth / Size.X, PixelHeight / Size.Y);
        var (width, height) = (MathF.Round(Size.X * scale), MathF.Round(Size.Y * scale));
        View = new(MathF.Floor((PixelWidth - width) / 2), MathF.Floor((PixelHeight - height) / 2), width, height);
        SafeArea = safe is { } area
            ? Rect.Between(Vector2.Clamp((area.Min - View.Min) / scale, Vector2.Zero, Size), Vector2.Clamp((area.Max - View.Min) / scale, Vector2.Zero, Size))
            : new(0, 0, Size.X, Size.Y);
    }

    /// <summary>
    /// Converts a position in the window (in pixels from its upper left corner, as mice and touchscreens report it) to layout units from the lower
    /// left corner of the game's picture.
    /// </summary>
    public Vector2 FromWindow(float x, float y) => new((x - View.X) / PixelsPerUnit, (PixelHeight - y - View.Y) / PixelsPerUnit);

    /// <summary>
    /// Projection for canvases that are drawn without a camera: from layout units, with the origin in the middle of the screen, to clip space.
    /// </summary>
    internal Matrix4x4 ToClip => Matrix4x4.CreateOrthographicLeftHanded(Size.X, Size.Y, -Depth, Depth);

    /// <summary>Converts a point of the screen to clip space, where both axes go from -1 to 1.</summary>
    internal Vector2 ToView(Vector2 screenPoint) => screenPoint / Size * 2 - Vector2.One;
}
