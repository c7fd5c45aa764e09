/*
 * Paints one seamless landscape, 1280 wide, for a day and an evening version. WalkLandscape calls
 * the overrides by layer: Air and Clouds for the sky, Far for the horizon, then Bed and Ground for
 * the water. In the evening FarLights and GroundLights follow after the dusk filter has ended, so
 * their colours are not darkened. All overrides but Air run three times, one Period apart, so they
 * must draw the same picture on each run. The crystals table is shared by Far, Ground and
 * FarLights, which keeps mountains, reflections and glows above one another.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>Training landscape for cards of rarity UR: still water that reflects the sky, with mountains of crystal at the horizon.</summary>
internal sealed class StarMirror() : WalkLandscape("UR", "URP")
{
    /// <summary>
    /// X is the foot of a group and Height that of its tallest crystal. The gap between 480 and 720
    /// leaves room for the palace at 600. X also decides which way a group faces, see Crystal, so
    /// moving a group by 10 turns it round.
    /// </summary>
    private static readonly (float X, float Height, string Color)[] crystals =
    [
        (60, 96, "#BFE0FF"), (130, 150, "#D9C8FF"), (210, 108, "#C4F2E8"), (410, 84, "#C4F2E8"), (480, 130, "#BFE0FF"), (720, 120, "#C4F2E8"),
        (800, 170, "#D9C8FF"), (880, 110, "#BFE0FF"), (1090, 90, "#BFD3FF"), (1160, 140, "#C4F2E8"), (1230, 104, "#D9C8FF"),
    ];

    /// <summary>
    /// The order matters beyond the sky: the base class tints the evening ground with the last, the
    /// second to last and the first of the evening colours.
    /// </summary>
    protected override SKColor[] Air(bool isEvening) => isEvening ? [C("#130F48"), C("#33278C"), C("#7A5BD6"), C("#E79BE0")] : [C("#7FB4FA"), C("#BFD6FF"), C("#FFE3F2"), C("#FFF6DC")];

    protected override void Clouds(Painter painter, bool isEvening)
    {
        if (!isEvening)
        {
            Sky.Cloud(painter, 300, 90, 240, 4, C("#D9CDF8"));
            Sky.Cloud(painter, 960, 60, 300, 8, C("#D9CDF8"));
            Sky.Glints(painter, new(0, -100, Period, 200), 40, 5, SKColors.White);
            return;
        }
        // Northern lights.
        var lights = new Lights(painter.Canvas);
        // The 32 glows stand 40 apart, from 20 to 1260. The sine makes two whole waves over the
        // width, so that the band's height at 32 would equal that at 0 and the seam does not show.
        // The centres lie between 16 and 104.
        for (var i = 0; i < 32; i++) lights.Glow(20 + i * 40, 60 + MathF.Sin(i / 32f * MathF.Tau * 2) * 44, 30, 150, C(i % 3 == 0 ? "#6CF0D0" : "#8FA8FF").WithAlpha(74));
        Sky.Glints(painter, new(0, -115, Period, 220), 200, 5, SKColors.White, C("#FFF0B8"), C("#BFE6FF"));
    }

    protected override void Far(Painter painter)
    {
        foreach (var (x, height, color) in crystals) Crystal(painter, x, 242, height, color);
        // The palace between the crystals.
        using var _ = painter.Space(SKMatrix.CreateTranslation(600, 242));
        // The outer towers come first, so that the middle one overlaps its neighbours. A roof's
        // tip is 1.5 widths above the wall: for the middle tower 150 + 54 = 204 above the foot,
        // which is y 38.
        foreach (var (at, width, height) in ((float, float, float)[])[(-54, 24, 70), (54, 24, 70), (-28, 28, 108), (28, 28, 108), (0, 36, 150)])
        {
            using var tower = Curve.Closed($"{at - width / 2},0! {at - width / 2},{-height}! {at},{-height - width * 1.5f}! {at + width / 2},{-height}! {at + width / 2},0!");
            painter.Shape(tower, Tone.Distant("#FFF6FF"), 6);
            using var roof = Curve.Closed($"{at - width / 2 - 4},{-height}! {at},{-height - width * 1.5f}! {at + width / 2 + 4},{-height}!");
            painter.Shape(roof, Tone.Distant("#B9A2F2"), 5);
            painter.Stroke($"{at},{-height + 12} {at},{-height + 26}", 6, C("#B7A4F0"), null, static _ => 1);
            painter.Glow(at, -height - width * 1.5f, 8, 8, C("#FFE28A"));
        }
    }

    protected override void Bed(Painter painter)
    {
        // One unit more on both sides makes neighbouring repetitions overlap, so no gap opens
        // between them. Both fills have the same colour at 520, which hides the join.
        Sky.Fill(painter.Canvas, new(-1, Horizon, Period + 1, 520), C("#FFEFD8"), C("#FFDDEE"), C("#DCD6FF"));
        Sky.Fill(painter.Canvas, new(-1, 520, Period + 1, Backdrop.Bottom), C("#DCD6FF"), C("#B9D3FF"));
    }

    protected override void Ground(Painter painter)
    {
        // The reflection's centre lies below the horizon by 0.4 of the crystal's height: 60 for a
        // height of 150, thus at y 296.
        foreach (var (x, height, color) in crystals) painter.Glow(x, Horizon + height * 0.4f, 26, height * 0.62f, C(color).WithAlpha(200));
        painter.Glow(600, Horizon + 70, 60, 130, C("#FFFFFF").WithAlpha(210));
        Scatter(90, 11, Horizon + 4, 836, (x, y, size, _) => painter.Stroke($"{x},{y} {x + 60 * size},{y - 1} {x + 130 * size},{y}", 2.2f * size, SKColors.White.WithAlpha(150)));
        // The callback draws from the same Random that Scatter uses for the next position. One
        // more or one less call to it therefore rearranges all later stars.
        Scatter(70, 15, Horizon + 14, 836, (x, y, size, random) =>
        {
            // Scaling comes before moving, so that x and y are not scaled too. The smaller
            // vertical factor makes the stars lie flat on the water.
            using var _ = painter.Space(SKMatrix.CreateScale(size, size * 0.62f).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var star = random.Next(3) == 0 ? Ornament.Star(10) : Ornament.Sparkle(12);
            painter.Fill(star, C(random.Next(3) switch { 0 => "#FFE08A", 1 => "#FFFFFF", _ => "#FFBFE0" }).WithAlpha(210));
        });
    }

    protected override void FarLights(Lights lights)
    {
        foreach (var (x, height, color) in crystals) lights.Glow(x, 242 - height * 0.5f, 34, height * 0.7f, C(color).WithAlpha(120));
        // One lamp for each tower in Far, placed by hand: x is 600 plus the tower's offset, and y
        // is close below the top of its wall. Move them along with the towers.
        foreach (var (x, y) in ((float, float)[])[(546, 180), (572, 146), (600, 104), (628, 146), (654, 180)]) lights.Lamp(x, y, 7, C("#FFD98A"));
    }

    protected override void GroundLights(Painter painter, Lights lights)
    {
        // Mirrors the northern lights of Clouds: same x, wave and colour pattern, but centred on
        // 400 instead of 60. Change both loops together.
        for (var i = 0; i < 32; i++) lights.Glow(20 + i * 40, 400 + MathF.Sin(i / 32f * MathF.Tau * 2) * 44, 30, 190, C(i % 3 == 0 ? "#6CF0D0" : "#8FA8FF").WithAlpha(90));
        lights.Glow(600, Horizon + 60, 50, 110, C("#FFD98A").WithAlpha(130));
        Scatter(110, 37, Horizon + 8, 836, (x, y, size, random) => lights.Lamp(x, y, 3.4f * size, C(random.Next(3) switch { 0 => "#FFE9A8", 1 => "#BFD8FF", _ => "#FFB9E6" })));
    }

    /// <summary>Draws a fan of five slender crystals, whose heights rise towards one side. Every other group is turned round.</summary>
    private static void Crystal(Painter painter, float x, float ground, float height, string color)
    {
        // An X divisible by 20 gives 1, any other -1: the group at 60 keeps its direction, the one
        // at 130 is mirrored.
        var side = (int)x % 20 == 0 ? 1 : -1;
        // The outlines are one unit high with the foot at 0, so they are scaled first, then turned
        // about the foot, then moved. All three steps use side, which mirrors the fan as a whole.
        // For x 130 and height 150, the crystal of size 0.8 is 120 tall with its foot at 130 + 15
        // = 145.
        foreach (var (at, turn, size) in ((float, float, float)[])[(0.2f, 30, 0.42f), (-0.2f, -19, 0.8f), (0.1f, 15, 0.66f), (-0.05f, -4, 1), (-0.3f, -40, 0.5f)])
            using (painter.Space(SKMatrix.CreateScale(side * height, size * height).PostConcat(SKMatrix.CreateRotationDegrees(side * turn)).PostConcat(SKMatrix.CreateTranslation(x + side * at * height * 0.5f, ground))))
            {
                // The canvas is enlarged by height here, so the line width is divided by it;
                // otherwise the outline would be far thicker than the crystal.
                painter.Line = 1.4f / height;
                using var body = Curve.Closed("-0.07,0.02! -0.12,-0.5! -0.03,-1! 0.1,-0.62! 0.07,0.02!");
                painter.Shape(body, Tone.Distant(color), 0);
                // The edge between the lit and the shaded side runs from the tip to the ground.
                using var facet = Curve.Closed("0.02,0.02! 0.01,-0.56! -0.03,-1! 0.1,-0.62! 0.07,0.02!");
                painter.Fill(facet, Tone.Distant(color).Shade.WithAlpha(170));
                using var light = Curve.Closed("-0.07,0.02! -0.12,-0.5! -0.03,-1! -0.06,-0.5! -0.04,0.02!");
                painter.Fill(light, SKColors.White.WithAlpha(130));
            }
        // The painter is shared with whatever is drawn next, such as the palace, which would
        // otherwise get the tiny width used above.
        painter.Line = 2;
    }
}
