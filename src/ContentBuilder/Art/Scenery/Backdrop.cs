using SkiaSharp;

namespace Tivane.Art.Scenery;

/// <summary>
/// The size of all background pictures. They are composed for a screen of 1280 by 720, but some screens are higher. So they are painted from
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
