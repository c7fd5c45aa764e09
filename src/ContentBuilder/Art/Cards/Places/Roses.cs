/*
 * Paints a garden from back to front: sky, hedge, lawn and path, then two nested arches covered
 * with plants, and large roses in the foreground. Draw walks along each arch and scatters roses
 * and leaves around it. Rose draws a flower of radius 1 and enlarges it, which also requires
 * adjusting the painter's line width.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a garden with an arch of roses.</summary>
public sealed class Roses(SKCanvas canvas) : Place(canvas)
{
    private static readonly string[] petals = ["#FF9DB6", "#FFC3D0", "#FFF3EC", "#FF7F9E"];

    public override void Draw()
    {
        Air("#A9DDF6", "#E4F6F6", "#FFF8E4");
        Sky.Cloud(painter, 210, 250, 260, 4);
        Sky.Cloud(painter, 440, 330, 240, 9);
        using (var hedge = Curve.Closed("-10,560! 90,530 190,556 320,536 450,556 560,530 650,560! 650,970! -10,970!")) painter.Shape(hedge, Tone.Distant("#9AD49A"), 8);
        Sky.Fill(canvas, new(0, 750, 640, 960), C("#CDECB4"), C("#EAF7CF"));
        using (var path = Curve.Closed("250,750! 390,750! 520,970! 120,970!")) painter.Fill(path, C("#FFF6E4"), C("#FBE3D2"));
        // The offset widens and raises the arch: 0 puts its top at y = 74, 44 at y = 30. It also
        // changes the seed, so the two arches get different plants.
        foreach (var offset in (float[])[0, 44])
        {
            using var arch = Curve.Open($"{70 - offset},970 {66 - offset},420 {120 - offset * 0.6f},{190 - offset} 320,{74 - offset} {520 + offset * 0.6f},{190 - offset} {574 + offset},420 {570 + offset},970");
            using var iron = Ribbon.Along(arch, 13, _ => 1);
            painter.Shape(iron, Tone.Distant("#FFFFFF"), 3);
            using var measure = new SKPathMeasure(arch);
            var random = new Random(7 + (int)offset);
            for (var at = 10f; at < measure.Length; at += 25)
            {
                measure.GetPositionAndTangent(at, out var place, out var tangent);
                var aside = random.Next(-26, 26);
                // Moves the plant sideways from the arch by up to 26 units, at a right angle to
                // its direction. Where the arch runs straight up, the tangent is (0, -1), so an
                // aside of 10 moves it 10 to the right.
                var (x, y) = (place.X - tangent.Y * aside, place.Y + tangent.X * aside);
                if (random.Next(3) == 0) Rose(x, y, 17 + random.Next(17), petals[random.Next(4)]);
                else
                    using (painter.Space(SKMatrix.CreateRotationDegrees(random.Next(360)).PostConcat(SKMatrix.CreateTranslation(x, y))))
                    {
                        using var leaf = Curve.Closed("0,-34! 16,-6 0,24! -16,-6");
                        painter.Shape(leaf, Tone.Distant(random.Next(2) == 0 ? "#7CC48C" : "#9EDFA6"), 4);
                    }
            }
        }
        // The position picks the colour: 30 + 880 = 910 leaves 2 when divided by 4, which is the
        // third petal colour.
        foreach (var (x, y, size) in ((int, int, int)[])[(30, 880, 52), (112, 930, 44), (610, 870, 56), (528, 932, 46), (20, 780, 36), (622, 770, 38)]) Rose(x, y, size, petals[(x + y) % 4]);
    }

    private void Rose(float x, float y, float size, string color)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        var tone = Tone.Distant(color);
        // The scaling enlarges the outline too, so it is divided by the size: at size 32, a line
        // of 0.05 comes out 1.6 wide. The end of the method sets 2 for the shapes that follow.
        painter.Line = 1.6f / size;
        using (var outer = Ornament.Star(1, 6, 0.86f)) painter.Shape(outer, tone, 0.12f);
        foreach (var (turn, radius) in ((int, float)[])[(20, 0.7f), (140, 0.62f), (260, 0.66f), (60, 0.36f)])
            using (painter.Space(SKMatrix.CreateRotationDegrees(turn)))
                painter.Stroke($"{-radius},0.1 {-radius * 0.5f},{-radius * 0.8f} {radius * 0.5f},{-radius * 0.8f} {radius},0.1", 0.13f, tone.Shade);
        Dot(0, 0, 0.2f, tone.Shade);
        painter.Line = 2;
    }
}
