/*
 * Paints two separate pictures, a garden and the front of the house, by stacking flat shapes from
 * back to front. Garden goes from sky through moon or clouds to hill, trees, lawn and flowers;
 * Front goes from chimney to eaves. Both share one painter on the given canvas, so a later call
 * covers an earlier one and the order of the statements is the depth of the scene.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws the idols' dormitory as a doll's house, open towards the viewer, with three floors of three rooms. The garden around it is a separate
/// picture for each time of the day.
/// </summary>
public sealed class DollHouse(SKCanvas canvas)
{
    private readonly Painter painter = new(canvas) { Line = 2.4f };

    public enum Hour { Morning, Afternoon, Night }

    /// <summary>Draws the garden behind the house, 1280 units wide. The grass begins at about y = 590.</summary>
    public void Garden(Hour hour)
    {
        // A new member of Hour needs its own arm in each switch here, because the discard arm
        // gives it night colours, while the moon, the glints and the fainter flowers depend on a
        // comparison with Hour.Night.
        SKColor[] sky = hour switch
        {
            Hour.Morning => [new(0x74, 0xC2, 0xFA), new(0xBF, 0xE8, 0xFF), new(0xFF, 0xF6, 0xE6)],
            Hour.Afternoon => [new(0xFF, 0xB3, 0x9C), new(0xFF, 0xD3, 0xA6), new(0xFF, 0xF1, 0xCF)],
            _ => [new(0x2B, 0x24, 0x66), new(0x4B, 0x40, 0x9A), new(0x8E, 0x7B, 0xD6)],
        };
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, 600), sky);
        var shade = hour switch { Hour.Morning => new SKColor(0xCF, 0xE2, 0xFF), Hour.Afternoon => new SKColor(0xFF, 0xD2, 0xC4), _ => new SKColor(0x7C, 0x6F, 0xC4) };
        if (hour == Hour.Night)
        {
            Sky.Glints(painter, new(0, Backdrop.Top, 1010, 420), 58, 4, SKColors.White, new(0xFF, 0xEE, 0xB8));
            painter.Glow(1130, 150, 130, 130, new(0xFF, 0xF3, 0xC4, 150));
            // Scales first and moves second, so the moon's own origin lands on 1130,150, the
            // centre of the glow. The space ends with this block, which keeps the scale away from
            // the hill and the trees.
            using var at = painter.Space(SKMatrix.CreateScale(2.1f, 2.1f).PostConcat(SKMatrix.CreateTranslation(1130, 150)));
            using var moon = Ornament.Moon();
            painter.Fill(moon, new(0xFF, 0xF6, 0xD0));
        }
        else
        {
            painter.Glow(170, 150, 300, 260, new(0xFF, 0xFD, 0xEC, 220));
            Sky.Cloud(painter, 130, 330, 300, 4, shade);
            Sky.Cloud(painter, 1150, 270, 320, 9, shade);
            Sky.Cloud(painter, 1010, 90, 200, 12, shade);
            Sky.Cloud(painter, 300, 70, 190, 7, shade);
        }
        var leaves = hour switch { Hour.Morning => "#A9E2B4", Hour.Afternoon => "#D9DC9C", _ => "#5D6BB0" };
        var grass = hour switch { Hour.Morning => "#BFEBB6", Hour.Afternoon => "#E6E3A6", _ => "#6A74BE" };
        using (var hill = Curve.Closed("-20,600! -20,520 120,478 300,510 640,470 960,506 1160,470 1300,516! 1300,600!")) painter.Shape(hill, Tone.Distant(leaves), 0);
        // The trees stand at y = 610, below the lawn's upper edge of 582 to 604, so the lawn drawn
        // next hides the feet of the trunks.
        foreach (var (x, size) in ((float, float)[])[(62, 1.1f), (1218, 1.15f), (176, 0.8f), (1110, 0.78f)]) Tree(x, 610, size, Tone.Distant(leaves));
        using (var lawn = Curve.Closed($"-20,{Backdrop.Bottom + 20}! -20,604 300,588 640,582 980,588 1300,604! 1300,{Backdrop.Bottom + 20}!")) painter.Shape(lawn, Tone.Distant(grass), 0);
        Flowers(hour);
    }

    /// <summary>
    /// Draws the roof and the walls of the house, 850 by 700 units. The game places the pictures of the rooms in front of the walls.
    /// </summary>
    public void Front()
    {
        using (var chimney = Curve.Closed("640,20! 700,20! 700,130! 640,130!")) painter.Shape(chimney, Tone.Distant("#FFD6C2"), 7);
        using (var roof = Curve.Closed("2,138! 96,26 130,12! 720,12! 754,26 848,138!"))
        {
            painter.Shape(roof, Tone.Distant("#FF9DB2"), 12, 4);
            using var inside = painter.Inside(roof);
            // Each stroke is one V-shaped tile, 42 wide and 16 deep, and odd rows shift by half a
            // tile: row 1, tile 0 runs 21,59 to 42,75 to 63,59. The rows start left of the roof
            // and end right of it, so they rely on being kept inside its outline.
            for (var y = 0; y < 5; y++)
                for (var x = -1; x < 22; x++) painter.Stroke($"{x * 42 + y % 2 * 21},{34 + y * 25} {x * 42 + 21 + y % 2 * 21},{50 + y * 25} {x * 42 + 42 + y % 2 * 21},{34 + y * 25}", 3, Tone.Distant("#FF9DB2").Shade, null, _ => 1);
        }
        using (var wall = Curve.Closed("12,136! 838,136! 838,698! 12,698!")) painter.Shape(wall, Tone.Distant("#FFF9F0"), 5);
        // Comes last because it covers the seam where the wall's top at 136 meets the roof's lower
        // edge at 138.
        using var eaves = Curve.Closed("-2,128! 852,128! 848,142! 2,142!");
        painter.Shape(eaves, Tone.Distant("#FFFFFF"), 4);
    }

    private void Tree(float x, float ground, float size, Tone leaves)
    {
        // Puts the origin at the foot of the trunk, so size grows the tree upwards from the
        // ground. With size 1.1 and ground 610 the top is at 610 - 226 * 1.1, about 361.
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, ground)));
        using (var trunk = Curve.Closed("-12,4! -8,-90! 8,-90! 12,4!")) painter.Shape(trunk, Tone.Distant("#DDB79A"), 5);
        using var crown = Curve.Closed("-70,-90 -84,-150 -44,-196 0,-226 44,-196 84,-150 70,-90 0,-70");
        painter.Shape(crown, leaves, 18, 3);
        foreach (var (dx, dy) in ((float, float)[])[(-36, -140), (14, -176), (38, -118), (-8, -104)]) painter.Stroke($"{dx - 14},{dy} {dx},{dy + 10} {dx + 14},{dy}", 4, leaves.Shade, null, Ribbon.Pen);
    }

    private void Flowers(Hour hour)
    {
        // The fixed seed puts the flowers in the same places at each hour. An extra or reordered
        // call to random would move them.
        var random = new Random(8);
        string[] colors = ["#FFB3C4", "#FFE08F", "#FFFFFF", "#D2C1FB"];
        for (var i = 0; i < 70; i++)
        {
            var (x, y) = (random.Next(1280), 630 + random.Next(200));
            using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
            // Flowers lower in the picture are larger, as if nearer: the radius is 4.35 at y = 630
            // and about 11.3 at y = 829.
            using var flower = Ornament.Star(4 + (y - 620) * 0.035f, 5, 0.62f);
            painter.Fill(flower, SKColor.Parse(colors[i % colors.Length]).WithAlpha(hour == Hour.Night ? (byte)130 : (byte)235));
        }
    }
}
