/*
 * Paints a night city from back to front: sky, two rows of towers, neon signs, the wet ground and
 * trails of light. Sign puts a glow and a glowing outline at a given place. One random generator
 * with a fixed seed serves both towers and reflections, so an added or removed draw changes
 * everything that comes after it.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a city at midnight with neon signs.</summary>
public sealed class Neon(SKCanvas canvas, SKColor key) : Place(canvas)
{
    public override void Draw()
    {
        var lights = new Lights(canvas);
        Air("#120E40", "#2E1C72", "#6A35A6", "#E06BB8");
        var random = new Random(19);
        for (var layer = 0; layer < 2; layer++)
            for (var x = -20; x < 660; x += 74)
            {
                // Roofs are lower towards the middle: in the back row, the tower at x = -20 starts
                // at 98 to 187, the one at 276 at 202 to 291. The front row is 150 lower, so the
                // back row shows above it.
                var top = 210 + layer * 150 + (int)(MathF.Abs(x - 300) * -0.35f) + random.Next(90);
                using var tower = Curve.Closed($"{x},{top}! {x + 68},{top}! {x + 68},800! {x},800!");
                painter.Fill(tower, layer == 0 ? C("#3A2A86") : C("#241A62"), layer == 0 ? C("#7A48B0") : C("#4A2C8C"));
                // Two thirds of the windows are lit, and a quarter of those are blue.
                for (var y = top + 16; y < 740; y += 21)
                    for (var column = 0; column < 3; column++)
                        if (random.Next(3) > 0) painter.Stroke($"{x + 10 + column * 18},{y} {x + 21 + column * 18},{y}", 9, (random.Next(4) == 0 ? C("#7BE8FF") : C("#FFE39A")).WithAlpha((byte)(layer == 0 ? 120 : 200)), null, _ => 1);
            }
        // The star isn't on the moon's side, because together they would look like a flag.
        Sign(lights, Ornament.Heart(40), 92, 300, key);
        Sign(lights, Ornament.Star(44), 560, 250, C("#FF7FB4"));
        Sign(lights, Curve.Open("-20,34 -34,30 -30,14 -14,18 -14,34! -14,-34! 26,-44! 26,22! 26,34 12,36 12,20 26,22!"), 556, 470, C("#62E6FF"));
        Sign(lights, Curve.Closed("6,-44! -30,-34 -44,8 -22,44 26,44 46,14! 14,22 -8,0 -2,-26"), 78, 520, C("#FFD46B"));
        // The ground begins at 756 and covers the feet of the towers, which reach down to 800.
        Sky.Fill(canvas, new(0, 756, 640, 960), C("#2A1C6C"), C("#8A3FA8"));
        for (var i = 0; i < 70; i++)
        {
            var (x, y) = (random.Next(640), 760 + random.Next(194));
            painter.Stroke($"{x},{y} {x},{y + 34}", 7, Lights.Candy[i % 5].WithAlpha(90));
        }
        foreach (var (y, color) in ((int, string)[])[(846, "#FF7FA8"), (862, "#FFE39A"), (900, "#62E6FF")])
        {
            using var trail = Curve.Open($"-20,{y + 30} 200,{y} 660,{y - 34}");
            lights.Tube(trail, C(color), 4);
        }
    }

    private void Sign(Lights lights, SKPath shape, float x, float y, SKColor color)
    {
        lights.Glow(x, y, 130, 130, color.WithAlpha(150));
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        // Sign takes over the path and disposes it, so callers pass a new one each time.
        using (shape) lights.Tube(shape, color, 7);
    }
}
