using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The part of the window that shows the game, in the units in which everything is laid out: 1280 wide and 720 to 960 high. A window of
/// another shape keeps bars at its sides.
/// </summary>
public sealed class GameScreen
{
    public const float Width = 1280;
    public const float LeastHeight = 720;
    public const float MostHeight = 960;

    /// <summary>How far things may turn out of the screen's plane and still be seen.</summary>
    private const float Depth = 5000;

    public GameScreen() => Resize(1280, 720);

    public int PixelWidth { get; private set; }

    public int PixelHeight { get; private set; }

    /// <summary>Where the game is shown, in the window's pixels, counted from its lower left corner.</summary>
    public Rect View { get; private set; }

    /// <summary>The size of the shown part in reference units.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The part of it that neither a camera nor a round corner of the device cuts into, in the same units from the lower left corner.</summary>
    public Rect SafeArea { get; private set; }

    public float PixelsPerUnit => View.Width / Size.X;

    /// <param name="pixelWidth">The window's width.</param>
    /// <param name="pixelHeight">The window's height.</param>
    /// <param name="safe">The window's part that nothing of the device cuts into, in pixels from its lower left corner; all of it unless given.</param>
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

    /// <summary>A place in the window, in pixels from its upper left corner as devices report it, in units from the screen's lower left corner.</summary>
    public Vector2 FromWindow(float x, float y) => new((x - View.X) / PixelsPerUnit, (PixelHeight - y - View.Y) / PixelsPerUnit);

    /// <summary>From the space of what lies on the screen itself, whose origin is the middle, to the graphics card's clip space.</summary>
    internal Matrix4x4 ToClip => Matrix4x4.CreateOrthographicLeftHanded(Size.X, Size.Y, -Depth, Depth);

    /// <summary>From -1 to 1 both ways.</summary>
    internal Vector2 ToView(Vector2 screenPoint) => screenPoint / Size * 2 - Vector2.One;
}
