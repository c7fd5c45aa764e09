/*
 * Paints a medal back to front on the caller's canvas: two mirrored ribbon ends, a white-edged
 * star shape over them, a pale round plate, and then whatever the caller's callback adds. Draw
 * moves the origin to the middle of the medal and hands its own painter to that callback. Star and
 * Text can serve as such signs, and they rely on this origin.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Pictures;

/// <summary>Draws a medal with two ribbon ends, 96 units wide.</summary>
public static class Rosette
{
    public const float Size = 96;

    /// <param name="sign">Draws the sign in the middle of the medal, centred on 0,0.</param>
    public static void Draw(SKCanvas canvas, Tone tone, Tone ribbon, Action<Painter> sign)
    {
        var painter = new Painter(canvas) { Line = 2 };
        using var _ = painter.Space(SKMatrix.CreateTranslation(Size / 2, Size / 2 - 5));
        foreach (var side in (float[])[-1, 1])
        {
            using var end = Curve.Closed("4,20! 24,12! 33,44! 22,41! 14,50!", point => new(point.X * side, point.Y));
            painter.Shape(end, ribbon, 4);
        }
        using (var edge = Ornament.Star(40, 14, 0.88f))
        {
            painter.Line = 6;
            painter.Outline(edge, SKColors.White);
            // Line is state of the painter that the sign also gets, so the 6 units for the white
            // edge must not stay set.
            painter.Line = 2;
            painter.Shape(edge, tone, 5);
        }
        using (var plate = new SKPathBuilder())
        {
            plate.AddCircle(0, 0, 27);
            using var disc = plate.Detach();
            painter.Fill(disc, SKColors.White, tone.Light);
            using (painter.Inside(disc)) painter.Glow(-9, -13, 20, 14, SKColors.White);
        }
        sign(painter);
    }

    public static void Star(Painter painter, Tone tone, float radius = 19)
    {
        using var star = Ornament.Star(radius);
        painter.Shape(star, tone, 4);
    }

    public static void Text(Painter painter, string text, Tone tone) =>
        new Lettering(painter.Canvas).Draw(text, 0, 13, 36, tone.Line, SKTextAlign.Center, Weight.ExtraBold);
}
