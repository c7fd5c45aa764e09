using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the loading screen: a wave that frames it on all four sides, and a cloud.</summary>
public static class LoadingPictures
{
    private const float WaveWidth = 1280, WaveHeight = 236;

    internal static IEnumerable<Picture> All =>
    [
        // The wave is nearly white, because the game tints it.
        Wave("wave", (painter, wave) =>
        {
            painter.Fill(wave, new(0xF4, 0xF0, 0xFA), new(0xE4, 0xDC, 0xF4));
            using (painter.Inside(wave)) Stars(painter);
        }),
        // The hem lies over the tinted wave and stays white.
        Wave("wave_hem", (painter, wave) =>
        {
            Stroke(painter.Canvas, wave, 7, SKColors.White);
            using var _ = painter.Inside(wave);
            using var seam = new SKPath(wave);
            seam.Transform(SKMatrix.CreateTranslation(-4, -20));
            using var dashes = SKPathEffect.CreateDash([13, 9], 0);
            Stroke(painter.Canvas, seam, 3, SKColors.White.WithAlpha(210), dashes);
        }),
        Loading("cloud", 220, 100, painter => Scenery.Sky.Cloud(painter, 110, 78, 170, 4)),
    ];

    /// <summary>Returns a wave that is broad in one corner of the screen and gets narrower along its edge.</summary>
    private static Picture Wave(string name, Action<Painter, SKPath> draw) => Loading(name, WaveWidth, WaveHeight, painter =>
    {
        using var wave = Curve.Closed("-40,-40! 1262,-40! 1150,22 960,38 790,30 640,56 500,104 360,108 236,138 132,200 -40,214!");
        draw(painter, wave);
    });

    private static void Stars(Painter painter)
    {
        var random = new Random(5);
        for (var i = 0; i < 44; i++)
        {
            using var star = Ornament.Star(7 + random.Next(12));
            var place = SKMatrix.CreateTranslation(12 + i * 27, 14 + i * 71 % 190);
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(72)).PostConcat(place));
            painter.Fill(star, SKColors.White);
        }
    }

    private static void Stroke(SKCanvas canvas, SKPath path, float width, SKColor color, SKPathEffect? effect = null)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, Color = color, PathEffect = effect,
        };
        canvas.DrawPath(path, paint);
    }

    private static Picture Loading(string name, float width, float height, Action<Painter> draw) =>
        new($"Tivane/MiddleLoading/{name}.png", width, height, canvas => draw(new(canvas))) { Scale = 1 };
}
