/*
 * Supplies a grassy landscape to WalkLandscape, which calls the overrides for sky, hills, ground
 * and lights. Far places houses, a mill and trees on two ranges of hills, and FarLights lights
 * their windows. The houses share one table for this, while the mill's position is written out in
 * both methods. Ground builds up the near meadow from pale patches, tufts of grass and flowers, in
 * that order.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>Training landscape for cards of rarity N: a meadow, with a village in the hills.</summary>
internal sealed class Meadow() : WalkLandscape("N", "NP")
{
    /// <summary>
    /// Middle of the foot of each house; House draws upwards from there and FarLights finds the
    /// window from the same point.
    /// </summary>
    private static readonly (float X, float Y)[] houses = [(300, 222), (344, 214), (390, 224), (936, 226), (980, 218)];

    protected override bool HasSunset => true;

    protected override SKColor[] Air(bool isEvening) => isEvening ? [C("#3F3C96"), C("#8C66BE"), C("#F59AA4"), C("#FFD3A0")] : [C("#58B4F7"), C("#8FD3FF"), C("#E6F8FF")];

    protected override void Clouds(Painter painter, bool isEvening)
    {
        // The evening tints the clouds; null leaves the shade unset by day.
        var shade = isEvening ? C("#B79CE8") : (SKColor?)null;
        Sky.Cloud(painter, 210, 130, 300, 7, shade);
        Sky.Cloud(painter, 660, 96, 200, 12, shade);
        Sky.Cloud(painter, 1010, 150, 360, 21, shade);
    }

    protected override void Far(Painter painter)
    {
        // The farther range comes first and the nearer one overlaps it. Buildings and then trees
        // follow, so that a tree can stand in front of a house but not the reverse.
        Land(painter, (196, 34), (2, 5), 0.1f, "#A9DFD2 #C9EBC9");
        Land(painter, (222, 22), (3, 7), 0.55f, "#A6DDA4 #BFE8A6");
        foreach (var (x, y) in houses) House(painter, x, y);
        // FarLights sets its lamp at 640, 190, which is 24 above this foot; both have to move
        // together.
        Mill(painter, 640, 214);
        foreach (var (x, y, size) in ((float, float, float)[])[(120, 232, 1), (160, 238, 0.7f), (470, 236, 1.1f), (780, 234, 0.9f), (820, 240, 1.2f), (1060, 236, 0.8f), (1180, 232, 1.2f), (1222, 240, 0.8f)]) Tree(painter, x, y, size);
    }

    protected override void Bed(Painter painter) => Land(painter, (Horizon + 6, 7), (2, 5), 0.3f, "#B4E49A #8FD38E");

    protected override void Ground(Painter painter)
    {
        // Wide, flat patches of light go beneath the grass and flowers; painted later, they would
        // veil them.
        Scatter(26, 3, 290, 820, (x, y, size, _) => painter.Glow(x, y, 190 * size, 26 * size, C("#D3F3A9").WithAlpha(120)));
        Scatter(90, 5, 262, 836, (x, y, size, random) =>
        {
            // The tips spread farther than the roots, which makes a fan: at size 1 the blades lead
            // from -5 to -9, from 0 straight up and from 5 to 9, each 12 high.
            for (var blade = -1; blade <= 1; blade++) painter.Stroke($"{x + blade * 5 * size},{y} {x + blade * 9 * size},{y - 12 * size}", 3 * size, C("#6FC07C").WithAlpha(190), null, Ribbon.Flick);
        });
        string[] petals = ["#FFFFFF", "#FFB8CC", "#FFE58E", "#D3C2FF"];
        Scatter(70, 9, 268, 836, (x, y, size, random) =>
        {
            // The flattening holds for the petals and for the glow at 0, 0, which is the flower's
            // centre in this space.
            using var _ = painter.Space(SKMatrix.CreateScale(size, size * 0.75f).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var flower = Ornament.Star(7, 5, 0.7f);
            // The bound follows the array's length, so a colour can be added above without a
            // change here.
            painter.Fill(flower, C(petals[random.Next(petals.Length)]));
            painter.Glow(0, 0, 4, 4, C("#FFB93C"));
        });
    }

    protected override void FarLights(Lights lights)
    {
        // Falls within the window that House draws at x + 2, from y - 14 to y - 7. The first house
        // is lit at 302, 210.
        foreach (var (x, y) in houses) lights.Lamp(x + 2, y - 12, 5, C("#FFC266"));
        lights.Lamp(640, 190, 4, C("#FFC266"));
    }

    /// <summary>Draws fireflies over the meadow.</summary>
    protected override void GroundLights(Painter painter, Lights lights) => Scatter(60, 31, 260, 836, (x, y, size, random) => lights.Lamp(x, y, 4 * size, random.Next(3) == 0 ? C("#FFE08A") : C("#D8FF9A")));

    private static void House(Painter painter, float x, float y)
    {
        using var wall = Curve.Closed($"{x - 13},{y}! {x - 13},{y - 18}! {x + 13},{y - 18}! {x + 13},{y}!");
        painter.Shape(wall, Tone.Distant("#FFF3E0"), 3);
        // The eaves lie 2 below the top of the wall and jut out by 5 on both sides. The roof has
        // to follow the wall to cover its upper edge.
        using var roof = Curve.Closed($"{x - 18},{y - 16}! {x},{y - 34}! {x + 18},{y - 16}!");
        painter.Shape(roof, Tone.Distant("#FF9F92"), 3);
        painter.Stroke($"{x + 2},{y - 14} {x + 2},{y - 7}", 6, C("#8FB6E8"), null, static _ => 1);
    }

    private static void Mill(Painter painter, float x, float y)
    {
        // Narrows from 26 at the foot to 18 at the top, where the hub of the sails sits at y - 46.
        using var tower = Curve.Closed($"{x - 13},{y}! {x - 9},{y - 46}! {x + 9},{y - 46}! {x + 13},{y}!");
        painter.Shape(tower, Tone.Distant("#FFF8EE"), 4);
        using var cap = Curve.Closed($"{x - 12},{y - 44}! {x},{y - 60}! {x + 12},{y - 44}!");
        painter.Shape(cap, Tone.Distant("#7FB6EE"), 2);
        // Five sails, each with its lattice on both sides of the arm.
        for (var i = 0; i < 5; i++)
            using (painter.Space(SKMatrix.CreateRotationDegrees(i * 72).PostConcat(SKMatrix.CreateTranslation(x, y - 46))))
            {
                // The sail points straight up and starts 10 away from the hub. The space turns it
                // by 0, 72, 144, 216 or 288 degrees around the hub and only then moves it to the
                // tower.
                using (var sail = Curve.Closed("-5,-10! -6,-38! 6,-38! 5,-10!")) painter.Shape(sail, Tone.Distant("#FFFFFF"), 0);
                painter.Stroke("0,0 0,-38", 2, C("#9C86B8"), null, static _ => 1);
                // The rungs are 11 long and cross the arm at 17, 24 and 31 from the hub, all
                // within the sail's 10 to 38.
                foreach (var rung in (int[])[-17, -24, -31]) painter.Stroke($"-5.5,{rung} 5.5,{rung}", 1.2f, C("#B9A8D0"), null, static _ => 1);
            }
    }

    private static void Tree(Painter painter, float x, float y, float size)
    {
        // Makes the foot of the trunk the origin, so that trees of different sizes grow upwards
        // from their given point.
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        painter.Stroke("0,4 0,-16", 6, C("#C39A7C"), null, static _ => 1);
        // Drawn after the trunk, whose upper end it covers. The last argument comes from x, so
        // moving a tree alters it as well.
        Foliage.Green.Draw(painter, new(-27, -60, 27, -10), 11, (int)x);
    }
}
