using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws a plain background for screens with much text: soft light, and stars in the corners. It is nearly white, so that the game can tint
/// it in the colour of each screen.
/// </summary>
public static class Paper
{
    private static readonly SKColor Light = SKColors.White, Base = new(0xF3, 0xF4, 0xFA), Deep = new(0xE8, 0xEB, 0xF7);

    public static void Draw(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        Backdrop.Fill(canvas, Deep, Base, Light);
        Sky.Discs(canvas, new(0, Backdrop.Top, 1280, Backdrop.Bottom), 150, 8, Light.WithAlpha(70));
        painter.Glow(640, 520, 760, 420, Light);
        Stars(painter);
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
