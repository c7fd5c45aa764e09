using SkiaSharp;

namespace Tivane.Art.Scenery;

/// <summary>
/// Scenery is composed for a screen of 1280 by 720. Some screens are higher and see more above and below, so it is painted from
/// <see cref="Top"/> to <see cref="Bottom"/>.
/// </summary>
public static class Backdrop
{
    public const float Top = -120, Bottom = 840, Height = Bottom - Top;

    public static void Fill(SKCanvas canvas, params SKColor[] colors)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 720), colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, Top, 1280, Height, paint);
    }
}
