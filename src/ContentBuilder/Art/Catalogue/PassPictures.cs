/*
 * Draws the parts of the pass in layers, from back to front, so the order of the calls within each
 * method matters. All pairs each drawing method with a size, and the method receives that size as
 * its box. Pass and Strap work from the box, while the stars of Photo and the shapes of Clip have
 * fixed coordinates that fit only the present sizes.
 */
using System.Numerics;
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the stage pass, on which players see each other's profile. Parts that the game tints in an idol's colour are white.</summary>
internal static class PassPictures
{
    private const string Atlas = "Tivane/View/Social/Pass/Pass.atlas";
    /// <summary>
    /// Width of the sleeve that shows around the paper. The paper's corner radius shrinks by the
    /// same amount, 36 - 10 = 26, so both corners curve around one centre.
    /// </summary>
    private const float Plastic = 10;

    private static readonly SKColor Pale = new(0xEC, 0xE8, 0xF4);

    /// <summary>
    /// The pass has a border of 48, more than its corner radius of 36, so stretching leaves the
    /// corners round.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        // The pass itself: paper in a clear plastic sleeve.
        new("Tivane/View/Social/Pass/pass.png", 120, 120, Pass) { Atlas = Atlas, Reach = 40, Border = new Vector4(48) },
        new("Tivane/View/Social/Pass/photo.png", 340, 436, Photo) { Atlas = Atlas },
        new("Tivane/View/Social/Pass/strap.png", 380, 346, Strap) { Atlas = Atlas, Reach = 8 },
        new("Tivane/View/Social/Pass/clip.png", 84, 92, Clip) { Atlas = Atlas, Reach = 12 },
    ];

    private static void Pass(SKCanvas canvas, SKRect box)
    {
        const float radius = 36;
        var surface = new Surface(canvas);
        surface.Shadow(box, radius, 10, 14, 90);
        surface.Round(box, radius, SKColors.White.WithAlpha(150));
        surface.Edge(Surface.Inset(box, 1), radius - 1, SKColors.White.WithAlpha(230), 2);
        // A negative inset makes the rectangle larger, so this line runs just outside the sleeve.
        // The radius grows by the same half unit.
        surface.Edge(Surface.Inset(box, -0.5f), radius + 0.5f, Theme.Edge, 1);
        var paper = Surface.Inset(box, Plastic);
        surface.Round(paper, radius - Plastic, SKColors.White, new SKColor(0xF6, 0xF2, 0xFF));
        surface.Edge(Surface.Inset(paper, -0.5f), radius - Plastic + 0.5f, Theme.Edge, 1);
    }

    /// <summary>Draws the background of the photo on the pass: dots, and stars at the edges.</summary>
    private static void Photo(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas);
        using var shape = new SKRoundRect(box, 24, 24);
        // Everything drawn after this is cut to the round corners, which is why the background
        // below can have a radius of 0.
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, true);
        new Surface(canvas).Round(box, 0, SKColors.White, Pale);
        // Rows of dots that become larger towards the lower edge.
        using (var ink = new SKPaint { IsAntialias = true, Color = new(0xD8, 0xD2, 0xEA, 120) })
            for (var row = 0; row * 22 < box.Height + 22; row++)
                for (var x = row % 2 * 19f; x < box.Width + 19; x += 38) canvas.DrawCircle(x, row * 22, 2 + 9 * row * 22 / box.Height, ink);
        // Comes after the dots to lighten them around 170,183, and before the stars, which stay on
        // top.
        painter.Glow(box.MidX, box.Height * 0.42f, 210, 210, SKColors.White.WithAlpha(235));
        // Positions are in units of the 340 by 436 box, and turns are in degrees.
        foreach (var (left, top, size, turn) in ((float, float, float, float)[])[(38, 44, 17, -14), (304, 60, 22, 16), (66, 92, 9, 20), (288, 392, 26, -10), (44, 380, 15, 12), (250, 30, 8, 0)])
        {
            // The star first turns around its own centre and then moves to its place. In the
            // reverse order it would swing around the corner of the picture.
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(left, top)));
            using var star = Ornament.Star(size);
            painter.Fill(star, SKColors.White.WithAlpha(230));
        }
    }

    /// <summary>Draws both ends of the ribbon on which the pass hangs.</summary>
    private static void Strap(SKCanvas canvas, SKRect box)
    {
        // The lean is the sideways shift for each unit of height.
        const float width = 46, lean = 0.46f;
        // Outer end of the band at the upper edge, counted from the middle: 0.46 * 346 + 23 =
        // 182.16, just within the half width of 190.
        var top = lean * box.Height + width / 2;
        var painter = new Painter(canvas) { Line = 1.6f };
        // Both bands end at -23 to 23 around the middle of the lower edge. The right one is drawn
        // last and lies over the left one there.
        foreach (var side in (float[])[-1, 1])
        {
            // Mirrors x for the left band and moves it to the middle of the box, so one outline
            // serves both sides.
            SKPoint Map(SKPoint p) => new(box.MidX + p.X * side, p.Y);
            using var band = Curve.Closed($"{top - width},0! {top},0! {width / 2},{box.Height}! {-width / 2},{box.Height}!", Map);
            painter.Shape(band, new(side < 0 ? Pale : SKColors.White, new(0xDC, 0xD6, 0xE8), SKColors.White, new(0x9A, 0x90, 0xB4)), 3);
            using (painter.Inside(band))
            {
                // Two seams, 7 units from either side of the band. Their ends shift by the same
                // 159.16 as the band's, which keeps them parallel to it.
                foreach (var edge in (float[])[7, width - 7]) painter.Stroke($"{top - width + edge},0 {edge - width / 2},{box.Height}", 2, new(0xB9, 0xAF, 0xD0, 190), Map, static _ => 1);
                // With a height of 346, the stars are at 26, 78, 130, 182, 234 and 286; the last
                // 40 units stay free.
                for (var y = 26f; y < box.Height - 40; y += 52)
                {
                    // Puts the star on the middle line of the band, 147.2 from the centre at y =
                    // 26 and nearing 0 at the lower edge. The turn of 24 degrees follows the
                    // slant, as the arctangent of 0.46 is about 24.7.
                    using var at = painter.Space(SKMatrix.CreateRotationDegrees(side * 24).PostConcat(SKMatrix.CreateTranslation(box.MidX + side * lean * (box.Height - y), y)));
                    using var star = Ornament.Star(9);
                    painter.Fill(star, new(0xC6, 0xBC, 0xDC));
                }
            }
        }
    }

    /// <summary>Draws the clip that holds the pass at a slot in its upper edge.</summary>
    private static void Clip(SKCanvas canvas, SKRect box)
    {
        var (painter, metal) = (new Painter(canvas) { Line = 2 }, Tone.Of("#DDE3F2").WithLine(new(0x6E, 0x6A, 0x92)));
        // From here x counts from the middle and y from the upper edge.
        using var _ = painter.Space(SKMatrix.CreateTranslation(box.MidX, 0));
        using (var slot = Curve.Closed("-24,70! 24,70! 28,76 24,82! -24,82! -28,76")) painter.Fill(slot, new(0xA9, 0x9C, 0xCF));
        using (var plate = Curve.Closed("-30,4! 30,4! 32,24 18,32! -18,32! -32,24")) painter.Shape(plate, metal, 5);
        painter.Stroke("-20,12 0,10 20,12", 3, SKColors.White, null, static _ => 1);
        // A wide ring goes through the slot. A star on the plate holds it.
        const string ring = "-14,30 -25,60 -20,76! 20,76! 25,60 14,30";
        // The same path is stroked twice: 10 wide in the line colour, then 6 wide in the base
        // colour. This leaves an outline of 2 on each side, like the painter's Line.
        painter.Stroke(ring, 10, metal.Line, null, static _ => 1);
        painter.Stroke(ring, 6, metal.Base, null, static _ => 1);
        painter.Stroke("-15,36 -18,48 -17,60", 2, SKColors.White, null, static _ => 1);
        using (painter.Space(SKMatrix.CreateTranslation(0, 22)))
        {
            using var star = Ornament.Star(15);
            painter.Shape(star, Theme.Yellow, 3);
        }
    }
}
