/*
 * Paints a dance studio from back to front: wall, mirrors, frieze, floor, handrails, loudspeakers,
 * and last a beam of light that falls over all of them. Draw holds the order and calls Speaker
 * twice. The idol's key colour is lightened once into accent, which colours the frieze and the
 * speakers.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a dance studio with mirrors on the wall and a wooden floor.</summary>
public sealed class Studio(SKCanvas canvas, SKColor key) : Place(canvas)
{
    public override void Draw()
    {
        var accent = Tone.Of(Oklch.From(key).Mix(Oklch.From(SKColors.White), 0.45f));
        Air("#FFF9EE", "#FFF1E4", "#FFE9D8");
        for (var i = 0; i < 3; i++)
        {
            // Three mirrors 196 wide start at 14, 222 and 430. That leaves gaps of 12 between them
            // and a margin of 14 on both sides of the 640 wide picture.
            var x = 14 + i * 208;
            using var mirror = Curve.Closed($"{x},110! {x + 196},110! {x + 196},650! {x},650!");
            painter.Shape(mirror, Tone.Distant("#DDF1FA"), 0);
            using var _ = painter.Inside(mirror);
            Sky.Fill(canvas, new(x, 110, x + 196, 650), C("#CBE9F8"), C("#EFFAFF"), C("#FBEBDD"));
            foreach (var (at, width) in ((int, int)[])[(20, 46), (92, 18)])
            {
                // The slanted gleams are longer than the mirror, from y 100 to 660 instead of 110
                // to 650, and rely on the clip above to end at its edges.
                using var gleam = Curve.Closed($"{x + at + 150},100! {x + at + 150 + width},100! {x + at - 130 + width},660! {x + at - 130},660!");
                painter.Fill(gleam, SKColors.White.WithAlpha(120));
            }
        }
        using (var frieze = Curve.Closed("-10,0! 650,0! 650,74! -10,74!")) painter.Shape(frieze, accent.WithLine(accent.Shade), 0);
        for (var i = 0; i < 11; i++)
            using (painter.Space(SKMatrix.CreateTranslation(22 + i * 60, 38)))
            {
                using var star = Ornament.Star(i % 2 == 0 ? 15 : 9);
                painter.Fill(star, SKColors.White.WithAlpha(210));
            }
        Sky.Fill(canvas, new(0, 676, 640, 960), C("#F3C9A0"), C("#FFE0BC"));
        using (var plank = new SKPaint { IsAntialias = true, Color = C("#DFAE82"), StrokeWidth = 3 })
            for (var i = -9; i <= 9; i++) canvas.DrawLine(320 + i * 46, 676, 320 + i * 130, 960, plank);
        painter.Stroke("-10,676 650,676", 10, C("#FFF8EE"), null, _ => 1);
        foreach (var (y, width) in ((int, int)[])[(520, 13), (580, 9)]) painter.Stroke($"-10,{y} 650,{y}", width, C("#D99B6C"), null, _ => 1);
        foreach (var x in (int[])[44, 596]) painter.Stroke($"{x},500 {x},676", 9, C("#C98A5E"), null, _ => 1);
        Speaker(70, 770, accent);
        Speaker(574, 782, accent);
        Sky.Beam(canvas, new(60, -60), -26, 1000, 170, new(0xFF, 0xF6, 0xD0, 130));
    }

    private void Speaker(float x, float y, Tone shell)
    {
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        using var box = Curve.Closed("-54,-92! 54,-92! 54,92! -54,92!");
        painter.Shape(box, shell, 9, 3);
        // Each cone is three discs on one centre, drawn from large to small because each covers
        // the middle of the one before. A radius of 42 gives 42, 32.76 and 14.28.
        foreach (var (at, radius) in ((int, int)[])[(-46, 24), (30, 42)])
            foreach (var (share, color) in ((float, string)[])[(1, "#FFFDF8"), (0.78f, "#7C6AA8"), (0.34f, "#D9CCF3")])
                Dot(0, at, radius * share, C(color));
    }
}
