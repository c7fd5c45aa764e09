using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws a plain background for screens with much text: wide rays from below, and stars in the corners. It is nearly white, so that the game can tint
/// it in the colour of each screen.
/// </summary>
public static class Paper
{
    private static readonly SKColor Light = SKColors.White, Base = new(0xF3, 0xF4, 0xFA), Deep = new(0xE8, 0xEB, 0xF7);

    public static void Draw(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        Backdrop.Fill(canvas, Deep, Base, Light);
        Rays(canvas);
        painter.Glow(640, 520, 760, 420, Light);
        Stars(painter);
    }

    private static void Rays(SKCanvas canvas)
    {
        const int count = 18;
        using var shader = SKShader.CreateRadialGradient(new(640, 900), 1150, [Light.WithAlpha(0), Light.WithAlpha(120)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var build = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (MathF.SinCos((i - 0.25f) * MathF.Tau / count), MathF.SinCos((i + 0.25f) * MathF.Tau / count));
            build.AddPoly([new(640, 900), new(640 + from.Sin * 1600, 900 - from.Cos * 1600), new(640 + to.Sin * 1600, 900 - to.Cos * 1600)], true);
        }
        using var rays = build.Detach();
        canvas.DrawPath(rays, paint);
    }

    /// <summary>Draws stars that are large at the edges of the picture and fade out towards its middle, where the screen's texts are.</summary>
    private static void Stars(Painter painter)
    {
        var random = new Random(12);
        for (var row = 0; row < 9; row++)
            for (var column = 0; column < 13; column++)
            {
                var (x, y) = (column * 110 + row % 2 * 55 - 50f, row * 116 + Backdrop.Top + 24f);
                var aside = MathF.Min(1, new SKPoint((x - 640) / 700, (y - 400) / 520).Length);
                using var star = Ornament.Star(10 + 14 * aside);
                using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(72)).PostConcat(SKMatrix.CreateTranslation(x, y)));
                painter.Fill(star, Light.WithAlpha((byte)(130 * aside * aside)));
            }
    }
}
