/*
 * Pairs a picture's name and pixel size with the action that draws it, and places scaled drawings
 * on such sheets.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.ContentBuilder;

public sealed record Sheet(string Name, int Width, int Height, Action<SKCanvas> Draw)
{
    public static readonly SKColor Paper = new(0xEA, 0xF5, 0xFF);

    public static void At(SKCanvas canvas, float x, float y, float scale, Action draw)
    {
        // Scales first and moves second, so x and y aren't scaled: with scale 0.5 and x = 20,
        // point 100 lands at 70.
        using var _ = new Painter(canvas).Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y)));
        draw();
    }
}
