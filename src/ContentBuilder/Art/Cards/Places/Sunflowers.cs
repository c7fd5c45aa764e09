/*
 * Paints a sunflower field in rows from the horizon to the front, where flowers grow larger and
 * cover those behind. Draw places the flowers with a fixed random seed, so the picture is the same
 * on each run, and Sunflower draws one of them. Four big flowers at the sides come last.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a field of sunflowers.</summary>
public sealed class Sunflowers(SKCanvas canvas) : Place(canvas)
{
    public override void Draw()
    {
        Air("#2F93EE", "#7CC8FC", "#DDF4FF");
        Sky.Cloud(painter, 470, 420, 520, 7);
        Sky.Cloud(painter, 90, 480, 380, 12);
        Sky.Fill(canvas, new(0, 540, 640, 960), C("#B7DC7C"), C("#7CBF62"));
        var random = new Random(26);
        for (var row = 0; row < 6; row++)
        {
            var (y, size) = (556 + row * 52f, 11 + row * 9.5f);
            // The step grows with the flowers, from 23.1 in row 0 to 122.85 in row 5. A flower
            // skipped for the gap takes no random number, so changing the gap also moves the
            // flowers after it.
            for (var x = random.Next(20) - 10f; x < 660; x += size * 2.1f)
            {
                // The front rows have a gap in the middle, where the idol stands.
                if (row > 2 && MathF.Abs(x - 320) < 96 + row * 16) continue;
                Sunflower(x, y + random.Next(-8, 8) - size, size);
            }
        }
        Sunflower(46, 640, 78);
        Sunflower(600, 606, 86);
        Sunflower(110, 860, 92);
        Sunflower(560, 880, 98);
    }

    private void Sunflower(float x, float y, float size)
    {
        painter.Stroke($"{x},{y} {x + size * 0.2f},{y + size * 2} {x},{y + size * 4}", size * 0.24f, C("#6FB95C"), null, _ => 1);
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        // The flower is drawn at radius 1 and scaled up, so the line width is divided by size to
        // come out as 1.4. The painter is shared, so the width is set back to 2 at the end.
        painter.Line = 1.4f / size;
        foreach (var (turn, color) in ((int, string)[])[(11, "#F9B52E"), (0, "#FFD84F")])
            using (painter.Space(SKMatrix.CreateRotationDegrees(turn)))
            {
                using var petals = Ornament.Star(1, 15, 0.6f);
                painter.Shape(petals, Tone.Distant(color), 0.05f);
            }
        using (var heart = Disc(0, 0, 0.46f)) painter.Shape(heart, Tone.Distant("#A8683C"), 0.06f);
        Dot(0, 0, 0.25f, C("#C98A50"));
        painter.Line = 2;
    }
}
