/*
 * Draws a shelf with books, a plush and a trophy, and the covers of two single books, each from
 * 0,0 in its own units, so that the caller decides where they go. Everything is painted from back
 * to front, and later shapes hide the ends of earlier ones. All methods share one painter, whose
 * line width has to be 3 again after each of them. Box, Leaves and Cover build the parts that the
 * pictures have in common.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>Draws the shelf of the common room enlarged, and the two books that the player can take from it.</summary>
internal sealed class Bookshelf(SKCanvas canvas)
{
    /// <summary>
    /// The outlines of the books are written as plain numbers that reach 236 to the right and 312
    /// down, so changing BookWidth or BookHeight does not resize them.
    /// </summary>
    public const float Width = 1080, Height = 500, BookWidth = 236, BookHeight = 312;

    /// <summary>Height (y) of the board on which everything stands.</summary>
    private const float Board = 462;

    private static readonly string[] spines = ["#FF9DB2", "#FFD779", "#8CCBF7", "#B9A2F5", "#86DCC8", "#FFB98A"];

    private readonly Painter painter = new(canvas) { Line = 3 };

    public void Draw()
    {
        var wood = Tone.Distant("#FFE3C2");
        new Surface(canvas).Shadow(new(6, 10, Width - 6, Height), 18, 8, 14, 110);
        Box(10, 10, Width - 10, Height - 10, Tone.Distant("#FFF1DE"), 0);
        // The shadow of the upper board on the back of the shelf.
        Sky.Fill(canvas, new(24, 30, Width - 24, 96), new SKColor(0xD9, 0xA9, 0x8A, 120), new SKColor(0xD9, 0xA9, 0x8A, 0));
        Garland.Hang(painter, 300, 540, 52);
        Garland.Hang(painter, 540, 780, 52);
        Row(40, 5, 3, 0);
        Row(866, 5, 11, 2);
        // The matrix scales first and moves afterwards, so 226 and Board - 62 are units of the
        // shelf and are not multiplied by 1.7.
        using (painter.Space(SKMatrix.CreateScale(1.7f, 1.7f).PostConcat(SKMatrix.CreateTranslation(226, Board - 62)))) new Furniture(canvas).Plush("#FFD7E1");
        using (painter.Space(SKMatrix.CreateScale(1.8f, 1.8f).PostConcat(SKMatrix.CreateTranslation(828, Board - 42)))) new Furniture(canvas).Trophy();
        // The boards come last because they hide what reaches into them. The leaning book on the
        // right ends at x = 1035, but its top tilts to about 1063, behind the side that starts at
        // 1054.
        Box(4, 2, Width - 4, 30, wood, 8);
        Box(4, Board, Width - 4, Height - 2, wood, 10);
        Box(2, 4, 26, Height - 4, wood, 8);
        Box(Width - 26, 4, Width - 2, Height - 4, wood, 8);
    }

    /// <summary>Draws the book with the idols' profiles: a ring binder with a coloured tab for each idol.</summary>
    public void IdolFile()
    {
        var cover = Theme.Red;
        foreach (var idol in Cast.All)
        {
            // Ids count from 1. Tabs are 23 high and start 29 apart, which leaves gaps of 6: id 1
            // goes from 26 to 49, id 2 from 55 to 78.
            var y = 26 + (idol.Id - 1) * 29;
            using var tab = Curve.Closed($"200,{y}! 232,{y}! 236,{y + 5} 236,{y + 18} 232,{y + 23}! 200,{y + 23}!");
            painter.Shape(tab, Tone.Of(idol.Key), 4);
        }
        // Pages and cover are painted over the tabs, so that these show from x = 218 on and seem
        // to be fixed inside the book.
        Leaves(18, 10, 218, 302);
        Cover(cover, 216);
        using (painter.Space(SKMatrix.CreateTranslation(122, 132)))
        {
            using var plate = Ornament.Star(78, 14, 0.95f);
            painter.Shape(plate, Theme.White.WithLine(cover.Line), 6);
            using var star = Ornament.Star(54);
            painter.Shape(star, Theme.Yellow, 8, 2);
            painter.Glow(-16, -14, 14, 10, SKColors.White.WithAlpha(220));
        }
        var surface = new Surface(canvas);
        surface.Round(new(52, 234, 194, 276), 8, new(0xFF, 0xFD, 0xF6));
        foreach (var y in (float[])[248, 262]) painter.Stroke($"66,{y} {(y < 250 ? 180 : 150)},{y}", 4, new(0xD9, 0xCE, 0xF6), null, static _ => 1);
    }

    /// <summary>Draws the book with the illustrations of stories: an album with a window in its cover.</summary>
    public void StillAlbum()
    {
        var cover = Theme.Blue;
        Leaves(18, 10, 228, 302);
        // The ribbon is painted before the cover, which ends at y = 307, so just its tip hangs out
        // below.
        using (var ribbon = Curve.Closed("170,296! 192,296! 192,312! 181,306! 170,312!")) painter.Shape(ribbon, Theme.Red, 3);
        Cover(cover, 228);
        var window = new SKRect(46, 74, 210, 174);
        var surface = new Surface(canvas);
        surface.Round(Surface.Inset(window, -9), 8, SKColors.White);
        canvas.Save();
        // The clip is set before the canvas is scaled, because the window is measured in units of
        // the book.
        canvas.ClipRect(window);
        canvas.Translate(window.Left, window.Top - 2);
        canvas.Scale(window.Width / 1180);
        // This shift happens in units of the picture, as it follows the scaling: the window shows
        // the picture from x = 50 to 1230.
        canvas.Translate(-50, 0);
        Still.Draw(canvas, 1);
        canvas.Restore();
        Corners(Surface.Inset(window, -9), Theme.Yellow.Base, 26);
        using (painter.Space(SKMatrix.CreateTranslation(128, 236)))
            foreach (var (x, size) in ((float, float)[])[(-40, 13), (0, 19), (40, 13)])
            {
                using var star = Ornament.Star(size);
                using var _ = painter.Space(SKMatrix.CreateTranslation(x, 0));
                painter.Fill(star, SKColors.White.WithAlpha(230));
            }
    }

    /// <summary>Draws four paper corners that hold a photograph.</summary>
    public void Corners(SKRect box, SKColor color, float size)
    {
        // The signs point from each corner into the box. For the corner at 37,65 and a size of 26,
        // the triangle has its points at 33,61, 63,61 and 33,91, so it sticks out by 4 units.
        foreach (var (x, y, right, down) in ((float, float, float, float)[])[(box.Left, box.Top, 1, 1), (box.Right, box.Top, -1, 1), (box.Right, box.Bottom, -1, -1), (box.Left, box.Bottom, 1, -1)])
        {
            using var corner = Curve.Closed($"{x - right * 4},{y - down * 4}! {x + right * size},{y - down * 4}! {x - right * 4},{y + down * size}!");
            painter.Line = 1.6f;
            painter.Shape(corner, Tone.Of(color), 3);
        }
        // Puts back the width that the painter was created with, as other shapes use the same
        // painter. Both numbers must be changed together.
        painter.Line = 3;
    }

    /// <summary>Draws the front cover of a book, with its spine on the left.</summary>
    private void Cover(Tone tone, float right)
    {
        using var cover = Curve.Closed($"4,8! 8,3! {right - 12},3! {right},14! {right},296! {right - 12},307! 8,307! 4,302!");
        painter.Shape(cover, tone, 10, 2);
        // Keeps the spine, the groove and the shine within the rounded cover until the method
        // ends, as the strips below run on to y = 312.
        using var inside = painter.Inside(cover);
        canvas.DrawRect(4, 0, 26, 312, new() { Color = tone.Shade.WithAlpha(150) });
        painter.Stroke("33,0 33,312", 2.4f, tone.Line.WithAlpha(90), null, static _ => 1);
        painter.Stroke("37,0 37,312", 3, SKColors.White.WithAlpha(90), null, static _ => 1);
        new Surface(canvas).Round(new(44, 8, right - 12, 58), 20, SKColors.White.WithAlpha(70), SKColors.White.WithAlpha(0));
    }

    /// <summary>Draws the pages between the covers of a book.</summary>
    private void Leaves(float left, float top, float right, float bottom)
    {
        Box(left, top, right, bottom, Tone.Distant("#FFFDF6"), 4);
        for (var x = right - 9; x < right; x += 3) painter.Stroke($"{x},{top + 4} {x},{bottom - 4}", 1, new(0xD9, 0xCE, 0xE6), null, static _ => 1);
    }

    private void Row(float x, int count, int seed, int leaning)
    {
        for (var i = 0; i < count; i++)
        {
            // Sizes come from remainders instead of random numbers, so the picture is the same
            // each time. Widths are 26 to 37 and heights 236 to 327: seed 3 starts with a book of
            // 35 by 305.
            var width = 26 + (i * 7 + seed * 3) % 12;
            var height = 236 + (i * 37 + seed * 23) % 92;
            var tone = Tone.Distant(spines[(i + seed) % spines.Length]);
            // Any value of leaning above 0 tilts the last book by 6 degrees. It turns around its
            // lower right corner, so its top moves away from the row and no corner sinks below the
            // board.
            using (painter.Space(SKMatrix.CreateRotationDegrees(i == count - 1 && leaning > 0 ? 6 : 0, x + width, Board)))
            {
                Box(x, Board - height, x + width, Board, tone, 6);
                foreach (var y in (float[])[24, 34, height - 26]) painter.Stroke($"{x + 3},{Board - height + y} {x + width - 3},{Board - height + y}", 4, SKColors.White.WithAlpha(170), null, static _ => 1);
                using var at = painter.Space(SKMatrix.CreateTranslation(x + width / 2, Board - height * 0.5f));
                using var star = Ornament.Star(width * 0.3f);
                painter.Fill(star, SKColors.White.WithAlpha(200));
            }
            x += width + 2;
        }
    }

    private void Box(float left, float top, float right, float bottom, Tone tone, float shade)
    {
        using var box = Curve.Closed($"{left},{top}! {right},{top}! {right},{bottom}! {left},{bottom}!");
        painter.Shape(box, tone, shade);
    }
}
