using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a street in the rain, with hydrangeas at its sides.</summary>
public sealed class Rain(SKCanvas canvas) : Place(canvas)
{
    public override void Draw()
    {
        Air("#8FA9D8", "#B9CBEB", "#DCE3F6", "#E9E2F4");
        var random = new Random(15);
        for (var x = -10; x < 650; x += 92)
        {
            if (x is > 170 and < 400) continue;
            var top = 250 + random.Next(-70, 70);
            using var house = Curve.Closed($"{x},{top}! {x + 14},{top - 38}! {x + 78},{top - 38}! {x + 92},{top}! {x + 92},760! {x},760!");
            painter.Shape(house, Tone.Distant(x % 4 == 0 ? "#C9CDEE" : "#D8CDE9"), 6);
            for (var y = top + 44; y < 600; y += 84)
            {
                using var window = Curve.Closed($"{x + 28},{y}! {x + 64},{y}! {x + 64},{y + 42}! {x + 28},{y + 42}!");
                painter.Glow(x + 46, y + 20, 44, 44, C("#FFE9A8").WithAlpha(150));
                painter.Fill(window, C("#FFF0BE"), C("#FFE09A"));
            }
        }
        Sky.Fill(canvas, new(0, 740, 640, 960), C("#A9B6DE"), C("#C6CDEB"));
        for (var i = 0; i < 12; i++)
        {
            var (x, y, r) = (random.Next(640), 770 + random.Next(170), 16 + random.Next(26));
            using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = SKColors.White.WithAlpha(170) };
            canvas.DrawOval(x, y, r, r * 0.3f, ring);
            canvas.DrawOval(x, y, r * 0.5f, r * 0.15f, ring);
        }
        foreach (var (x, y, r, color) in ((int, int, int, string)[])[(30, 640, 62, "#A9B4F7"), (118, 700, 56, "#C9AEF4"), (20, 760, 74, "#8FC3F6"), (604, 630, 66, "#C9AEF4"), (520, 704, 54, "#F3B4DA"), (622, 768, 78, "#A9B4F7")]) Hydrangea(x, y, r, color);
        for (var i = 0; i < 120; i++)
        {
            var (x, y, length) = (random.Next(-20, 680), random.Next(-40, 900), 26 + random.Next(46));
            painter.Stroke($"{x},{y} {x - length * 0.22f},{y + length}", 2.6f, SKColors.White.WithAlpha(150), null, Ribbon.Flick);
        }
    }

    private void Hydrangea(float x, float y, float radius, string color)
    {
        foreach (var turn in (int[])[100, 160, 220, 20])
            using (painter.Space(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y))))
            {
                using var leaf = Curve.Closed($"0,0! {radius * 0.5f},{-radius * 0.8f} 0,{-radius * 1.7f}! {-radius * 0.5f},{-radius * 0.8f}");
                painter.Shape(leaf, Tone.Distant("#83C3A0"), 6);
            }
        Dot(x, y, radius, Tone.Distant(color).Shade);
        var random = new Random((int)x);
        for (var i = 0; i < 30; i++)
        {
            var (angle, reach) = (i * 2.4f, MathF.Sqrt(i / 30f) * radius * 0.9f);
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(90)).PostConcat(SKMatrix.CreateTranslation(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach)));
            using var bloom = Ornament.Star(radius * 0.26f, 4, 0.62f);
            painter.Line = 1.2f;
            painter.Shape(bloom, Tone.Distant(color), 2);
            Dot(0, 0, 3, C("#FFF6C8"));
        }
        painter.Line = 2;
    }
}
