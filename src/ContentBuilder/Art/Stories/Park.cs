/*
 * Paints a park by day over the whole backdrop, from the far sky to the near grass, so that later
 * steps cover earlier ones. Draw calls Bench and Tree between its own steps and keeps the beam of
 * light for the end, when it falls over the finished picture. The flowers come from a generator
 * with a fixed seed, so each run scatters them alike.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: a park with a pond, blossoming trees and a bench.</summary>
public sealed class Park(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Lawn = 400;

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Lawn), new(0x7C, 0xC8, 0xFB), new(0xC4, 0xEA, 0xFF), new(0xFA, 0xFD, 0xFF));
        Sky.Cloud(painter, 690, 210, 380, 6);
        // The remainder is taken before the sum, so the heights vary without a random number: i =
        // 1 gives 66 + 37 = 103, i = 2 gives 66 + 34 = 100.
        for (var i = 0; i < 13; i++) painter.Glow(i * 112, Lawn - 12, 110, 66 + i * 37 % 40, i % 2 == 0 ? new(0xA4, 0xDF, 0xB4) : new(0xBC, 0xE9, 0xC0));
        Sky.Fill(canvas, new(0, Lawn, 1280, Backdrop.Bottom), new(0xB9, 0xEA, 0xB2), new(0x9B, 0xDD, 0xA2), new(0x8F, 0xD3, 0x9C));
        Shape("800,420 1010,414 1130,440 1050,478 860,484 740,456", "#8FDCF2", 6);
        foreach (var (x, y) in ((int, int)[])[(850, 440), (960, 432), (900, 462), (1010, 456)]) painter.Stroke($"{x},{y} {x + 26},{y - 2} {x + 52},{y}", 3, SKColors.White.WithAlpha(210));
        using (var path = Curve.Closed("560,398! 620,398! 640,470 580,560 700,850! 160,850! 330,600 520,480")) painter.Fill(path, new(0xFF, 0xF0, 0xDC), new(0xF6, 0xDF, 0xC6));
        Bench();
        // Larger trees stand lower and so look nearer: size 1.15 puts the foot at 400 + 20 + 103.5
        // = 523.5, size 0.56 at 470.4.
        foreach (var (x, size) in ((float, float)[])[(60, 1.15f), (1220, 1.2f), (300, 0.62f), (1030, 0.56f)]) Tree(x, Lawn + 20 + size * 90, size);
        var random = new Random(8);
        string[] colors = ["#FFFFFF", "#FFD978", "#FFB3C8"];
        for (var i = 0; i < 90; i++)
        {
            var (x, y) = (random.Next(1280), 470 + random.Next(360));
            // Keeps flowers off the path. The position is drawn before this test, so a skipped
            // flower still uses up its random numbers, and other limits would not move the
            // remaining flowers.
            if (x > 160 && x < 720) continue;
            using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
            using var flower = Ornament.Star(5 + (y - 460) * 0.026f, 5, 0.7f);
            painter.Fill(flower, SKColor.Parse(colors[i % 3]));
        }
        Sky.Beam(canvas, new(180, -150), -30, 1050, 170, new(0xFF, 0xFB, 0xE2, 90));
    }

    private void Tree(float x, float ground, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, ground)));
        painter.Glow(0, 4, 150, 24, new(0x5F, 0xA8, 0x86, 130));
        Shape("-20,6! -14,-160 -40,-250! 0,-210 34,-262! 16,-160 24,6!", "#C79A88", 8);
        Foliage.Cherry.Draw(painter, new(-220, -460, 220, -186), 50, (int)x);
    }

    private void Bench()
    {
        foreach (var x in (float[])[752, 936]) Box(x, 486, 12, 74, "#9C94C8", 3);
        for (var i = 0; i < 3; i++) Box(736, 462 + i * 18, 244, 12, "#F0C294", 3);
        Shape("730,520! 986,520! 998,538! 718,538!", "#F0C294", 4);
    }
}
