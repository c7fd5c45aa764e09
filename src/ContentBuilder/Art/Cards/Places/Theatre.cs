/*
 * Paints a theatre from back to front: glow and spotlights, two side curtains, the swags above
 * them, the stage floor with its footlights, and glints over everything. The velvet tone is
 * derived once from the idol's key colour and shared by curtains and swags. Everything happens in
 * Draw, where each loop pass ends its own clips and transforms before the next one starts.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: an old theatre with golden ornaments, footlights, and velvet curtains in the idol's colour.</summary>
public sealed class Theatre(SKCanvas canvas, SKColor key) : Place(canvas)
{
    public override void Draw()
    {
        var lights = new Lights(canvas);
        // Dark yellow velvet would look brown, so yellow colours are shifted towards red.
        var own = Oklch.From(key) is { Hue: > 45 and < 110 } warm ? warm.LeanTo(12, 0.9f) : Oklch.From(key);
        // Velvet is kept dark and colourful enough whatever the key: lightness 0.85 and chroma
        // 0.05 become 0.62 and 0.14, while 0.5 and 0.2 stay as they are.
        var velvet = Tone.Of((own with { Lightness = MathF.Min(own.Lightness, 0.62f), Chroma = MathF.Max(own.Chroma, 0.14f) }).Color());
        Air("#4A2A78", "#9A5AA0", "#F2B09A", "#FFE0B0");
        painter.Glow(320, 380, 340, 420, C("#FFF3CF"));
        for (var i = 0; i < 5; i++) Sky.Beam(canvas, new(320 + (i - 2) * 80, -30), (2 - i) * 7, 900, 80, C("#FFF0C0").WithAlpha(130));
        foreach (var side in (float[])[-1, 1])
        {
            // Curtain points are given as distances from the middle of the picture, so one outline
            // serves both sides: x 150 lands at 170 for side -1 and at 470 for side 1.
            SKPoint Map(SKPoint p) => new(320 + p.X * side, p.Y);
            using var curtain = Curve.Closed("340,-10! 150,-10! 176,180 220,360 262,480! 240,640 214,860! 340,860!", Map);
            painter.Shape(curtain, velvet, 14, 4);
            using (painter.Inside(curtain))
                foreach (var fold in (string[])["190,0 226,220 272,474", "232,0 256,220 286,470", "276,0 288,240 300,470", "314,0 316,240 316,470", "268,500 252,680 238,880", "284,500 276,680 268,880", "302,500 302,680 304,880"])
                    painter.Stroke(fold, 15, velvet.Shade, Map);
            // The band that gathers the curtain is drawn outside the clip, because it starts at
            // 250, beyond the curtain's edge at 262.
            painter.Stroke("250,474 292,494 344,484", 20, C("#FFD46B"), Map, _ => 1);
            using var _ = painter.Space(SKMatrix.CreateTranslation(320 + 262 * side, 500));
            using var tassel = Curve.Closed("-10,-8! 10,-8! 18,58! 0,64 -18,58!");
            painter.Shape(tassel, Tone.Distant("#FFC93F"), 5, 2);
        }
        for (var i = 0; i < 5; i++)
        {
            // Five swags, each 136 wide, join without gaps from -20 to 660, a little past both
            // sides of the picture.
            var x = i * 136f - 20;
            using var swag = Curve.Closed($"{x},-10! {x + 136},-10! {x + 136},70! {x + 100},132 {x + 36},132 {x},70!");
            painter.Shape(swag, velvet, 10);
            // The folds hang from one corner to the other, like the swag itself.
            using (painter.Inside(swag))
                foreach (var (y, sag) in ((int, int)[])[(-14, 22), (10, 34), (36, 44)]) painter.Stroke($"{x - 6},{y} {x + 34},{y + sag * 0.8f} {x + 68},{y + sag} {x + 102},{y + sag * 0.8f} {x + 142},{y}", 8, velvet.Shade);
            using var hem = Curve.Open($"{x + 136},70 {x + 100},131 {x + 68},142 {x + 36},131 {x},70");
            Ornament.Frill(painter, hem, Tone.Distant("#FFD46B"), -18, 12);
        }
        Sky.Fill(canvas, new(0, 760, 640, 910), C("#B8705F"), C("#E9A878"));
        Sky.Fill(canvas, new(0, 900, 640, 960), C("#8A4A6A"), C("#5A2F62"));
        painter.Stroke("-10,900 650,900", 8, C("#FFD98A"), null, _ => 1);
        for (var i = 0; i < 9; i++) lights.Lamp(24 + i * 74, 918, 11, C("#FFE6A0"));
        Sky.Glints(painter, new(120, 140, 520, 800), 40, 27, C("#FFE9A8"), SKColors.White);
    }
}
