/*
 * Paints two separate layers of one sky, between which the caller draws the figures. DrawBehind
 * fills the whole backdrop and would cover anything painted earlier, so it has to come first;
 * DrawInFront adds only clouds and mist in the lower part.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>Draws the sky of the title screen: one picture lies behind the idols, the other one (clouds) in front of their feet.</summary>
public static class TitleSky
{
    public static void DrawBehind(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        Backdrop.Fill(canvas, new(0x55, 0xB2, 0xF7), new(0x9E, 0xDC, 0xFF), new(0xFF, 0xF4, 0xF0), new(0xFF, 0xDC, 0xE6));
        Sky.Rainbow(canvas, 640, 760, 730, 26, 130);
        Sky.Halo(canvas, 640, 300, 700, 120);
        Sky.Cloud(painter, 110, 330, 460, 3);
        Sky.Cloud(painter, 1170, 320, 480, 9);
        Sky.Cloud(painter, 420, 420, 520, 8);
        Sky.Cloud(painter, 860, 410, 560, 21);
    }

    public static void DrawInFront(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        foreach (var (x, y, width, seed) in ((float, float, float, int)[])[(1050, 620, 400, 8), (420, 700, 560, 6), (860, 700, 560, 17), (640, 770, 700, 2), (90, 650, 480, 4), (1200, 650, 480, 12)])
            Sky.Cloud(painter, x, y, width, seed, new(0xFB, 0xE8, 0xF5));
        SKColor mist = new(0xFF, 0xF6, 0xFB);
        // Fades from fully transparent at 610 to opaque at 720. The fill below starts there with
        // the same colour that ends this one, so no seam shows.
        Sky.Fill(canvas, new(0, 610, 1280, 720), mist.WithAlpha(0), mist, new(0xFF, 0xEC, 0xF5));
        Sky.Fill(canvas, new(0, 720, 1280, Backdrop.Bottom), new(0xFF, 0xEC, 0xF5), new(0xFF, 0xE2, 0xF0));
    }
}
