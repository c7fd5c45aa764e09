/*
 * Paints a card and the empty stamp fields on it, on a canvas and in a box that the caller
 * supplies. Draw layers the card itself, while Field paints a single stamp whose outline comes
 * from Perforated. The card is opaque where the fields lie, so it has to be drawn before them.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Scenery;

/// <summary>Draws the card on which new players collect stamps for their first missions.</summary>
public static class StampCard
{
    /// <summary>Distance between two holes of the stamps' perforated edge.</summary>
    private const float Tooth = 15;

    /// <summary>
    /// Works from the outside in: the shadow lies beneath the yellow card, and the cream sheet,
    /// inset by 15, leaves a yellow border that carries the thin white line at 8.5.
    /// </summary>
    public static void Draw(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 34, 14, 18, 90);
        surface.Round(box, 34, Surface.Mix(Theme.Yellow.Base, Theme.Yellow.Light, 0.5f), Theme.Yellow.Base);
        surface.Edge(Surface.Inset(box, 1.5f), 32, SKColors.White, 3);
        surface.Round(Surface.Inset(box, 15), 22, new(0xFF, 0xFD, 0xF5), new(0xFF, 0xF4, 0xDC));
        surface.Edge(Surface.Inset(box, 8.5f), 26, SKColors.White.WithAlpha(200), 2.5f);
    }

    /// <summary>Draws an empty field of the stamp card, shaped like a postage stamp.</summary>
    public static void Field(SKCanvas canvas, SKRect box)
    {
        using var edge = Perforated(box);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
        using (var shadow = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = new(0x9A, 0x6C, 0x50, 80) })
        {
            // Only the shadow is shifted down by 4. Restoring the canvas puts the paper, drawn
            // next from the same path, back in place above it.
            canvas.Save();
            canvas.Translate(0, 4);
            canvas.DrawPath(edge, shadow);
            canvas.Restore();
        }
        new Painter(canvas).Fill(edge, SKColors.White);
        new Surface(canvas).Edge(Surface.Inset(box, 9), 8, Theme.Edge, 2);
    }

    /// <summary>
    /// Cuts circles centred on the box's sides, so that half of each bites into the paper. The
    /// caller owns the returned path and disposes of it.
    /// </summary>
    private static SKPath Perforated(SKRect box)
    {
        using var paper = new SKPathBuilder();
        paper.AddRect(box);
        using var whole = paper.Detach();
        using var punched = new SKPathBuilder();
        // Holes start half a step from the corner: a width of 90 gives six, from 7.5 to 82.5. Only
        // multiples of 15 leave equal corners.
        foreach (var y in (float[])[box.Top, box.Bottom])
            for (var x = box.Left + Tooth / 2; x < box.Right; x += Tooth) punched.AddCircle(x, y, 4.2f);
        foreach (var x in (float[])[box.Left, box.Right])
            for (var y = box.Top + Tooth / 2; y < box.Bottom; y += Tooth) punched.AddCircle(x, y, 4.2f);
        using var holes = punched.Detach();
        // Op returns null when the operation fails; the stamp then keeps straight edges. The copy
        // is needed because whole is disposed of on return.
        return whole.Op(holes, SKPathOp.Difference) ?? new SKPath(whole);
    }
}
