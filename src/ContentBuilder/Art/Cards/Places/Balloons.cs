/*
 * Paints a morning sky, then six balloons, then the clouds, which therefore lie in front of any
 * balloon they touch. Each balloon is described once, at full size around its own origin, and
 * Balloon scales and moves that drawing to its place. The colours come from a shared table of
 * pairs.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: hot-air balloons above the clouds in the morning.</summary>
public sealed class Balloons(SKCanvas canvas) : Place(canvas)
{
    /// <summary>
    /// In each pair, the first colour is for the envelope and the second for its stripes. The last
    /// number of each balloon in Draw is an index into this table, so it must stay from 0 to 4.
    /// </summary>
    private static readonly string[][] stripes = [["#FF8FA9", "#FFF3EC"], ["#FFD46B", "#FF9D7A"], ["#7FD0F7", "#FFFFFF"], ["#A6E7C9", "#FFE9A8"], ["#C9AEFB", "#FFD3E2"]];

    public override void Draw()
    {
        Air("#6FA8F2", "#B9CCFA", "#FFD9D0", "#FFF3CF");
        painter.Glow(320, 640, 420, 260, C("#FFF9E0"));
        foreach (var (x, y, size, kind) in ((float, float, float, int)[])[(250, 96, 0.34f, 2), (420, 74, 0.26f, 4), (96, 190, 0.95f, 0), (556, 220, 1.15f, 1), (40, 500, 0.5f, 3), (600, 530, 0.62f, 4)]) Balloon(x, y, size, stripes[kind]);
        foreach (var (x, y, width, seed) in ((float, float, float, int)[])[(120, 760, 460, 3), (540, 780, 480, 8), (320, 870, 720, 5), (40, 930, 440, 14), (600, 940, 460, 22), (320, 985, 700, 9)]) Sky.Cloud(painter, x, y, width, seed, C("#F7CBDD"));
    }

    private void Balloon(float x, float y, float size, string[] colors)
    {
        // Scales first and moves afterwards, so x and y stay in card units. With size 1.15 at y =
        // 220, the basket's bottom at 178 lands at 220 + 204.7 = 424.7.
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        using var envelope = Curve.Closed("0,-120 76,-92 104,-20 78,48 30,104! -30,104! -78,48 -104,-20 -76,-92");
        painter.Shape(envelope, Tone.Distant(colors[0]), 0);
        using (painter.Inside(envelope))
        {
            foreach (var (from, to) in ((int, int)[])[(-70, -34), (34, 70)])
            {
                // Each stripe starts in a point above the envelope and ends below it, bulging at y
                // = -30: there, -70 and -34 become -84 and -40.8. The clip trims both ends to the
                // envelope.
                using var stripe = Curve.Closed($"0,-130! {from * 1.2f},-30 {from * 0.42f},110! {to * 0.42f},110! {to * 1.2f},-30");
                painter.Fill(stripe, C(colors[1]));
            }
            painter.Stroke("-110,6 0,30 110,6", 20, SKColors.White.WithAlpha(200), null, _ => 1);
            painter.Crescent(envelope, -14, -8, new(0x9A, 0x6A, 0xC0, 60));
        }
        painter.Glow(-40, -60, 30, 40, SKColors.White.WithAlpha(200));
        foreach (var side in (int[])[-1, 1]) painter.Stroke($"{side * 28},104 {side * 20},142", 3, C("#B98A70"), null, _ => 1);
        using var basket = Curve.Closed("-24,140! 24,140! 19,178! -19,178!");
        painter.Shape(basket, Tone.Distant("#D9A070"), 5, 2);
    }
}
