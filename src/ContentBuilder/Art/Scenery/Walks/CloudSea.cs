/*
 * Supplies a landscape above the clouds to WalkLandscape, which calls the overrides for sky,
 * distance, ground and lights. Far paints cloud banks, then castles, then balloons, and FarLights
 * sets lamps on the same objects. The castles share one table for this, but the balloons'
 * positions are written out in both methods and have to be changed together. Bed lays the base
 * colour, over which Ground scatters puffs of cloud and sparkles.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>Training landscape for cards of rarity SSR: a sea of clouds with floating castles.</summary>
internal sealed class CloudSea() : WalkLandscape("SSR", "SSRP")
{
    /// <summary>
    /// Position and scale of the castles; the point is the middle of the island's surface, with
    /// towers above it and rock below.
    /// </summary>
    private static readonly (float X, float Y, float Size)[] castles = [(300, 150, 1), (960, 170, 0.72f)];

    protected override SKColor[] Air(bool isEvening) => isEvening ? [C("#1C1A5E"), C("#4C46AC"), C("#A092EE"), C("#FFC9DC")] : [C("#4FA9F6"), C("#97D2FF"), C("#FFF6E4")];

    protected override void Clouds(Painter painter, bool isEvening)
    {
        // By day the sky holds only a rainbow; everything after the return belongs to the evening.
        if (!isEvening)
        {
            Sky.Rainbow(painter.Canvas, 640, 330, 330, 13, 120);
            return;
        }
        // No stars near the moon.
        foreach (var x in (float[])[0, 740]) Sky.Glints(painter, new(x, -115, x + 540, 190), 56, 14 + (int)x, SKColors.White, C("#FFE9B4"), C("#C8DCFF"));
        // The centre lies in the middle of the gap from 540 to 740 that the two fields of stars
        // leave free.
        painter.Glow(640, 40, 150, 150, C("#FFF3C8").WithAlpha(150));
        // Doubles the moon around its own origin before moving it; the reverse order would double
        // the position too and put it at 1280, 80.
        using var _ = painter.Space(SKMatrix.CreateScale(2, 2).PostConcat(SKMatrix.CreateTranslation(640, 40)));
        using var moon = Ornament.Moon();
        painter.Fill(moon, C("#FFF2BC"));
    }

    protected override void Far(Painter painter)
    {
        // These banks come before the castles, so that the islands float in front of them.
        foreach (var (x, y, width, seed) in ((float, float, float, int)[])[(90, 250, 330, 3), (520, 262, 420, 8), (820, 250, 260, 5), (1160, 262, 380, 14)]) Sky.Cloud(painter, x, y, width, seed, C("#C9D4FA"));
        foreach (var (x, y, size) in castles) Castle(painter, x, y, size);
        foreach (var (x, y, color) in ((float, float, string)[])[(610, 110, "#FF8FA9"), (700, 150, "#FFD46B"), (1210, 120, "#9EE5D2")])
        {
            // The ropes go first, because the balloon and the basket then cover their ends: they
            // run from y + 24 to y + 36, while the basket starts at y + 35.
            painter.Stroke($"{x - 7},{y + 24} {x - 4},{y + 36}", 1.6f, C("#B49A8C"), null, static _ => 1);
            painter.Stroke($"{x + 7},{y + 24} {x + 4},{y + 36}", 1.6f, C("#B49A8C"), null, static _ => 1);
            using var balloon = Curve.Closed($"{x},{y - 26} {x + 22},{y - 14} {x + 20},{y + 8} {x + 8},{y + 24} {x - 8},{y + 24} {x - 20},{y + 8} {x - 22},{y - 14}");
            painter.Shape(balloon, Tone.Distant(color), 6, 2);
            // The stripe is longer than the balloon, from y - 30 to y + 26, and is clipped to its
            // outline, so it follows the curved edge at both ends.
            using (painter.Inside(balloon)) painter.Stroke($"{x},{y - 30} {x},{y + 26}", 9, SKColors.White.WithAlpha(150), null, static _ => 1);
            using var basket = Curve.Closed($"{x - 6},{y + 35}! {x + 6},{y + 35}! {x + 5},{y + 44}! {x - 5},{y + 44}!");
            painter.Shape(basket, Tone.Distant("#D9A97C"), 2);
        }
    }

    protected override void Bed(Painter painter)
    {
        Land(painter, (Horizon + 8, 10), (3, 8), 0.15f, "#F6F9FF #DCE6FF");
        // Starts with the second colour of the land above, so that the two surfaces blend at 330.
        Sky.Fill(painter.Canvas, new(-1, 330, Period + 1, Backdrop.Bottom), C("#DCE6FF"), C("#C4D5FC"), C("#AFC4F6"));
    }

    protected override void Ground(Painter painter)
    {
        Scatter(60, 7, 262, 850, (x, y, size, random) =>
        {
            // Gives 120 to 229 before scaling. With size 1 and a width of 150, the shadow is drawn
            // with 150 and sits 16 lower, the white body with 127.5, and the small crown with 60,
            // shifted 45 to the left. The shadow has to come first, or it would grey the white
            // parts.
            var width = (120 + random.Next(110)) * size;
            painter.Glow(x, y + 16 * size, width, 26 * size, C("#B9C6F4").WithAlpha(110));
            painter.Glow(x, y, width * 0.85f, 24 * size, SKColors.White.WithAlpha(190));
            painter.Glow(x - width * 0.3f, y - 8 * size, width * 0.4f, 17 * size, SKColors.White.WithAlpha(200));
        });
        Scatter(36, 19, 270, 836, (x, y, size, random) =>
        {
            using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
            using var glint = Ornament.Sparkle(9 * size);
            painter.Fill(glint, C(random.Next(2) == 0 ? "#FFE08A" : "#FFFFFF"));
        });
    }

    protected override void FarLights(Lights lights)
    {
        // The offsets are in the castle's own units and are therefore scaled like the castle. The
        // first three match the tops of the tower windows: for the second castle, (0, -52) becomes
        // 960, 132.56. Changing a tower's height in Castle means changing its lamp here.
        foreach (var (x, y, size) in castles)
            foreach (var (dx, dy) in ((float, float)[])[(-26, -30), (0, -52), (26, -34), (-8, -16), (12, -16)]) lights.Lamp(x + dx * size, y + dy * size, 5 * size, C("#FFD27A"));
        foreach (var (x, y) in ((float, float)[])[(610, 110), (700, 150), (1210, 120)]) lights.Glow(x, y + 14, 24, 22, C("#FFB45C"));
    }

    protected override void GroundLights(Painter painter, Lights lights) => Scatter(60, 23, 262, 836, (x, y, size, random) => lights.Lamp(x, y, 4 * size, C(random.Next(3) switch { 0 => "#FFE08A", 1 => "#B9CFFF", _ => "#FFB4DC" })));

    private static void Castle(Painter painter, float x, float y, float size)
    {
        // Lets the shapes below use plain numbers around the island's centre; scaling before
        // moving keeps that centre at (x, y).
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        using var rock = Curve.Closed("-74,0! 74,0! 62,22! 48,18! 36,42! 20,34! 6,50! -12,38! -26,46! -42,20! -58,26!");
        painter.Shape(rock, Tone.Distant("#C9B4E4"), 9);
        using var grass = Curve.Closed("-80,2 -60,-10 0,-14 60,-10 80,2 40,10 0,7 -44,11");
        painter.Shape(grass, Tone.Distant("#A8E0B0"), 4);
        // Lists the side towers before the middle one, whose wall and roof overlap their roofs and
        // so stand in front. The eaves jut out by 4 on both sides and the roof rises by 1.2 times
        // the width: the middle tower is 62 high and its tip reaches -98.
        foreach (var (at, width, height, roof) in ((float, float, float, string)[])[(-26, 20, 40, "#8FB8F6"), (26, 20, 44, "#8FB8F6"), (0, 30, 62, "#FF9DB8")])
        {
            using var tower = Curve.Closed($"{at - width / 2},-8! {at - width / 2},{-height}! {at + width / 2},{-height}! {at + width / 2},-8!");
            painter.Shape(tower, Tone.Distant("#FFFDF8"), 4);
            using var cone = Curve.Closed($"{at - width / 2 - 4},{-height}! {at},{-height - width * 1.2f}! {at + width / 2 + 4},{-height}!");
            painter.Shape(cone, Tone.Distant(roof), 4);
            painter.Stroke($"{at},{-height + 10} {at},{-height + 18}", 5, C("#9DB4E8"), null, static _ => 1);
        }
    }
}
