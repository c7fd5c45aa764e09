/*
 * Paints a room in layers from back to front: wall gradient, cushions, a window with an evening
 * sky, strings of lamps and at last the table. Draw runs the steps in this order, because a later
 * layer covers what lies beneath it. The steps share one painter, so a step that changes its Line
 * has to set it back before it returns, as Window does.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>Draws the studio of the idols' radio show: a small room under the roof, in the evening.</summary>
public sealed class RadioStudio(SKCanvas canvas)
{
    /// <summary>
    /// Height of the table's rear edge. Table derives the other heights of the top from it, so the
    /// front edge lies at 604 + 92 = 696.
    /// </summary>
    private const float Desk = 604;

    private readonly Painter painter = new(canvas) { Line = 2 };

    public void Draw()
    {
        Backdrop.Fill(canvas, C("#6A58B8"), C("#8F76CF"), C("#C39ADB"));
        Panels();
        Window();
        Bulbs();
        Table();
    }

    private static SKColor C(string hex) => SKColor.Parse(hex);

    /// <summary>Draws the padded panels on the wall, as studios have them against echoes.</summary>
    private void Panels()
    {
        var (light, dark) = (Tone.Distant("#8B77CE").WithLine(C("#5B489F")), Tone.Distant("#7C68C2").WithLine(C("#5B489F")));
        for (var row = 0; row < 6; row++)
            for (var column = 0; column < 10; column++)
            {
                // The grid overlaps the picture on both sides: column 0 starts at -20, and column
                // 9 at 1168 with its cushion ending at 1290. A cushion is 112 wide in a step of
                // 132, which leaves a gap of 20 between neighbours.
                var (x, y) = (column * 132 - 20, Backdrop.Top + 8 + row * 128);
                using var cushion = Curve.Closed($"{x + 10},{y}! {x + 66},{y + 4} {x + 122},{y}! {x + 118},{y + 60} {x + 122},{y + 116}! {x + 66},{y + 112} {x + 10},{y + 116}! {x + 14},{y + 60}");
                painter.Shape(cushion, (row + column) % 2 == 0 ? light : dark, 7);
                // Moves the origin to the cushion's centre until the end of this pass. The cushion
                // uses wall coordinates and so has to be drawn before the move.
                using var _ = painter.Space(SKMatrix.CreateTranslation(x + 66, y + 58));
                using var button = (row + column) % 2 == 0 ? Ornament.Star(13) : Ornament.Heart(11);
                painter.Fill(button, SKColors.White.WithAlpha(64));
            }
    }

    private void Window()
    {
        using var glass = Curve.Closed("430,420! 430,210 470,120 560,76 640,66 720,76 810,120 850,210 850,420!");
        using (painter.Inside(glass))
        {
            Sky.Fill(canvas, new(430, 60, 850, 420), C("#2B2A78"), C("#5B4FB0"), C("#F0A6C8"));
            Sky.Glints(painter, new(440, 76, 680, 330), 26, 8, SKColors.White, C("#FFE9A8"));
            painter.Glow(742, 166, 90, 90, C("#FFF3C4").WithAlpha(150));
            using (var moon = Curve.Closed("752,122 716,136 700,170 716,204 752,216 786,206! 752,198 736,170 752,142 786,132!")) painter.Fill(moon, C("#FFF0B8"));
            Sky.Cloud(painter, 520, 396, 250, 4, C("#D9A5D8"));
            Sky.Cloud(painter, 760, 410, 270, 9, C("#C795D6"));
        }
        // The wide dark outline goes first; the narrower light one on the same path leaves a dark
        // rim of it visible. Line then returns to 2 for the steps that follow.
        painter.Line = 13;
        painter.Outline(glass, C("#5B489F"));
        painter.Line = 9;
        painter.Outline(glass, C("#FFF6EC"));
        painter.Line = 2;
        foreach (var bar in (string[])["640,70 640,420", "431,250 640,244 849,250"]) painter.Stroke(bar, 8, C("#FFF6EC"), null, _ => 1);
        using var sill = Curve.Closed("404,412! 876,412! 884,434! 396,434!");
        painter.Shape(sill, Tone.Distant("#FFF1E2"), 5);
    }

    private void Bulbs()
    {
        foreach (var (from, to, y) in ((float, float, float)[])[(-30, 430, 54), (850, 1310, 54), (380, 900, 10)])
        {
            painter.Stroke($"{from},{y} {(from + to) / 2},{y + 62} {to},{y}", 2.6f, C("#3F2F80"), null, _ => 1);
            for (var i = 0; i < 8; i++)
            {
                // The half step keeps the bulbs off the ends of the string: the shares run from
                // 0.0625 to 0.9375.
                var share = (i + 0.5f) / 8;
                // A parabola that sags by 62 in the middle, like the wire above. The extra 12 puts
                // the bulb's tip, at -12 in its own coordinates, on the curve. For the first
                // string and i = 0 this gives x = -1.25 and a height of 54 + 14.5 + 12 = 80.5.
                var (x, at) = (from + (to - from) * share, y + 62 * 4 * share * (1 - share) + 12);
                painter.Glow(x, at, 46, 46, C("#FFE6A0").WithAlpha(120));
                using var _ = painter.Space(SKMatrix.CreateTranslation(x, at));
                using var bulb = Curve.Closed("0,-12 8,-2 7,8 0,12 -7,8 -8,-2");
                painter.Shape(bulb, Tone.Distant(i % 3 == 0 ? "#FFD9E4" : "#FFF3C8"), 2);
            }
        }
    }

    private void Table()
    {
        // Lies behind the table: the top, painted next, hides the glow directly below the rear
        // edge.
        painter.Glow(640, Desk, 760, 150, C("#FFE0B0").WithAlpha(110));
        using (var top = Curve.Closed($"-40,{Desk}! 1320,{Desk}! 1420,{Desk + 92}! -140,{Desk + 92}!")) painter.Shape(top, Tone.Distant("#F6CFA8"), 0);
        using (var shine = Curve.Closed($"120,{Desk + 8}! 1160,{Desk + 8}! 1180,{Desk + 22}! 100,{Desk + 22}!")) painter.Fill(shine, SKColors.White.WithAlpha(70));
        using var front = Curve.Closed($"-140,{Desk + 92}! 1420,{Desk + 92}! 1420,860! -140,860!");
        painter.Shape(front, Tone.Distant("#DDA988"), 0);
    }
}
