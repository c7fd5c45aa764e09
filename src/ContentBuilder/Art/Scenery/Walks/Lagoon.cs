/*
 * Supplies a shallow sea with islands to WalkLandscape, which calls the overrides for sky,
 * distance, water and lights. Far sets islands, a striped tower and boats on a strip of water; Bed
 * and Ground paint the nearer water and what shimmers in it. FarLights and GroundLights add lamps
 * and lanterns at places that fit these shapes. The boats and the low sun at x = 760 are written
 * out in two methods each, so a change to one needs the same change in the other.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>Training landscape for cards of rarity R: shallow tropical water, with islands at the horizon.</summary>
internal sealed class Lagoon() : WalkLandscape("R", "RP")
{
    protected override bool HasSunset => true;

    protected override SKColor[] Air(bool isEvening) => isEvening ? [C("#4A3F9C"), C("#B5629F"), C("#FF9A7E"), C("#FFDC9C")] : [C("#3FA6F2"), C("#7FCBFC"), C("#E4F8FF")];

    protected override void Clouds(Painter painter, bool isEvening)
    {
        // Null passes no shade to the clouds by day. The cast gives the variable its nullable
        // type, which null alone could not do.
        var shade = isEvening ? C("#C39BE4") : (SKColor?)null;
        // Comes before the clouds, so that they drift in front of the glow. GroundLights puts its
        // reflection at the same x.
        if (isEvening) painter.Glow(760, 214, 260, 150, C("#FFF0B4"));
        Sky.Cloud(painter, 330, 196, 420, 5, shade);
        Sky.Cloud(painter, 1060, 190, 330, 33, shade);
        Sky.Cloud(painter, 700, 70, 180, 8, shade);
    }

    protected override void Far(Painter painter)
    {
        // Has to precede the islands and boats, which stand on this water. Its lower colour
        // returns as the first colour in Bed.
        Sky.Fill(painter.Canvas, new(0, 206, Period, 300), C("#4DB9EC"), C("#7BDCF0"));
        Island(painter, 230, 212, 1);
        Island(painter, 980, 210, 0.7f);
        using (var tower = Curve.Closed("1006,206! 1010,146! 1024,146! 1028,206!"))
        {
            painter.Shape(tower, Tone.Distant("#FFFFFF"), 4);
            // The stripes run from 1000 to 1034, wider than the tower, and the clip trims them to
            // its slanted sides.
            using (painter.Inside(tower))
                foreach (var y in (float[])[160, 184]) painter.Stroke($"1000,{y} 1034,{y}", 10, C("#FF9DAE"), null, static _ => 1);
        }
        using (var cap = Curve.Closed("1008,146! 1017,130! 1026,146!")) painter.Shape(cap, Tone.Distant("#FF9DAE"), 2);
        // The origin is a point on the water line, with the sails above it and the hull below.
        // Scaling before moving leaves the small boats on the same line at 214.
        foreach (var (x, size) in ((float, float)[])[(520, 1), (690, 0.6f), (1170, 0.8f)])
            using (painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, 214))))
            {
                using var sail = Curve.Closed("0,0! 0,-52! 28,-4!");
                painter.Fill(sail, SKColors.White);
                using var jib = Curve.Closed("-5,-2! -5,-40! -20,-4!");
                painter.Fill(jib, C("#FFE2E8"));
                using var hull = Curve.Closed("-24,2! 32,2! 22,12 -16,12");
                painter.Fill(hull, C("#FF9DAE"));
            }
    }

    protected override void Bed(Painter painter)
    {
        Sky.Fill(painter.Canvas, new(-1, Horizon, Period + 1, 560), C("#7BDCF0"), C("#9FEBEE"), C("#C6F5EA"));
        // Continues at 560 with the colour that ends the fill above, and from there passes from
        // water to sand.
        Sky.Fill(painter.Canvas, new(-1, 560, Period + 1, Backdrop.Bottom), C("#C6F5EA"), C("#FFF1D2"));
    }

    protected override void Ground(Painter painter)
    {
        // Bright lines of sunlight on the sand under the waves.
        Scatter(150, 4, Horizon + 4, 800, (x, y, size, random) =>
        {
            // Gives 40 to 99 before scaling. The length is drawn before the opacity, which runs
            // from 70 to 159 and so fits into a byte; swapping the two calls would change the
            // pattern.
            var length = (40 + random.Next(60)) * size;
            painter.Stroke($"{x},{y} {x + length * 0.5f},{y - 5 * size} {x + length},{y}", 3.4f * size, SKColors.White.WithAlpha((byte)(70 + random.Next(90))));
        });
        Scatter(14, 17, 420, 830, (x, y, size, random) =>
        {
            // Turns the star first and flattens it afterwards, so that it appears to lie on the
            // bottom at any angle.
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(70)).PostConcat(SKMatrix.CreateScale(size, size * 0.6f)).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var star = Ornament.Star(15, 5, 0.5f);
            painter.Fill(star, C(random.Next(2) == 0 ? "#FFB59C" : "#FFA9C2").WithAlpha(170));
        });
    }

    protected override void FarLights(Lights lights)
    {
        // Sits inside the tower's cap, which spans 130 to 146 in height around x = 1017.
        lights.Lamp(1017, 140, 6, C("#FFE08A"));
        // The offset and the lamp shrink with the boat: for size 0.6 the lamp hangs 10.8 left of
        // the boat's origin, at x = 679.2.
        foreach (var (x, size) in ((float, float)[])[(520, 1), (690, 0.6f), (1170, 0.8f)]) lights.Lamp(x - 18 * size, 212, 3.4f * size, C("#FFC266"));
        lights.Glow(200, 208, 30, 14, C("#FFB85C"));
    }

    /// <summary>Draws floating paper lanterns on the water.</summary>
    protected override void GroundLights(Painter painter, Lights lights)
    {
        lights.Glow(760, Horizon + 10, 200, 90, C("#FFB070").WithAlpha(150));
        Scatter(30, 12, 262, 830, (x, y, size, random) =>
        {
            var color = C(random.Next(3) switch { 0 => "#FFAE6A", 1 => "#FFD07A", _ => "#8FE0D0" });
            lights.Glow(x, y, 46 * size, 34 * size, color.WithAlpha(120));
            // Three streaks below the lantern that get shorter and fainter with distance: at size
            // 1 the half widths are 13, 10 and 7, the depths 13, 18 and 23, and the opacities 170,
            // 125 and 80. They use picture coordinates and therefore have to be drawn before the
            // origin moves.
            for (var i = 0; i < 3; i++) painter.Stroke($"{x - (13 - i * 3) * size},{y + (13 + i * 5) * size} {x + (13 - i * 3) * size},{y + (13 + i * 5) * size}", 2.4f * size, color.WithAlpha((byte)(170 - i * 45)));
            using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using (var paper = Curve.Closed("-15,-10! 15,-10! 13,8! -13,8!")) painter.Fill(paper, C("#FFF6D8"), color);
            // The frame comes after the paper, whose fill would otherwise hide the bars.
            foreach (var bar in (string[])["-16,-10 16,-10", "-15,8 15,8", "-15,-10 -13,8", "15,-10 13,8", "-5,-10 -4,8", "5,-10 4,8"]) painter.Stroke(bar, 2, C("#7C4A78"), null, static _ => 1);
        });
    }

    private static void Island(Painter painter, float x, float y, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        using var sand = Curve.Closed("-120,4! -60,-14 40,-20 126,4!");
        painter.Fill(sand, C("#FFE9C4"));
        using var green = Curve.Closed("-84,-6! -50,-40 6,-46 40,-34 86,-4!");
        painter.Shape(green, Tone.Distant("#8FD8A0"), 6);
        // The first value is the foot of a palm, the second how far its top leans. For (20, 12)
        // the trunk runs from 20, -34 through 24.8, -62 to 32, -86.
        foreach (var (at, lean) in ((float, float)[])[(-34, -10), (20, 12)])
        {
            painter.Stroke($"{at},-34 {at + lean * 0.4f},-62 {at + lean},-86", 5, C("#C9A182"), null, static _ => 1);
            for (var leaf = -2; leaf <= 2; leaf++)
            {
                // Without the middle value, two leaves remain on each side.
                if (leaf == 0) continue;
                // The minus sign is part of the text, so the number behind it has to stay
                // positive. For a top at x = 32 and leaf = 1 the stroke goes from 32, -86 up to
                // 43, -94 and down to 49, -80.
                painter.Stroke($"{at + lean},-86 {at + lean + leaf * 11},-{98 - Math.Abs(leaf) * 4} {at + lean + leaf * 17},-{82 - Math.Abs(leaf) * 2}", 8, C("#6FC58C"), null, Ribbon.Flick);
            }
        }
    }
}
