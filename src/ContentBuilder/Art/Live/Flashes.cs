using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Live;

/// <summary>
/// Draws the flashes of light that a live shows when the player touches the screen, centred on 0,0. They are white, so that the game can tint them in
/// the colour of each lane. Only <see cref="Perfect"/> is golden.
/// </summary>
public static class Flashes
{
    /// <summary>Draws the flash for a note that was hit: rays around a glint, 240 units across.</summary>
    public static void Tap(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        painter.Glow(0, 0, 118, 118, SKColors.White.WithAlpha(170));
        for (var i = 0; i < 12; i++)
            using (painter.Space(SKMatrix.CreateRotationDegrees(i * 30 + 9)))
            {
                using var ray = Curve.Closed(i % 2 == 0 ? "0,-60! -5,-82 0,-118! 5,-82" : "0,-60! -4,-74 0,-94! 4,-74");
                painter.Fill(ray, SKColors.White);
            }
        using var glint = Ornament.Sparkle(56);
        painter.Fill(glint, SKColors.White.WithAlpha(220));
    }

    /// <summary>Draws the flash for a long note that is being held: a glowing ring, 200 units across.</summary>
    public static void Hold(SKCanvas canvas)
    {
        foreach (var (blur, width, alpha) in ((float, float, byte)[])[(10, 22, 150), (4, 10, 200), (0, 4, 255)])
        {
            using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = SKColors.White.WithAlpha(alpha), MaskFilter = soft };
            canvas.DrawCircle(0, 0, 66, paint);
        }
    }

    /// <summary>Draws the flash for a lane that was touched: light that rises from the lower end, 230 units wide and 320 high.</summary>
    public static void Line(SKCanvas canvas)
    {
        using var up = SKShader.CreateLinearGradient(new(0, 160), new(0, -160), [SKColors.White.WithAlpha(190), SKColors.White.WithAlpha(70), SKColors.White.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var across = SKShader.CreateLinearGradient(new(-115, 0), new(115, 0), [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0, 0.14f, 0.86f, 1], SKShaderTileMode.Clamp);
        using var light = SKShader.CreateCompose(up, across, SKBlendMode.DstIn);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawRect(-115, -160, 230, 320, paint);
    }

    /// <summary>Draws the mark for the time in which a skill makes every hit count as perfect: a circle of stars, 190 units across.</summary>
    public static void Perfect(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 2 };
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(i * 36).PostConcat(SKMatrix.CreateTranslation(sin * 80, -cos * 80)));
            painter.Glow(0, 0, 22, 22, new(0xFF, 0xE2, 0x8A, 190));
            using var star = Ornament.Star(i % 2 == 0 ? 13 : 8);
            painter.Shape(star, Interface.Theme.Gold, 2);
        }
    }
}
