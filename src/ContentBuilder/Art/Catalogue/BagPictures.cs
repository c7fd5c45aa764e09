/*
 * Draws an open bag in layers: shadow, handle, dark inside, belongings, then the front, which
 * hides the lower ends of what sticks out. Stitches, two patches and a sheet of paper go on the
 * front last. All offers the single picture, and its drawing method Draw calls Handle, Things and
 * Stitches on the same canvas. The layout rests on the shared constants and not on the box that is
 * passed in.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>The picture of an open bag, the background of the screen that lists the player's items.</summary>
internal static class BagPictures
{
    /// <summary>
    /// Opening is the height of the bag's rim at its sides, and Hem the distance from there down to
    /// the seam. The seam thus starts at y 78, and the paper's upper edge follows at 34 + 44 + 26 =
    /// 104.
    /// </summary>
    private const float Width = 980, Height = 560, Opening = 34, Hem = 44;

    public static IEnumerable<Picture> All => [new("Tivane/View/Reward/bag.png", Width, Height, Draw) { Reach = 110, Scale = 1.5f }];

    private static void Draw(SKCanvas canvas, SKRect box)
    {
        var (painter, cloth, handle) = (new Painter(canvas) { Line = 3 }, Theme.Mint, Tone.Of("#FFF3DC").WithLine(Theme.Mint.Line));
        new Surface(canvas).Shadow(new(12, 60, Width - 12, Height), 60, 16, 20, 110);
        Handle(painter, handle, -64, 236);
        // The back rim rises to y 12 in the middle and the front rim sinks to 48, and the inside
        // shows between them.
        using (var inside = Curve.Closed($"26,{Opening}! {Width / 2},{Opening - 22} {Width - 26},{Opening}! {Width - 26},{Opening + 60}! 26,{Opening + 60}!")) painter.Shape(inside, cloth with { Base = cloth.Shade }, 0);
        Things(painter);
        using var front = Curve.Closed($"22,{Opening}! {Width / 2},{Opening + 14} {Width - 22},{Opening}! {Width - 6},{Height - 110} {Width - 24},{Height - 22} {Width - 110},{Height}! 110,{Height}! 24,{Height - 22} 6,{Height - 110}");
        painter.Shape(front, cloth, 14, 3);
        using (painter.Inside(front))
        {
            painter.Stroke($"0,{Opening + Hem} {Width / 2},{Opening + Hem + 14} {Width},{Opening + Hem}", 3, cloth.Shade, null, static _ => 1);
            Stitches(canvas, Opening + Hem - 9);
        }
        foreach (var side in (float[])[-1, 1])
        {
            // A patch with a heart on each side of the bag's front, like those that hold a handle.
            using var patch = Curve.Closed("-25,0! 25,0! 25,58! 0,72! -25,58!", p => new(Width / 2 + side * 318 + p.X, Opening + 10 + p.Y));
            painter.Shape(patch, handle, 5);
            using var at = painter.Space(SKMatrix.CreateTranslation(Width / 2 + side * 318, Opening + 40));
            using var heart = Ornament.Heart(12);
            painter.Shape(heart, Theme.Red, 3);
        }
        // White paper on the front of the bag. The game lists the items on it.
        var paper = new SKRect(38, Opening + Hem + 26, Width - 38, Height - 30);
        var surface = new Surface(canvas);
        // A negative inset enlarges the paper by 5 on each side to form a rim. Its corner radius
        // grows by the same 5, from 28 to 33, so the rim is equally wide around the corners.
        surface.Round(Surface.Inset(paper, -5), 33, cloth.Shade);
        surface.Round(paper, 28, SKColors.White, new SKColor(0xF4, 0xF0, 0xFF));
    }

    /// <summary>Draws a handle from one side of the bag to the other, above its opening.</summary>
    private static void Handle(Painter painter, Tone tone, float top, float reach)
    {
        // Both ends lie 40 below the rim, where the inside and the front are drawn over them, so
        // the handle seems to come out of the bag.
        Points way = $"{Width / 2 - reach},{Opening + 40} {Width / 2 - reach + 6},{top + 40} {Width / 2 - reach + 70},{top} {Width / 2 + reach - 70},{top} {Width / 2 + reach - 6},{top + 40} {Width / 2 + reach},{Opening + 40}";
        using var band = Ribbon.Along(way, 30, static _ => 1);
        painter.Shape(band, tone, 5);
    }

    /// <summary>Draws some things that stick out of the bag.</summary>
    private static void Things(Painter painter)
    {
        var things = new Belongings(painter);
        Put(118, 18, -10, 1.05f, () => things.Notebook(Theme.Red, IconKind.Rock));
        Put(216, 22, 8, 1, things.GlowStick);
        Put(Width - 214, 24, -6, 1, () => things.Ticket(Theme.Blue));
        Put(Width - 118, 14, 12, 1.05f, () => things.Notebook(Theme.Blue, IconKind.Ballade));

        void Put(float x, float y, float turn, float scale, Action draw)
        {
            // The order matters: the thing is scaled and turned around its own origin first and
            // moved to its place last. Moving first would swing it around the corner of the
            // picture.
            using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateRotationDegrees(turn)).PostConcat(SKMatrix.CreateTranslation(x, y)));
            draw();
        }
    }

    private static void Stitches(SKCanvas canvas, float y)
    {
        // Round caps lengthen each dash by 1.5 at both ends, so 12 on and 9 off look like stitches
        // of 15 with gaps of 6.
        using var dash = SKPathEffect.CreateDash([12, 9], 0);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(210), PathEffect = dash };
        // The line has the same sag of 14 as the seam below it and so stays parallel. It spans the
        // full width and relies on the caller's clip to end at the bag's sides.
        using var line = Curve.Open($"0,{y} {Width / 2},{y + 14} {Width},{y}");
        canvas.DrawPath(line, paint);
    }
}
