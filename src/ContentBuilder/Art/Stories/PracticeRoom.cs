/*
 * Paints a dance studio by day, from the back wall to the things in front of it. Draw sets the
 * order: the mirrors come before the barre, which crosses them, and the beams of light come last,
 * over everything. The helpers place their things by fixed coordinates and share the painter
 * inherited from StoryPlace, so a helper that changes its settings must put them back.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: a dance studio with mirrors on the wall and a barre.</summary>
public sealed class PracticeRoom(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Floor = 470;

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Floor), new(0xF4, 0xF6, 0xFF), new(0xEA, 0xF2, 0xFC));
        Lamps();
        // Mirrors are 160 wide with a frame of 5 on each side, so steps of 172 leave a gap of 2
        // between frames: the first ends at 415, the next starts at 417.
        for (var i = 0; i < 5; i++) Mirror(250 + i * 172, i);
        Boards(Floor, "#EBC79D", "#FFE6C6", "#CF9F74");
        Box(-5, Floor - 16, 1290, 16, "#FFFFFF", 3);
        foreach (var x in (float[])[268, 640, 1012]) Box(x, 330, 9, 30, "#D9DFF2", 2);
        Shape("226,318! 1116,318! 1116,331! 226,331!", "#EFC08E", 4);
        Windows();
        Speaker();
        Board();
        foreach (var x in (float[])[60, 180]) Sky.Beam(canvas, new(x, 30), -34, 760, 84, new(0xFF, 0xFA, 0xE0, 96));
    }

    private void Lamps()
    {
        foreach (var x in (float[])[360, 640, 920])
        {
            Box(x - 92, -64, 184, 17, "#FFFFFF", 3);
            painter.Glow(x, -46, 150, 60, new(0xFF, 0xFF, 0xF0, 210));
        }
    }

    private void Mirror(float x, int number)
    {
        // Create takes a width and a height, unlike the SKRect constructor used elsewhere here,
        // which takes right and bottom. The glass ends at y = 24 + 420 = 444.
        var glass = SKRect.Create(x, 24, 160, 420);
        Box(x - 5, 19, 170, 430, "#DCE6F8", 0);
        // The floor and the slanting gleams below reach beyond the glass, and the clip cuts them
        // off. Without the matching Restore, everything drawn later would stay confined to this
        // mirror.
        canvas.Save();
        canvas.ClipRect(glass);
        // The mirror shows the opposite wall and floor of the room in paler colours.
        Sky.Fill(canvas, glass, new(0xD7, 0xEC, 0xFC), new(0xE6, 0xF4, 0xFF), new(0xF2, 0xFA, 0xFF));
        Sky.Fill(canvas, new(x, 384, x + 160, 446), new(0xF1, 0xDB, 0xC2), new(0xF6, 0xE4, 0xCC));
        painter.Fill(Curve.Closed($"{x},376! {x + 160},376! {x + 160},386! {x},386!"), SKColors.White);
        // One mirror alone, the fourth from the left, reflects a door. It stands at x 806 to 896,
        // as this mirror starts at 766.
        if (number == 3) Shape($"{x + 40},200! {x + 130},200! {x + 130},376! {x + 40},376!", "#C9DDF2", 4);
        foreach (var (at, width) in ((float, float)[])[(20, 34), (74, 12)])
            using (var gleam = Curve.Closed($"{x + at + 60},20! {x + at + 60 + width},20! {x + at - 60 + width},450! {x + at - 60},450!"))
                painter.Fill(gleam, SKColors.White.WithAlpha(120));
        canvas.Restore();
    }

    private void Windows()
    {
        foreach (var x in (float[])[-60, 96])
        {
            using var glass = Curve.Closed($"{x},40! {x + 132},52! {x + 132},372! {x},392!");
            using (painter.Inside(glass))
            {
                Sky.Fill(canvas, new(x, 40, x + 132, 392), new(0x7F, 0xCB, 0xFC), new(0xE3, 0xF6, 0xFF));
                Sky.Cloud(painter, x + 60, 250, 210, (int)x + 70);
                painter.Glow(x + 70, 392, 120, 46, new(0xA6, 0xE0, 0xAE));
            }
            // The frame is drawn after the clip has ended, so its outer half isn't cut off. The
            // thickness belongs to the shared painter, so it goes back to 2, the value StoryPlace
            // sets, or later shapes would get thick outlines.
            painter.Line = 8;
            painter.Outline(glass, SKColors.White);
            painter.Line = 2;
            painter.Stroke($"{x},214 {x + 132},212", 6, SKColors.White, null, _ => 1);
        }
    }

    private void Speaker()
    {
        Box(1138, 300, 112, 200, "#8C86B8", 9);
        foreach (var (y, radius) in ((float, float)[])[(352, 26), (432, 42)])
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new(0x5F, 0x58, 0x94) };
            canvas.DrawCircle(1194, y, radius, paint);
            painter.Glow(1188, y - 6, radius * 0.7f, radius * 0.7f, new(0xB6, 0xB0, 0xE0));
        }
        Box(1154, 268, 78, 32, "#FF9DB2", 4);
        painter.Stroke("1168,268 1172,250 1214,250 1218,268", 5, new(0xE3, 0x7C, 0x96), null, _ => 1);
    }

    /// <summary>Draws the list of the day's exercises, with a tick for each finished one.</summary>
    private void Board()
    {
        Box(1140, 76, 112, 140, "#FFFDF6", 4);
        Box(1140, 76, 112, 26, "#4FD3BB", 3);
        for (var i = 0; i < 4; i++)
        {
            painter.Stroke($"1176,{124 + i * 23} 1236,{124 + i * 23}", 5, new(0xD3, 0xCB, 0xEA), null, _ => 1);
            // Rows are 23 apart, from y = 124 to 193. The first three ticks are pink, and the
            // fourth is so pale that its exercise looks unfinished.
            painter.Stroke($"1152,{122 + i * 23} 1158,{129 + i * 23} 1168,{115 + i * 23}", 4, i < 3 ? new(0xFF, 0x78, 0x96) : new(0xE6, 0xE0, 0xF4), null, _ => 1);
        }
    }
}
