/*
 * Strokes a sagging string between two points and hangs eight flags along it in repeating colours.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>Draws small flags that hang on a string.</summary>
public static class Garland
{
    private const int Flags = 8;
    private const float Sag = 54;

    private static readonly string[] colors = ["#FFB3C4", "#FFE08F", "#A9E8D6", "#A9D8FB", "#D2C1FB"];

    /// <summary>
    /// Flag tops follow a sine arch close to the string, about y + 9 at the ends and y + 51 near
    /// the middle. The tilt runs from 7 to -7 degrees, which matches the slope if from is less than
    /// to.
    /// </summary>
    public static void Hang(Painter painter, float from, float to, float y)
    {
        painter.Stroke($"{from},{y} {(from + to) / 2},{y + Sag} {to},{y - 4}", 2.4f, Tone.Distant("#E8DDF5").Line, null, _ => 1);
        for (var i = 0; i < Flags; i++)
        {
            var t = (i + 0.5f) / Flags;
            using var flag = Curve.Closed("-17,-1! 17,-1! 2,33 -2,33");
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees((0.5f - t) * 16)
                .PostConcat(SKMatrix.CreateTranslation(from + (to - from) * t, y - 1 + (Sag - 1) * MathF.Sin(MathF.PI * t))));
            painter.Shape(flag, Tone.Distant(colors[i % colors.Length]), 4);
        }
    }
}
