/*
 * Paints a fixed picture, 1280 wide, from back to front: wall, floor, rail with dresses, mirror,
 * crates, curtain and lamps. Each step covers what was drawn before it, so the order of calls in
 * Draw is the order of depth. Most coordinates refer to the whole picture; Dress instead moves the
 * origin to its hanger, so that one drawing serves all nine costumes.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: the area behind a theatre's curtain, with costumes, crates and lamps.</summary>
public sealed class Backstage(SKCanvas canvas) : StoryPlace(canvas)
{
    /// <summary>
    /// Height at which the wall ends and the boards begin. The feet of rack and mirror are given as
    /// plain numbers just below it, so they do not follow a change.
    /// </summary>
    private const float Floor = 474;

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Floor), new(0x8E, 0x7C, 0xC0), new(0xB8, 0x9F, 0xD6), new(0xDB, 0xBE, 0xDF));
        using (var paint = new SKPaint { IsAntialias = true, Color = new(0x83, 0x6C, 0xB4, 90), StrokeWidth = 2 })
            for (var x = 0; x < 1280; x += 80) canvas.DrawLine(x, Backdrop.Top, x, Floor, paint);
        Boards(Floor, "#9C7FA8", "#C7A3B8", "#755A88");
        Box(-5, Floor - 15, 1290, 15, "#A48CC8", 3);
        Rack();
        Mirror();
        Crates();
        Curtain();
        // The lamps come last, so that their light falls on everything behind them. The comparison
        // only tells the two apart: the left one hangs at 60, the right one at 34.
        foreach (var x in (float[])[470, 720]) Lamp(x, x < 500 ? 60 : 34);
    }

    /// <summary>Draws a rail with a dress for each idol.</summary>
    private void Rack()
    {
        string[] colors = ["#FF8FA9", "#BBA6F6", "#8FD3FA", "#FFD46B", "#FFB07A", "#8DE3CF", "#7F9DF5", "#B0DE8E", "#EE8CC6"];
        foreach (var x in (float[])[240, 850]) Box(x - 4, 150, 8, 326, "#F0E6F6", 2);
        // Nine dresses, 66.5 apart, reach from 278 to 810 and so fit between the posts at 240 and
        // 850. A tenth would hang at 876.5, beyond the right post.
        for (var i = 0; i < colors.Length; i++) Dress(278 + i * 66.5f, colors[i]);
        // The rail follows the dresses, so that it passes in front of their hooks, and covers the
        // tops of both posts.
        Box(228, 146, 634, 9, "#F8F0FB", 3);
    }

    private void Dress(float x, string color)
    {
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, 150));
        painter.Stroke("0,20 0,10 7,4 3,-6 -5,-4", 3, new(0x8A, 0x78, 0xB8), null, static _ => 1);
        // The ends of the hanger are visible in the neckline.
        painter.Stroke("-17,32 0,19 17,32", 5, new(0xC9, 0x97, 0x6F), null, static _ => 1);
        // The white underskirt reaches 233 and the coloured skirt only 222, so a white hem stays
        // visible. Skirt, bodice and belt follow in this order, each hiding the upper edge or the
        // seam of the one before.
        Shape("-25,122! 25,122! 42,226! 28,232 14,227! 0,233 -14,227! -28,232 -42,226!", "#FFFDF8", 3);
        Shape("-19,96! 19,96! 40,214! 27,221 13,215! 0,222 -13,215! -27,221 -40,214!", color, 7);
        // The width function returns the position along the stroke, so a fold starts as a point at
        // the waist and is widest near the hem.
        foreach (var fold in (string[])["-8,104 -13,206", "8,104 13,206"]) painter.Stroke(fold, 4, Tone.Of(color).Shade, null, static t => t);
        Shape("-19,30! -10,30! 0,46 10,30! 19,30! 22,60 18,98! -18,98! -22,60", color, 5);
        // One sleeve outline serves both sides: multiplying x by -1 mirrors it.
        foreach (var side in (float[])[-1, 1]) Shape("16,29! 29,32 35,50 30,62! 18,58!", color, 4, p => new(p.X * side, p.Y));
        Box(-19, 91, 38, 9, "#FFFDF8", 2);
        // The bow shrinks before it is moved, so the distance of 50 from the hanger to the
        // neckline stays as it is.
        using var knot = painter.Space(SKMatrix.CreateScale(0.26f, 0.26f).PostConcat(SKMatrix.CreateTranslation(0, 50)));
        Ornament.Bow(painter, Tone.Distant("#FFFDF8"));
    }

    private void Mirror()
    {
        // The frame is 20 wider than the glass on each side. The corners of the gleam lie on the
        // edge of the glass, so it needs no clipping.
        Box(900, 112, 240, 242, "#FFE2B8", 6);
        Sky.Fill(canvas, new(920, 132, 1120, 334), new(0xC4, 0xD9, 0xF8), new(0xF2, 0xEC, 0xFF));
        using (var gleam = Curve.Closed("1000,132! 1046,132! 966,334! 920,334!")) painter.Fill(gleam, SKColors.White.WithAlpha(110));
        // Bulbs follow the top and both sides of the frame, not the bottom. Each is a wide warm
        // glow with a small white one over it, in this order, or the core would be tinted.
        foreach (var (x, y) in ((float, float)[])[(910, 122), (970, 122), (1030, 122), (1090, 122), (1130, 122), (910, 190), (910, 260), (910, 330), (1130, 190), (1130, 260), (1130, 330)])
        {
            painter.Glow(x, y, 34, 34, new(0xFF, 0xEE, 0xB4, 200));
            painter.Glow(x, y, 11, 11, SKColors.White);
        }
        Box(872, 372, 296, 20, "#F6D2B0", 4);
        foreach (var x in (float[])[884, 1144]) Box(x, 392, 13, 92, "#E3B792", 3);
        // The bottles are measured upwards from the table top at 372: one of height 34 begins at
        // 338.
        foreach (var (x, height, color) in ((float, float, string)[])[(920, 34, "#FF9DB2"), (946, 24, "#8DE3CF"), (1086, 40, "#BBA6F6"), (1112, 28, "#FFD46B")]) Box(x, 372 - height, 19, height, color, 3);
    }

    private void Crates()
    {
        // x and y are the upper left corner and size is the width. The height is 0.78 of it, so a
        // crate of 150 is 117 high; strap and star scale along.
        foreach (var (x, y, size) in ((float, float, float)[])[(1130, 430, 150), (1180, 316, 112), (318, 452, 104)])
        {
            Box(x, y, size, size * 0.78f, "#8E86C6", 8);
            painter.Stroke($"{x},{y + size * 0.16f} {x + size},{y + size * 0.16f}", 7, new(0xD9, 0xD2, 0xF2), null, _ => 1);
            using var _ = painter.Space(SKMatrix.CreateTranslation(x + size / 2, y + size * 0.48f));
            using var star = Ornament.Star(size * 0.18f);
            painter.Fill(star, new(0xFF, 0xE0, 0x92));
        }
    }

    /// <summary>Draws the curtain on the left. Its edge is bright, because the lit stage lies behind it.</summary>
    private void Curtain()
    {
        // The light is drawn before the curtain, which hides its left part, so that only a bright
        // rim remains beyond the edge.
        painter.Glow(208, 250, 130, 520, new(0xFF, 0xF2, 0xCC, 170));
        Shape("-20,-140! 196,-140! 188,120 206,380 196,640! -20,650!", "#C7577E", 16);
        foreach (var x in (float[])[24, 70, 116, 158]) painter.Stroke($"{x},-130 {x - 6},200 {x + 8},636", 18, new(0x9E, 0x3D, 0x6C, 150));
    }

    /// <summary>
    /// All parts hang from y. For 60, the cord ends at 26 and the shade begins at 22, so they
    /// overlap without a gap. The wide glow lies behind the shade, the white one in front.
    /// </summary>
    private void Lamp(float x, float y)
    {
        painter.Stroke($"{x},-130 {x},{y - 34}", 4, new(0x6E, 0x5A, 0x9E), null, _ => 1);
        painter.Glow(x, y + 30, 250, 200, new(0xFF, 0xE8, 0xB0, 150));
        Shape($"{x - 10},{y - 38}! {x + 10},{y - 38}! {x + 46},{y + 4}! {x},{y + 14} {x - 46},{y + 4}!", "#FFD98A", 6);
        painter.Glow(x, y + 10, 20, 12, SKColors.White);
    }
}
