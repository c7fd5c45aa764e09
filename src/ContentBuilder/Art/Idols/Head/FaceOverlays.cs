/*
 * Draws blush or tears once for each side of the face, with side as -1 or 1 to mirror the
 * positions. Points are passed through HeadSpace.OnFace, so that the marks follow the face.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Idols.Head;

public enum FaceOverlay { Blush, Tears }

/// <summary>Draws blushing cheeks or tears, which fit over a face in any mood.</summary>
public sealed class FaceOverlays(Painter painter, HeadSpace head)
{
    private static readonly SKColor Red = new(0xFF, 0x6E, 0x7E);

    public void Draw(FaceOverlay overlay)
    {
        foreach (var side in (float[])[-1, 1])
            if (overlay == FaceOverlay.Blush) Blush(side);
            else Tears(side);
    }

    private void Blush(float side)
    {
        var cheek = head.OnFace(new(side * 50, 49));
        painter.Glow(cheek.X, cheek.Y, 31, 17, Red.WithAlpha(175));
        // Only x is mirrored, not the slant of 3 units: the stroke at 36 runs from 39 to 33, its
        // counterpart from -33 to -39. Thus all strokes lean the same way.
        foreach (var x in (float[])[36, 43, 50, 57, 64]) painter.Stroke($"{side * x + 3},43 {side * x - 3},54", 2.4f, Red.WithAlpha(220), head.OnFace);
    }

    private void Tears(float side)
    {
        // Takes points relative to an eye. Multiplying after adding Eyes.Apart mirrors the shape
        // as well as its place.
        SKPoint Map(SKPoint p) => head.OnFace(new(side * (Eyes.Apart + p.X), head.Face.EyeLine + p.Y));
        painter.Stroke("-21,23 -6,31 12,30 25,18", 7, new(0xBE, 0xEA, 0xFF, 210), Map);
        painter.Stroke("-16,24 -4,29 8,29", 2.6f, SKColors.White, Map);
        foreach (var (x, y, size) in ((float, float, float)[])[(20, 32, 1), (9, 48, 0.72f)])
        {
            using var drop = Curve.Closed("0,-9! 6,2 5,10 0,13 -5,10 -6,2", p => Map(new(x + p.X * size, y + p.Y * size)));
            // A thinner line just for the drop; the painter is left at 2.4 afterwards.
            painter.Line = 1.4f;
            painter.Shape(drop, Tone.Of("#BDEBFF"), 2);
            painter.Line = 2.4f;
            var light = Map(new(x - 2 * size, y + 3 * size));
            painter.Glow(light.X, light.Y, 2.6f * size, 3.6f * size, SKColors.White);
        }
    }
}
