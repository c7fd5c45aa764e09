/*
 * Supplies the lake scenery to WalkLandscape, which calls the overrides for the sky, the far
 * shore, the water and what floats on it, and for the lights. The table of trees ties several
 * layers together: Far draws the trees, Ground their reflections and FarLights their glow. Places
 * that are not in a table, such as the moon's x of 560 and the row of 16 lamps, are repeated in
 * two methods and have to be changed in both.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>Training landscape for cards of rarity SR: a lake with petals on the water, surrounded by cherry trees.</summary>
internal sealed class BlossomLake() : WalkLandscape("SR", "SRP")
{
    /// <summary>
    /// Foot and scale of the trees. The gap between 430 and 730 leaves room for the bridge, which
    /// spans 500 to 660.
    /// </summary>
    private static readonly (float X, float Size)[] trees = [(70, 1.1f), (190, 0.9f), (300, 1.2f), (430, 0.85f), (730, 1), (850, 1.25f), (985, 0.9f), (1090, 1.1f), (1210, 0.95f)];

    /// <summary>
    /// The number of colours differs, four in the evening and three by day, so code that reads the
    /// array must go by its length.
    /// </summary>
    protected override SKColor[] Air(bool isEvening) => isEvening ? [C("#2E2C78"), C("#6C55B4"), C("#DE93C8"), C("#FFD0C8")] : [C("#79BFFA"), C("#B8E0FF"), C("#FFF0F6")];

    protected override void Clouds(Painter painter, bool isEvening)
    {
        if (isEvening)
        {
            Sky.Glints(painter, new(0, -110, Period, 110), 60, 4, SKColors.White, C("#FFE9B4"));
            // A wide, half transparent halo comes first and the small bright disc on the same
            // centre after it. GroundLights places its streak of light at the same x.
            painter.Glow(560, 60, 120, 120, C("#FFF3C8").WithAlpha(170));
            painter.Glow(560, 60, 34, 34, C("#FFFBEA"));
        }
        else
        {
            Sky.Cloud(painter, 560, 110, 280, 5);
            Sky.Cloud(painter, 1120, 70, 220, 12);
        }
    }

    protected override void Far(Painter painter)
    {
        Land(painter, (176, 30), (2, 3), 0.2f, "#C4D8F4 #DDE8FA");
        Land(painter, (222, 8), (3, 8), 0.4f, "#BFE3B2 #D2EDC0");
        foreach (var (x, size) in trees) Tree(painter, x, 232, size);
        // A red bridge between the trees.
        using (var arch = Curve.Open("500,238 540,206 580,198 620,206 660,238")) painter.Canvas.DrawPath(arch, Pen("#E4677E", 11));
        // Follows the arch at the same five x positions, 16 higher at the ends and 18 higher in
        // between.
        using (var rail = Curve.Open("500,222 540,188 580,180 620,188 660,222")) painter.Canvas.DrawPath(rail, Pen("#F48A9C", 5));
        // The posts stand on the points of the arch and rise by 22, just past the rail: the middle
        // one reaches 176, the rail there 180.
        foreach (var (x, y) in ((float, float)[])[(508, 232), (534, 210), (580, 198), (626, 210), (652, 232)]) painter.Stroke($"{x},{y} {x},{y - 22}", 6, C("#E4677E"), null, static _ => 1);
    }

    protected override void Bed(Painter painter)
    {
        // Reaches one unit beyond both sides, so that the fill's own edges fall outside the
        // period. The next fill takes over at 500 with the colour that ends this one.
        Sky.Fill(painter.Canvas, new(-1, Horizon, Period + 1, 500), C("#F3CFE6"), C("#C9DCFA"), C("#B4DBF8"));
        Sky.Fill(painter.Canvas, new(-1, 500, Period + 1, Backdrop.Bottom), C("#B4DBF8"), C("#A3D2F2"));
    }

    protected override void Ground(Painter painter)
    {
        foreach (var (x, size) in trees) painter.Glow(x, Horizon + 34, 70 * size, 46 * size, C("#FFB4D0").WithAlpha(150));
        Scatter(60, 8, Horizon + 6, 830, (x, y, size, _) => painter.Stroke($"{x},{y} {x + 50 * size},{y - 1} {x + 110 * size},{y}", 2.6f * size, SKColors.White.WithAlpha(110)));
        Scatter(18, 21, 300, 836, (x, y, size, random) =>
        {
            // Flattens the leaf around its own origin and then moves it. In the reverse order the
            // scale would also shrink x and y and displace the leaf.
            using var _ = painter.Space(SKMatrix.CreateScale(size, size * 0.5f).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var leaf = Curve.Closed("4,0! 26,-14 16,-30 -10,-30 -30,-10 -26,16 -4,30 20,22 28,8");
            painter.Shape(leaf, Tone.Distant("#9ADBAE"), 5);
        });
        Scatter(190, 13, Horizon + 8, 838, (x, y, size, random) =>
        {
            // The petal is turned before it is squashed, so that it lies flat on the water
            // whatever its angle. Squashing first would tilt the flattened shape along with the
            // turn.
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(360)).PostConcat(SKMatrix.CreateScale(size, size * 0.6f)).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var petal = Curve.Closed("0,-8! 6,-2 4,7 0,9 -4,7 -6,-2");
            painter.Fill(petal, C(random.Next(3) == 0 ? "#FFFFFF" : "#FFBFD6"));
        });
    }

    protected override void FarLights(Lights lights)
    {
        // Spaces 16 lamps by 80, from x = 20 to 1220, on a wavy line that swings 7 around 204.
        // GroundLights repeats the x positions and colours, so that each lamp has its reflection
        // below.
        for (var i = 0; i < 16; i++) lights.Lamp(20 + i * 80, 204 + MathF.Sin(i * 2.1f) * 7, 6.5f, C(i % 2 == 0 ? "#FFC07A" : "#FF9EC0"));
        foreach (var (x, size) in trees) lights.Glow(x, 180, 60 * size, 44 * size, C("#FF8FC0").WithAlpha(170));
    }

    protected override void GroundLights(Painter painter, Lights lights)
    {
        for (var i = 0; i < 16; i++) lights.Glow(20 + i * 80, Horizon + 22, 9, 38, C(i % 2 == 0 ? "#FFC07A" : "#FF9EC0").WithAlpha(130));
        lights.Glow(560, 420, 60, 180, C("#FFF0C0").WithAlpha(90));
        Scatter(16, 6, 330, 830, (x, y, size, _) => lights.Lamp(x, y, 7 * size, C("#FFC98A")));
    }

    private static SKPaint Pen(string color, float width) => new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = width, Color = C(color) };

    /// <summary>
    /// The point (x, y) is the foot of the trunk, which becomes the origin. The crown comes last
    /// and covers the upper ends of trunk and branch. Its last argument is the tree's x as a whole
    /// number, so moving a tree changes that too.
    /// </summary>
    private static void Tree(Painter painter, float x, float y, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        painter.Stroke("0,4 -3,-20 3,-40", 9, C("#A9828C"), null, static _ => 1);
        painter.Stroke("0,-22 16,-44", 5, C("#A9828C"), null, static _ => 1);
        Foliage.Cherry.Draw(painter, new(-58, -102, 58, -24), 15, (int)x);
    }
}
