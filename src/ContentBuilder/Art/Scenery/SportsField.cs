/*
 * Paints the field from far to near: sky and clouds, a row of trees, the lawn, the track, flowers
 * and finally the garlands. The lawn has to follow the trees because it hides their lower ends,
 * and the track has to follow the mown stripes that run beneath it. Trees and Daisies draw from
 * generators with fixed seeds, so adding, removing or reordering a Next call shifts the later
 * values and changes the picture.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws a sports field with four running lanes from left to right. The finish line is at x = <see cref="Finish"/>; the lawn in front is free for
/// figures.
/// </summary>
public sealed class SportsField(SKCanvas canvas)
{
    /// <summary>
    /// Left edge of the chequered strip, which is 24 wide and so ends at 656.
    /// </summary>
    public const float Finish = 632;

    /// <summary>
    /// Lanes is the upper edge of the first lane and Lane the height of one, so the four lanes fill
    /// 210 to 530.
    /// </summary>
    private const float Horizon = 184, Lanes = 210, Lane = 80;
    private const int LaneCount = 4;

    private readonly Painter painter = new(canvas) { Line = 1.8f };

    public void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Horizon), new(0x52, 0xAE, 0xF6), new(0x8F, 0xD3, 0xFF), new(0xEC, 0xFA, 0xFF));
        Sky.Cloud(painter, 190, 150, 380, 12);
        Sky.Cloud(painter, 620, 60, 260, 5);
        Sky.Cloud(painter, 1060, 140, 460, 21);
        Trees();
        Sky.Fill(canvas, new(0, Horizon, 1280, Backdrop.Bottom), new(0xB4, 0xE8, 0xAE), new(0x9B, 0xDD, 0xA4), new(0xA9, 0xE4, 0xAC));
        Lawn();
        Track();
        Daisies();
        Garland.Hang(painter, -30, 430, 88);
        Garland.Hang(painter, 430, 850, 84);
        Garland.Hang(painter, 850, 1310, 80);
    }

    private void Trees()
    {
        var random = new Random(14);
        for (var i = 0; i < 34; i++)
        {
            // The upper bound of Next is exclusive: the shift is -8 to 8 and the radius 24 to 45.
            // The last tree stands near x = 1287, so the row runs past the right edge.
            var (x, radius) = (i * 39f + random.Next(-8, 9), 24f + random.Next(22));
            // The outline is given in units of the radius and mapped to the horizon. With radius
            // 30 it spans 145 to 196; the lawn later covers the part below 184.
            using var tree = Curve.Closed("-1,0.4! -1,-0.6 -0.5,-1.3 0.5,-1.3 1,-0.6 1,0.4!", point => new(x + point.X * radius, Horizon + point.Y * radius));
            painter.Shape(tree, Tone.Distant(i % 3 == 0 ? "#8FD8AE" : i % 3 == 1 ? "#A4E2B0" : "#B9EBBB"), 6);
        }
    }

    /// <summary>Draws the light stripes of a freshly mown lawn.</summary>
    private void Lawn()
    {
        using var light = new SKPaint { IsAntialias = true, Color = new(0xFF, 0xFF, 0xE6, 46) };
        for (var x = -900; x < 2200; x += 240)
        {
            // The upper corners lie halfway between the lower ones and x = 640, so the stripes
            // converge towards the middle. For x = -900 the foot spans -900 to -780 and the top
            // -130 to -70.
            using var stripe = Curve.Closed($"{640 + (x - 640) * 0.5f},{Horizon}! {640 + (x - 520) * 0.5f},{Horizon}! {x + 120},{Backdrop.Bottom}! {x},{Backdrop.Bottom}!");
            canvas.DrawPath(stripe, light);
        }
    }

    private void Track()
    {
        var bottom = Lanes + LaneCount * Lane;
        // One white sheet supplies the lines: the lanes leave 2 free above and below, so 4 shows
        // between two lanes and 8 at the outer edges.
        canvas.DrawRect(0, Lanes - 6, 1280, bottom - Lanes + 12, new() { Color = SKColors.White });
        for (var i = 0; i < LaneCount; i++)
        {
            var y = Lanes + i * Lane;
            Sky.Fill(canvas, new(0, y + 2, 1280, y + Lane - 2), i % 2 == 0 ? new(0xFF, 0xA8, 0x94) : new(0xFF, 0xB4, 0x9E), i % 2 == 0 ? new(0xFF, 0xB6, 0xA2) : new(0xFF, 0xC1, 0xAC));
        }
        const float check = 8;
        using var dark = new SKPaint { Color = new(0x6B, 0x5A, 0x9A) };
        canvas.DrawRect(Finish, Lanes, check * 3, bottom - Lanes, new() { Color = SKColors.White });
        // Even rows darken columns 0 and 2, odd rows column 1. The height of 320 gives 40 rows of
        // squares.
        for (var row = 0; row * check < bottom - Lanes; row++)
            for (var column = row % 2; column < 3; column += 2)
                canvas.DrawRect(Finish + column * check, Lanes + row * check, check, check, dark);
    }

    private void Daisies()
    {
        var random = new Random(8);
        for (var i = 0; i < 70; i++)
        {
            // Heights run from 552 to 839, which keeps the flowers' centres below the track's
            // white edge at 536.
            var y = 552 + random.Next(288);
            using var _ = painter.Space(SKMatrix.CreateScale(0.5f, 0.4f).PostConcat(SKMatrix.CreateTranslation(random.Next(1280), y)));
            using var flower = Ornament.Star(15, 6, 0.66f);
            painter.Fill(flower, i % 4 == 0 ? new(0xFF, 0xD3, 0xDF) : SKColors.White);
            painter.Glow(0, 0, 6, 6, new(0xFF, 0xC8, 0x4A));
        }
    }
}
