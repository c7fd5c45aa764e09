/*
 * Paints a white balloon around 0,0 and on it a sign chosen by the feeling. Draw makes its own
 * painter, fills the bubble, moves the origin slightly up and then runs one branch of the switch.
 * The signs combine filled outlines, which go through Shape, with strokes and soft glows. Within a
 * branch, later parts cover earlier ones.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Stories;

/// <summary>
/// Sleep has no branch of its own in Draw but uses the default one. A new value would show the same
/// sign until it gets its own branch.
/// </summary>
public enum Feeling { Surprise, Question, Idea, Anger, Drop, Heart, Note, Sleep }

/// <summary>Draws a round speech balloon with a sign for a feeling. It is about 100 units wide and centred on 0,0; its tail points down.</summary>
public static class Balloon
{
    /// <summary>
    /// The caller has to move and scale the canvas beforehand, because everything is drawn around
    /// the origin.
    /// </summary>
    public static void Draw(SKCanvas canvas, Feeling feeling)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var bubble = Curve.Closed("0,-48 34,-38 50,-4 38,28 16,40! 4,60! -8,42! -36,30 -50,-4 -34,-38");
        painter.Shape(bubble, Tone.Of("#FFFFFF").WithLine(Theme.Ink), 7);
        painter.Line = 2.2f;
        // Lifts the sign by 4, away from the tail. It stays in force until the method ends, so it
        // applies to all branches.
        using var _ = painter.Space(SKMatrix.CreateTranslation(0, -4));
        switch (feeling)
        {
            case Feeling.Surprise:
                // The three marks turn about 2,40, a point below them, by -12, 0 and 12 degrees,
                // so that they spread like a fan.
                foreach (var (x, turn) in ((float, float)[])[(-15, -12), (2, 0), (19, 12)])
                    using (painter.Space(SKMatrix.CreateRotationDegrees(turn, 2, 40)))
                    {
                        Shape(painter, $"{x - 6},-28 {x},-31 {x + 6},-28 {x + 3},8! {x - 3},8!", Theme.Red);
                        Shape(painter, $"{x},14 {x + 4.5f},18.5 {x},23 {x - 4.5f},18.5", Theme.Red);
                    }
                break;
            case Feeling.Question:
                // A stroke has no outline, so the same path is drawn twice: 13.5 wide in the line
                // colour, then 9 wide in the base colour. This leaves a rim of 2.25 on each side,
                // close to the line width of the other signs. Both paths must stay equal.
                painter.Stroke("-14,-12 -12,-26 2,-31 16,-24 15,-10 4,-2 1,10", 13.5f, Theme.Blue.Line, null, static _ => 1);
                painter.Stroke("-14,-12 -12,-26 2,-31 16,-24 15,-10 4,-2 1,10", 9, Theme.Blue.Base, null, static _ => 1);
                Shape(painter, "1,16 6,21 1,26 -4,21", Theme.Blue);
                break;
            case Feeling.Idea:
                // The glow lies behind the bulb, while the small white one at the end is a gleam
                // on the glass.
                painter.Glow(0, -8, 40, 40, new(0xFF, 0xE2, 0x7A, 210));
                Shape(painter, "0,-30 17,-22 20,-6 9,9! 8,15! -8,15! -9,9! -20,-6 -17,-22", Theme.Yellow);
                foreach (var y in (float[])[19, 25]) painter.Stroke($"-8,{y} 8,{y}", 4.6f, Theme.Ink, null, static _ => 1);
                painter.Glow(-7, -15, 6, 8, SKColors.White.WithAlpha(220));
                break;
            case Feeling.Anger:
                // One bent stroke is repeated at 0, 90, 180 and 270 degrees about the origin.
                for (var i = 0; i < 4; i++)
                    using (painter.Space(SKMatrix.CreateRotationDegrees(i * 90)))
                    {
                        // The width is 0.6 of the full value at both ends and the full value in
                        // the middle: here 5.4, 9 and 5.4.
                        painter.Stroke("7,-28 8,-10 26,-8", 9, Theme.Red.Line, null, static t => 0.6f + 0.4f * MathF.Sin(MathF.PI * t));
                        painter.Stroke("7,-28 8,-10 26,-8", 5.4f, Theme.Red.Base, null, static t => 0.6f + 0.4f * MathF.Sin(MathF.PI * t));
                    }
                break;
            case Feeling.Drop:
                Shape(painter, "8,-34! 22,-2 15,20 -2,24 -16,12 -12,-8", Theme.Blue);
                painter.Glow(-4, 6, 6, 9, SKColors.White.WithAlpha(230));
                break;
            case Feeling.Heart:
                using (var heart = Ornament.Heart(31)) painter.Shape(heart, Theme.Red, 6);
                painter.Glow(-13, -14, 9, 7, SKColors.White.WithAlpha(210));
                break;
            case Feeling.Note:
                painter.Stroke("-11,18 -11,-22 18,-29 18,11", 7, Theme.Lilac.Line, null, static _ => 1);
                Shape(painter, "-11,-28! 18,-35! 18,-22! -11,-15!", Theme.Lilac);
                // The heads come last to cover the lower ends of the stems. The right one is 7
                // higher, just as the beam rises by 7.
                foreach (var (x, y) in ((float, float)[])[(-18, 18), (11, 11)]) Shape(painter, $"{x - 10},{y + 3} {x - 2},{y - 7} {x + 9},{y - 4} {x + 3},{y + 7}", Theme.Lilac);
                break;
            default:
                // Three letters grow from the lower left to the upper right. Scaling before moving
                // keeps x and y in the balloon's own units.
                foreach (var (x, y, size) in ((float, float, float)[])[(-18, 12, 0.62f), (0, -4, 0.82f), (20, -22, 1.05f)])
                    using (painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y))))
                        Shape(painter, "-11,-12! 12,-12! 12,-7! -2,7! 12,7! 12,13! -12,13! -12,7! 2,-7! -11,-7!", Theme.Mint);
                break;
        }
    }

    private static void Shape(Painter painter, Points points, Tone tone)
    {
        // The curve is needed only for this one call and is released afterwards, so callers pass
        // just points and a tone.
        using var shape = Curve.Closed(points);
        painter.Shape(shape, tone, 3);
    }
}
