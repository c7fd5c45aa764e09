/*
 * Paints the box and its lid as two independent pictures, each fitted to the rectangle it is
 * given. Both start with a shadow and a red rounded body that share the same corner radius, then
 * add their own details on top. The open box gets a paper bottom with an inner shadow; the lid
 * gets stars, crossed ribbons and a bow.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Scenery;

/// <summary>Draws the large box of the screen for received presents, seen from above: the open box, and its lid.</summary>
public static class GiftBox
{
    private const float Wall = 20, Radius = 30;

    /// <summary>Draws the open box. The picture can be stretched, because everything inside the box's walls is plain paper.</summary>
    public static void Draw(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, Radius, 14, 18, 90);
        surface.Round(box, Radius, Surface.Mix(Theme.Red.Base, Theme.Red.Light, 0.5f), Theme.Red.Base);
        surface.Edge(Surface.Inset(box, 1.5f), Radius - 1.5f, SKColors.White, 3);
        var inside = Surface.Inset(box, Wall);
        // This red shape is 2 units larger on each side than the paper drawn over it, so a thin
        // outline remains around the bottom.
        surface.Round(Surface.Inset(inside, -2), Radius - Wall + 10, Theme.Red.Line);
        surface.Round(inside, Radius - Wall + 8, new(0xFF, 0xFC, 0xF6), new(0xFF, 0xF1, 0xE8));
        Depth(canvas, inside);
    }

    /// <summary>Draws the shadow that the upper and the left wall of the box cast on its bottom.</summary>
    private static void Depth(SKCanvas canvas, SKRect inside)
    {
        using var _ = new Surface(canvas).Inside(inside, Radius - Wall + 8);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Style = SKPaintStyle.Stroke, StrokeWidth = 16, Color = new(0xC8, 0x6A, 0x9A, 90) };
        // The rectangle is shifted so that its 16 wide stroke enters the clip at the left and top,
        // by 4 and 6 units before blurring. At the right and bottom it starts 6 and 8 units
        // outside, where at most a trace of the blur shows.
        canvas.DrawRoundRect(new SKRect(inside.Left - 4, inside.Top - 2, inside.Right + 14, inside.Bottom + 16), Radius - Wall + 8, Radius - Wall + 8, paint);
    }

    public static void DrawLid(SKCanvas canvas, SKRect box)
    {
        var (painter, surface) = (new Painter(canvas) { Line = 3 }, new Surface(canvas));
        surface.Shadow(box, Radius, 18, 20, 110);
        surface.Round(box, Radius, Surface.Mix(Theme.Red.Base, Theme.Red.Light, 0.4f), Theme.Red.Base);
        // The ribbons run 9 units past the box so that their end outlines are cut off here. The
        // clip ends before the white edge, which then crosses the ribbon ends, and before the bow.
        using (surface.Inside(box, Radius))
        {
            Stars(painter, box);
            using (var across = Curve.Closed($"{box.Left - 9},{box.MidY - 42}! {box.Right + 9},{box.MidY - 42}! {box.Right + 9},{box.MidY + 42}! {box.Left - 9},{box.MidY + 42}!")) painter.Shape(across, Theme.Yellow, 8);
            using (var down = Curve.Closed($"{box.MidX - 42},{box.Top - 9}! {box.MidX + 42},{box.Top - 9}! {box.MidX + 42},{box.Bottom + 9}! {box.MidX - 42},{box.Bottom + 9}!")) painter.Shape(down, Theme.Yellow, 8);
        }
        surface.Edge(Surface.Inset(box, 1.5f), Radius - 1.5f, SKColors.White, 3);
        using var _ = painter.Space(SKMatrix.CreateScale(3.4f, 3.4f).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY - 10)));
        // The scale of 3.4 enlarges strokes too: 1.2 becomes about 4 units on the canvas, where 3
        // would become about 10.
        painter.Line = 1.2f;
        Ornament.Bow(painter, Theme.Yellow, 0.9f, SKColors.White);
    }

    private static void Stars(Painter painter, SKRect box)
    {
        using var star = Ornament.Star(17);
        // The grid grows with the box, and odd rows shift by half a column. A box of 300 by 200
        // gets 3 rows of 4 stars; the last column is centred at 332, past the right edge, so the
        // caller's clip is needed. The angle comes from row and column, so the pattern is the same
        // on each run.
        for (var row = 0; row * 74 < box.Height; row++)
            for (var column = 0; column * 96 < box.Width; column++)
                using (painter.Space(SKMatrix.CreateRotationDegrees(row * 40 + column * 25).PostConcat(SKMatrix.CreateTranslation(box.Left + 44 + column * 96 + row % 2 * 48, box.Top + 40 + row * 74))))
                    painter.Fill(star, SKColors.White.WithAlpha(80));
    }
}
