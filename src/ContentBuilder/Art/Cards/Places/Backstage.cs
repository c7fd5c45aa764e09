/*
 * Paints the dressing room from back to front on a card 640 wide and 960 high, so every layer
 * covers what was painted before it. Draw does the wall, mirror, bulbs, curtains and table itself,
 * then calls the helpers for the things that stand on the table. Vase, Brushes and Perfume move
 * the origin to the point they get and draw around it, so a negative y lies above that point.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: a dressing room with light bulbs around the mirror.</summary>
public sealed class Backstage(SKCanvas canvas, SKColor key) : Place(canvas)
{
    public override void Draw()
    {
        // The curtains, table edge, vase and brush cup share this tone, so they all follow the key
        // colour.
        var accent = Tone.Of(Oklch.From(key).Mix(Oklch.From(SKColors.White), 0.3f));
        Air("#8E6FC4", "#C48FC9", "#F2B6BE");
        using (var frame = Curve.Closed("84,86! 556,86! 556,690! 84,690!")) painter.Shape(frame, Tone.Distant("#FFE2B8"), 12, 4);
        using (var mirror = Curve.Closed("132,134! 508,134! 508,690! 132,690!"))
        {
            painter.Shape(mirror, Tone.Distant("#FFF4E6"), 0);
            // Confines the painting to the mirror until the block ends. The gleam needs this,
            // because it runs from y = 120 to 700 while the glass only reaches from 134 to 690.
            using var _ = painter.Inside(mirror);
            Sky.Fill(canvas, new(132, 134, 508, 690), C("#FFF3DA"), C("#FFE3E0"), C("#EBCBEF"));
            using var gleam = Curve.Closed("420,120! 480,120! 250,700! 190,700!");
            painter.Fill(gleam, SKColors.White.WithAlpha(130));
        }
        for (var i = 0; i < 8; i++)
        {
            Bulb(108, 118 + i * 76);
            Bulb(532, 118 + i * 76);
            // The top row leaves out both ends, where the side columns already have bulbs: i = 7
            // would give x = 108 + 424.2 = 532.2, almost the right column's 532.
            if (i is > 0 and < 7) Bulb(108 + i * 60.6f, 110);
        }
        foreach (var side in (float[])[-1, 1])
        {
            // Mirrors the curtain about the card's middle: x = 262 becomes 582 for side 1 and 58
            // for side -1. Folds and tie use the same map, so they stay on their curtain.
            SKPoint Map(SKPoint p) => new(320 + p.X * side, p.Y);
            using var curtain = Curve.Closed("330,-10! 262,-10! 276,180 256,420 290,640! 330,660!", Map);
            painter.Shape(curtain, accent, 12);
            foreach (var fold in (string[])["300,0 306,240 296,620", "282,0 290,200 278,560"]) painter.Stroke(fold, 10, accent.Shade, Map);
            painter.Stroke("254,430 300,452 336,440", 16, C("#FFD46B"), Map, _ => 1);
        }
        using (var table = Curve.Closed("-10,732! 650,732! 650,790! -10,790!")) painter.Shape(table, Tone.Distant("#FFF6EE"), 0);
        using (var front = Curve.Closed("-10,796! 650,796! 650,970! -10,970!")) painter.Shape(front, Tone.Distant("#E3C6EC"), 0);
        // Covers the gap between the table top, which ends at 790, and the front, which begins at
        // 796.
        painter.Stroke("-10,792 650,792", 13, accent.Base, null, _ => 1);
        // Drawers are 200 wide with gaps of 20. The first starts at -60 and the last ends at 800,
        // so the card's edges cut both.
        foreach (var x in (int[])[-60, 160, 380, 600])
        {
            using var drawer = Curve.Closed($"{x},826! {x + 200},826! {x + 200},930! {x},930!");
            painter.Shape(drawer, Tone.Distant("#F3DDF5"), 6, 3);
            Dot(x + 100, 874, 11, C("#FFE08F"), C("#F5B24A"));
        }
        Vase(92, 742, accent);
        Brushes(598, 744, accent);
        Perfume(526, 748);
    }

    private void Bulb(float x, float y)
    {
        painter.Glow(x, y, 54, 54, C("#FFF2B8").WithAlpha(210));
        Dot(x, y, 13, SKColors.White, C("#FFE9A0"));
    }

    private void Vase(float x, float y, Tone shell)
    {
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        // The stems start at y = -30, inside the vase. The vase is painted last and hides those
        // ends.
        foreach (var (at, up, color) in ((int, int, string)[])[(-40, -104, "#FFFFFF"), (38, -112, "#FFC3D6"), (0, -140, "#FFE08F"), (-14, -92, "#FF9DB6"), (22, -84, "#FFFFFF")])
        {
            painter.Stroke($"0,-30 {at},{up}", 5, C("#8CCB8A"), null, _ => 1);
            Flower(at, up, 30, color);
        }
        using var vase = Curve.Closed("-26,-60! 26,-60! 36,-24 24,10 -24,10 -36,-24");
        painter.Shape(vase, shell, 8, 3);
    }

    /// <summary>Draws make-up brushes in a cup.</summary>
    private void Brushes(float x, float y, Tone cup)
    {
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        foreach (var (turn, tall, hair) in ((float, float, string)[])[(-17, 104, "#FF9DB6"), (15, 98, "#FFFFFF"), (-2, 118, "#FFC9A0")])
            using (painter.Space(SKMatrix.CreateRotationDegrees(turn)))
            {
                // Handle and hair are placed from the brush's height: for 104, the handle ends at
                // -78 and the hair begins at -84. The gold band at -82 covers the joint.
                painter.Stroke($"0,-20 0,{26 - tall}", 6, C("#8C74C8"), null, static _ => 1);
                using (var tuft = Curve.Closed($"-6,{20 - tall}! -15,{4 - tall} -12,{-12 - tall} 0,{-22 - tall} 12,{-12 - tall} 15,{4 - tall} 6,{20 - tall}!")) painter.Shape(tuft, Tone.Distant(hair), 4);
                painter.Stroke($"-6,{22 - tall} 6,{22 - tall}", 9, C("#FFD46B"), null, static _ => 1);
            }
        using var shape = Curve.Closed("-27,-54! 27,-54! 23,6! -23,6!");
        painter.Shape(shape, cup, 7, 3);
        using var at = painter.Space(SKMatrix.CreateTranslation(0, -24));
        using var star = Ornament.Star(12);
        painter.Fill(star, SKColors.White.WithAlpha(220));
    }

    /// <summary>Draws a heart-shaped perfume bottle with a pump ball.</summary>
    private void Perfume(float x, float y)
    {
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        var gold = Tone.Distant("#FFD46B");
        painter.Stroke("0,-62 -20,-70 -34,-52 -40,-34", 4, C("#E7A94E"), null, static _ => 1);
        Dot(-41, -24, 13, C("#FFC3D6"), C("#FF8FB0"));
        using (var neck = Curve.Closed("-9,-68! 9,-68! 9,-46! -9,-46!")) painter.Shape(neck, gold, 3);
        using var glass = Ornament.Heart(34);
        // Moves the origin once more, for the glass and its highlight: the highlight lands at
        // (-14, -40) from the bottle's own origin.
        using var at = painter.Space(SKMatrix.CreateTranslation(0, -27));
        painter.Shape(glass, Tone.Distant("#C9B4FB"), 8, 3);
        painter.Glow(-14, -13, 10, 8, SKColors.White.WithAlpha(230));
    }
}
