/*
 * Paints two boards onto a canvas that the caller supplies. Both public methods start with Frame,
 * which paints shadow, wood and face and returns the rectangle inside the frame; they then
 * decorate that rectangle under a clip. The random generators have fixed seeds, so the same box
 * gives the same drawing commands in each run.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws the boards that hang in the room of the home screen, enlarged for screens of their own: a blackboard for missions, a cork board for offers.
/// </summary>
public static class Boards
{
    /// <summary>
    /// Rail is the frame's width on each side. Corner rounds both the painted face and the clips
    /// over it, so that decorations end exactly where the face does.
    /// </summary>
    private const float Rail = 22, Radius = 26, Corner = 12;

    /// <summary>Draws a blackboard with a tray below it. Only its upper right corner has drawings, because the game puts texts on the rest.</summary>
    public static void Slate(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas) { Line = 2.4f };
        var inside = Frame(canvas, box, new(0x32, 0x80, 0x70), new(0x2A, 0x74, 0x64));
        using (new Surface(canvas).Inside(inside, Corner))
        {
            // Pale traces of the wet sponge that has wiped the blackboard.
            var random = new Random(7);
            // Next throws on a negative limit, so the box must not be smaller than the two rails,
            // 44 in each direction.
            for (var i = 0; i < 16; i++) painter.Glow(inside.Left + random.Next((int)inside.Width), inside.Top + random.Next((int)inside.Height), 190, 26, SKColors.White.WithAlpha(16));
            Chalk(painter, inside.Right - 74, inside.Top + 46, -12, Ornament.Star(25), new(0xFF, 0xE9, 0x9E));
            Chalk(painter, inside.Right - 128, inside.Top + 34, 14, Ornament.Heart(15), new(0xFF, 0xC6, 0xD4));
            Chalk(painter, inside.Right - 160, inside.Top + 62, -20, Ornament.Star(11), SKColors.White);
        }
        // Drawn after the clip has ended, because chalk and sponge reach down over the rail.
        Tray(painter, box);
    }

    public static void Cork(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas);
        var inside = Frame(canvas, box, new(0xF2, 0xCF, 0xA2), new(0xE9, 0xBF, 0x8E));
        using (new Surface(canvas).Inside(inside, Corner))
        {
            var random = new Random(3);
            SKColor[] grains = [new(0xD9, 0xA6, 0x72, 110), new(0xFF, 0xE6, 0xC4, 150), new(0xC9, 0x8F, 0x60, 80)];
            using var paint = new SKPaint { IsAntialias = true };
            for (var i = 0; i < 2600; i++)
            {
                paint.Color = grains[i % grains.Length];
                // The three random numbers are drawn in the order x, y, size; another call in
                // between would move all later grains.
                var (x, y, size) = (inside.Left + (float)random.NextDouble() * inside.Width, inside.Top + (float)random.NextDouble() * inside.Height, 1 + (float)random.NextDouble() * 2.2f);
                canvas.DrawOval(x, y, size * 1.5f, size, paint);
            }
        }
    }

    /// <returns>The area inside the frame.</returns>
    private static SKRect Frame(SKCanvas canvas, SKRect box, SKColor top, SKColor bottom)
    {
        var (surface, wood) = (new Surface(canvas), Tone.Of("#FFDDB4"));
        surface.Shadow(box, Radius, 14, 18, 90);
        surface.Round(box, Radius, wood.Light, wood.Base);
        surface.Edge(Surface.Inset(box, 1.5f), Radius - 1.5f, SKColors.White, 3);
        var inside = Surface.Inset(box, Rail);
        // Only a rim of 2.5 stays visible, since the face is painted over the rest next.
        surface.Round(Surface.Inset(inside, -2.5f), 14, wood.Line.WithAlpha(190));
        surface.Round(inside, Corner, top, bottom);
        using (surface.Inside(inside, Corner))
        {
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
            using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Style = SKPaintStyle.Stroke, StrokeWidth = 12, Color = wood.Line.WithAlpha(90) };
            // The stroke reaches 6 to either side of its path. At the left it covers 3 of the
            // face, at the top 4, while right and bottom begin 6 outside, so the shade falls from
            // the upper left.
            canvas.DrawRoundRect(new SKRect(inside.Left - 3, inside.Top - 2, inside.Right + 12, inside.Bottom + 12), 12, 12, paint);
        }
        return inside;
    }

    /// <summary>
    /// Disposes the shape, so each call needs a path of its own.
    /// </summary>
    private static void Chalk(Painter painter, float x, float y, float turn, SKPath shape, SKColor color)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, StrokeJoin = SKStrokeJoin.Round, Color = color.WithAlpha(215) };
        // Turning comes before moving, so the shape turns about its own origin and not about the
        // canvas's.
        using (painter.Space(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y)))) painter.Canvas.DrawPath(shape, line);
        shape.Dispose();
    }

    /// <summary>Draws three sticks of chalk and a sponge on the lower rail of the blackboard.</summary>
    private static void Tray(Painter painter, SKRect box)
    {
        // This is 3 above the face's lower edge: sticks, from y - 5 to y + 5, overlap the rail by
        // 2.
        var y = box.Bottom - Rail - 3;
        foreach (var (x, length, color) in ((float, float, string)[])[(60, 46, "#FFFFFF"), (118, 34, "#FFE48C"), (162, 40, "#FFB3C4")])
        {
            using var stick = Curve.Closed($"{x},{y - 5}! {x + length},{y - 5}! {x + length},{y + 5}! {x},{y + 5}!");
            painter.Shape(stick, Tone.Of(color), 3);
        }
        using var sponge = Curve.Closed($"{box.Right - 150},{y - 14}! {box.Right - 72},{y - 14}! {box.Right - 70},{y + 6}! {box.Right - 152},{y + 6}!");
        painter.Shape(sponge, Theme.Blue, 5);
    }
}
