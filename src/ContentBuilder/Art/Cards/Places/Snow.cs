/*
 * Paints a forest in the evening from back to front: sky, hill, fir trees, a snowdrift and the
 * falling flakes. The small, distant firs come before the large ones, and the drift after them
 * covers what reaches below its edge. Fir draws a tree upwards from its foot and lets the lamps
 * share the tree's scale and place.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a snowy forest in the evening, with coloured lamps on the fir trees.</summary>
public sealed class Snow(SKCanvas canvas) : Place(canvas)
{
    private readonly Lights lights = new(canvas);

    public override void Draw()
    {
        Air("#33458F", "#6A7CC9", "#B9B8EC", "#F6DCEB");
        Sky.Glints(painter, new(0, 0, 640, 420), 46, 21, SKColors.White);
        painter.Glow(320, 560, 380, 240, C("#FFF3F0").WithAlpha(200));
        using (var hill = Curve.Closed("-10,640! 140,590 330,640 500,600 650,636! 650,970! -10,970!")) painter.Fill(hill, C("#DDE6FB"), C("#F6F8FF"));
        foreach (var (x, y, size) in ((float, float, float)[])[(190, 640, 0.5f), (470, 640, 0.46f), (84, 700, 0.85f), (560, 690, 0.8f), (0, 800, 1.2f), (648, 810, 1.3f)]) Fir(x, y, size);
        using (var drift = Curve.Closed("-10,800! 110,760 300,820 470,800 650,760! 650,970! -10,970!")) painter.Shape(drift, Tone.Distant("#FFFFFF"), 8);
        var random = new Random(8);
        for (var i = 0; i < 130; i++)
        {
            // The cube makes large flakes rare: a random value of 0.5 gives a radius of only
            // 2.875, while the largest come close to 9.
            var r = 2 + 7 * MathF.Pow(random.NextSingle(), 3);
            Dot(random.Next(640), random.Next(900), r, SKColors.White.WithAlpha((byte)random.Next(140, 240)));
        }
    }

    private void Fir(float x, float y, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        painter.Stroke("0,20 0,-60", 30, C("#8A6A8E"), null, _ => 1);
        for (var i = 0; i < 4; i++)
        {
            // Each tier sits 92 higher and is 28 narrower on each side than the one below. It is
            // painted later, so it covers the lower tier's tip: that tip is at -190, the next
            // tier's bottom at -112.
            var (bottom, half) = (-20 - i * 92, 142 - i * 28);
            using var tier = Curve.Closed($"0,{bottom - 170}! {half * 0.5f},{bottom - 70} {half},{bottom}! {half * 0.5f},{bottom + 14} 0,{bottom + 4} {-half * 0.5f},{bottom + 14} {-half},{bottom}! {-half * 0.5f},{bottom - 70}");
            painter.Shape(tier, Tone.Distant(i % 2 == 0 ? "#5FA6A4" : "#6FB5AE"), 10, 3);
            using var snow = Curve.Closed($"0,{bottom - 170}! {half * 0.42f},{bottom - 84} {half * 0.6f},{bottom - 48}! {half * 0.3f},{bottom - 66} {half * 0.1f},{bottom - 40} {-half * 0.2f},{bottom - 70} {-half * 0.58f},{bottom - 46}! {-half * 0.4f},{bottom - 84}");
            painter.Fill(snow, SKColors.White);
            // The middle lamp hangs 8 lower than the outer two. Adding 5 keeps the colour index
            // from going negative: tier 0 with lamp -1 gives 4.
            for (var lamp = -1; lamp <= 1; lamp++) lights.Lamp(lamp * half * 0.6f, bottom - 6 - (lamp == 0 ? 8 : 16), 8, Lights.Candy[(i + lamp + 5) % 5]);
        }
    }
}
