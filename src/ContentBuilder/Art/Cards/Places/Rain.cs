/*
 * Paints a rainy street from back to front: houses, wet ground with rings, the hedge and finally
 * the rain, which falls over everything. House builds one house from its upper left corner, with
 * as many windows as its width allows. A fixed seed decides where rings and streaks lie, and both
 * loops draw from the same sequence.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a street in the rain, with hydrangeas at its sides.</summary>
public sealed class Rain(SKCanvas canvas) : Place(canvas)
{
    private static readonly Foliage hedge = new(["#5FA592", "#76B89C", "#8FCBA8", "#A9DDB4"], ["#8FC3F6", "#A9B4F7", "#C9AEF4", "#F3C4E8", "#FFFFFF"], static radius => Ornament.Star(radius * 1.2f, 4, 0.62f));

    public override void Draw()
    {
        Air("#8FA9D8", "#B9CBEB", "#DCE3F6", "#E9E2F4");
        var random = new Random(15);
        // The two narrow houses come first, so the wide ones at the sides overlap them: the left
        // one ends at x = 176, the house behind it begins at 150.
        foreach (var (x, y, width, wall, roof) in ((float, float, float, string, string)[])[(150, 560, 150, "#D3D3F0", "#A3ABDC"), (372, 566, 140, "#D3D3F0", "#A9A5DA"), (-60, 520, 236, "#E6DCF0", "#8F9FDB"), (474, 534, 230, "#DDE2F6", "#A493D6")]) House(x, y, width, wall, roof);
        Sky.Fill(canvas, new(0, 740, 640, 960), C("#A9B6DE"), C("#C6CDEB"));
        for (var i = 0; i < 12; i++)
        {
            var (x, y, r) = (random.Next(640), 770 + random.Next(170), 16 + random.Next(26));
            using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = SKColors.White.WithAlpha(170) };
            canvas.DrawOval(x, y, r, r * 0.3f, ring);
            canvas.DrawOval(x, y, r * 0.5f, r * 0.15f, ring);
        }
        hedge.Draw(painter, new(-60, 690, 700, 800), 34, 6);
        for (var i = 0; i < 120; i++)
        {
            var (x, y, length) = (random.Next(-20, 680), random.Next(-40, 900), 26 + random.Next(46));
            // The streaks lean left: one of length 50 ends 11 further left and 50 lower. That is
            // why they may start beyond the right edge.
            painter.Stroke($"{x},{y} {x - length * 0.22f},{y + length}", 2.6f, SKColors.White.WithAlpha(150), null, Ribbon.Flick);
        }
    }

    private void House(float x, float y, float width, string wall, string roof)
    {
        using (var front = Curve.Closed($"{x},{y}! {x + width},{y}! {x + width},760! {x},760!")) painter.Shape(front, Tone.Distant(wall), 6);
        // The limit keeps every window, 46 wide, inside the wall. A width of 150 gives two
        // windows, at 22 and 88, and 236 gives three.
        for (var at = x + 22; at < x + width - 50; at += 66)
        {
            painter.Glow(at + 23, y + 58, 54, 48, C("#FFE9A8").WithAlpha(150));
            using (var window = Curve.Closed($"{at},{y + 36}! {at + 46},{y + 36}! {at + 46},{y + 82}! {at},{y + 82}!")) painter.Fill(window, C("#FFF0BE"), C("#FFE09A"));
            // These texts are built before they reach the painter. The invariant format keeps the
            // culture from changing their numbers, in which a comma separates x and y.
            foreach (var bar in (string[])[FormattableString.Invariant($"{at + 23},{y + 34} {at + 23},{y + 84}"), FormattableString.Invariant($"{at - 3},{y + 56} {at + 49},{y + 56}")]) painter.Stroke(bar, 4, C(wall), null, static _ => 1);
            painter.Stroke($"{at - 6},{y + 85} {at + 52},{y + 85}", 6, C(roof), null, static _ => 1);
        }
        using var top = Curve.Closed($"{x - 18},{y + 6}! {x + 30},{y - 64}! {x + width - 30},{y - 64}! {x + width + 18},{y + 6}!");
        painter.Shape(top, Tone.Distant(roof), 8);
    }
}
