using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Turns a place that is drawn by day into one at night: dark and blue, with stars, a moon and lit windows.</summary>
public static class NightSky
{
    /// <param name="draw">Draws the place by day.</param>
    /// <param name="horizon">Height (y) of the horizon. Stars are drawn only above it.</param>
    /// <param name="moon">Position of the moon. Null for places inside a house, which show neither moon nor stars.</param>
    /// <param name="lights">Positions of the lights, and how far each one reaches.</param>
    public static void Over(SKCanvas canvas, Action<SKCanvas> draw, float horizon, (float X, float Y)? moon, (float X, float Y, float Reach)[] lights)
    {
        using (var dark = SKColorFilter.CreateColorMatrix([0.40f, 0.12f, -0.02f, 0, -0.08f, 0.10f, 0.40f, 0.02f, 0, -0.08f, 0.10f, 0.26f, 0.44f, 0, 0.02f, 0, 0, 0, 1, 0]))
        using (var paint = new SKPaint { ColorFilter = dark })
        {
            canvas.SaveLayer(new SKRect(0, Backdrop.Top, 1280, Backdrop.Bottom), paint);
            draw(canvas);
            canvas.Restore();
        }
        var painter = new Painter(canvas);
        if (moon is var (x, y))
        {
            var random = new Random(5);
            for (var i = 0; i < 120; i++)
            {
                var height = random.NextSingle();
                painter.Glow(random.Next(1280), Backdrop.Top + height * height * (horizon - Backdrop.Top), 1.5f + random.NextSingle() * 2.4f, 1.5f + random.NextSingle() * 2.4f, SKColors.White.WithAlpha((byte)random.Next(120, 255)));
            }
            painter.Glow(x, y, 190, 190, new(0xC8, 0xD8, 0xFF, 90));
            using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF, 0xF6, 0xDC) };
            canvas.DrawCircle(x, y, 44, paint);
            painter.Glow(x + 14, y + 10, 16, 13, new(0xEF, 0xE0, 0xC4));
            painter.Glow(x - 16, y - 12, 11, 9, new(0xEF, 0xE0, 0xC4));
        }
        using var add = new SKPaint { BlendMode = SKBlendMode.Screen };
        canvas.SaveLayer(new SKRect(0, Backdrop.Top, 1280, Backdrop.Bottom), add);
        foreach (var (at, height, reach) in lights)
        {
            painter.Glow(at, height, reach * 1.6f, reach * 1.6f, new(0xFF, 0xB8, 0x5C, 120));
            painter.Glow(at, height, reach * 0.5f, reach * 0.5f, new(0xFF, 0xE9, 0xB0, 230));
        }
        canvas.Restore();
    }
}
