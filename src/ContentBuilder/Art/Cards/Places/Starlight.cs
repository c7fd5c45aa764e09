/*
 * Paints a 640 by 960 view of space from back to front, so that later steps cover earlier ones:
 * sky and glows, glints, planets, a figure of linked lamps, then the road with its stars. Draw
 * holds this order and calls Planet for each planet. The idol's key colour enters through own,
 * which tints the sky, the even glows and the road.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: planets and stars in space.</summary>
public sealed class Starlight(SKCanvas canvas, SKColor key) : Place(canvas)
{
    public override void Draw()
    {
        var lights = new Lights(canvas);
        var (night, own) = (Oklch.From(C("#171050")), Oklch.From(key));
        Sky.Fill(canvas, new(0, 0, 640, 960), night.Color(), own.Mix(night, 0.72f), own.Mix(Oklch.From(C("#7A4FD0")), 0.5f), own.Mix(Oklch.From(SKColors.White), 0.5f));
        // The glows form a band from the lower left to the upper right: i = 0 lies at (40, 700)
        // and i = 14 at (628, 96), because 700 - 644 + 40 = 96.
        for (var i = 0; i < 15; i++) lights.Glow(40 + i * 42, 700 - i * 46 + i % 3 * 20, 150, 120, (i % 2 == 0 ? own.Mix(Oklch.From(SKColors.White), 0.35f) : C("#9A7BFF")).WithAlpha(105));
        Sky.Glints(painter, new(0, 0, 640, 960), 170, 33, SKColors.White, C("#FFF0B8"), C("#BFE6FF"));
        Planet(538, 168, 76, "#FFB4A2", hasRing: true);
        Planet(76, 372, 44, "#9BE0F2", hasRing: false);
        Planet(588, 560, 30, "#FFE08F", hasRing: false);
        (float X, float Y)[] signs = [(36, 120), (104, 64), (176, 112), (246, 52), (150, 190), (58, 214)];
        for (var i = 0; i < signs.Length; i++)
        {
            // The remainder closes the figure: for i = 5 the next index is 6 % 6 = 0, which joins
            // the last star to the first.
            var (from, to) = (signs[i], signs[(i + 1) % signs.Length]);
            painter.Stroke($"{from.X},{from.Y} {to.X},{to.Y}", 2, SKColors.White.WithAlpha(150), null, _ => 1);
            lights.Lamp(from.X, from.Y, 7, C("#FFF3C0"));
        }
        // The road of light on which the idol stands.
        using (var road = Curve.Closed("-20,810! 140,764 360,776 660,730! 660,970! -20,970!")) painter.Fill(road, own.Mix(Oklch.From(SKColors.White), 0.72f).WithAlpha(200), SKColors.White.WithAlpha(230));
        for (var i = 0; i < 26; i++)
            using (painter.Space(SKMatrix.CreateRotationDegrees(i * 40).PostConcat(SKMatrix.CreateTranslation(i * 26 - 5, 872 - i * 3 + i % 4 * 26))))
            {
                using var star = Ornament.Star(9 + i % 3 * 6);
                painter.Shape(star, Tone.Distant(i % 2 == 0 ? "#FFE08F" : "#FFFFFF"), 3);
            }
    }

    private void Planet(float x, float y, float radius, string color, bool hasRing)
    {
        var tone = Tone.Distant(color);
        painter.Glow(x, y, radius * 1.9f, radius * 1.9f, tone.Light.WithAlpha(130));
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-18).PostConcat(SKMatrix.CreateTranslation(x, y)));
        using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = radius * 0.17f, Color = C("#FFF0C8") };
        // This arc runs from the left over the top to the right, the far half of the ring. It must
        // come before the ball, which hides its middle.
        if (hasRing) canvas.DrawArc(new(-radius * 1.7f, -radius * 0.42f, radius * 1.7f, radius * 0.42f), 180, 180, false, ring);
        using var ball = Disc(0, 0, radius);
        painter.Shape(ball, tone, radius * 0.22f, 4);
        using (painter.Inside(ball))
            foreach (var (at, width) in ((float, float)[])[(-0.4f, 0.16f), (0.1f, 0.24f), (0.56f, 0.12f)]) painter.Stroke($"{-radius},{at * radius} 0,{(at + 0.12f) * radius} {radius},{at * radius}", width * radius, SKColors.White.WithAlpha(110), null, _ => 1);
        // The near half passes in front of the ball. It is drawn after the Inside block, whose
        // clip would cut it off at the ball's edge.
        if (hasRing) canvas.DrawArc(new(-radius * 1.7f, -radius * 0.42f, radius * 1.7f, radius * 0.42f), 0, 180, false, ring);
    }
}
