/*
 * Paints a landscape of sweets from back to front: sky, rainbow and clouds, a far hill with
 * lollipops, a near hill with larger ones, the river, and drops along the lower edge. Draw holds
 * this order, which decides what covers what, and calls Hill and Pop. The drops are scattered with
 * a fixed seed, so they fall the same way on each run.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a landscape of sweets, with hills of icing, lollipops and a river of cream.</summary>
public sealed class Sweets(SKCanvas canvas) : Place(canvas)
{
    public override void Draw()
    {
        Air("#B7D9FF", "#F3D3F7", "#FFE3E6", "#FFF4DC");
        Sky.Rainbow(canvas, 320, 640, 470, 26, 120);
        Sky.Cloud(painter, 130, 330, 300, 11, C("#FFD3E2"));
        Sky.Cloud(painter, 530, 260, 280, 4, C("#FFD3E2"));
        Hill("-10,610! 120,510 260,570 400,520 540,580 650,530! 650,970! -10,970!", "#C9F0E2", "#A9E4D2");
        Pop(120, 600, 56, "#FF9DB6");
        Pop(540, 610, 62, "#B79AF6");
        Pop(210, 620, 34, "#FFC765");
        Hill("-10,720! 130,640 300,720 460,680 650,730! 650,970! -10,970!", "#D9DCFF", "#BBC3FB");
        Pop(36, 760, 78, "#62C8EE");
        Pop(610, 780, 74, "#FF8FAE");
        using (var river = Curve.Closed("250,720! 380,700! 340,790 470,860 420,970! 150,970! 250,870 200,800")) painter.Shape(river, Tone.Distant("#FFFBEF"), 6, 3);
        string[] drops = ["#FF9DB6", "#FFE08F", "#9BE0F2", "#C9AEFB", "#A6E7B4"];
        var random = new Random(14);
        for (var i = 0; i < 34; i++)
        {
            var (x, y, r) = (i * 19 + random.Next(-8, 8), 880 + random.Next(80), 17 + random.Next(14));
            // Drops here would cover the river. The test comes after the three random numbers are
            // taken, so a skipped drop doesn't move the others.
            if (x is > 190 and < 430 && y < 930) continue;
            using var drop = Curve.Closed($"{x - r},{y + r * 0.7f}! {x - r * 0.8f},{y - r * 0.5f} {x},{y - r} {x + r * 0.8f},{y - r * 0.5f} {x + r},{y + r * 0.7f}!");
            painter.Shape(drop, Tone.Distant(drops[i % 5]), 5, 2);
            painter.Glow(x - r * 0.3f, y - r * 0.4f, r * 0.3f, r * 0.25f, SKColors.White);
        }
    }

    private void Hill(string outline, string color, string icing)
    {
        using var hill = Curve.Closed(outline);
        painter.Shape(hill, Tone.Distant(color), 0);
        using var _ = painter.Inside(hill);
        // The narrow white crescent goes over the wider one, so that a band of the icing colour
        // stays visible beside it.
        painter.Crescent(hill, 0, 34, C(icing));
        painter.Crescent(hill, 0, 12, SKColors.White);
    }

    /// <summary>Draws a lollipop with its stick in the ground.</summary>
    private void Pop(float x, float y, float radius, string color)
    {
        // The stick ends inside the ball, which is drawn later and hides the end. With y 600 and
        // radius 56 it reaches up to 454.4, while the ball is centred at 437.6 and its lower edge
        // is at 493.6.
        painter.Stroke($"{x},{y} {x},{y - radius * 2.6f}", radius * 0.16f + 3, SKColors.White, null, _ => 1);
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y - radius * 2.9f));
        using var ball = Disc(0, 0, radius);
        painter.Shape(ball, Tone.Distant(color), radius * 0.14f, 3);
        using var inside = painter.Inside(ball);
        // The spiral has 22 points, each 0.62 radians further and 1/21 of the radius further out,
        // about two turns in all. Invariant formatting keeps the decimal point, as a decimal comma
        // would clash with the one between x and y.
        var swirl = string.Join(' ', Enumerable.Range(0, 22).Select(i => FormattableString.Invariant($"{MathF.Cos(i * 0.62f) * radius * i / 21:0.0},{MathF.Sin(i * 0.62f) * radius * i / 21:0.0}")));
        painter.Stroke(swirl, radius * 0.2f, SKColors.White.WithAlpha(220), null, _ => 1);
        painter.Glow(-radius * 0.4f, -radius * 0.45f, radius * 0.3f, radius * 0.24f, SKColors.White);
    }
}
