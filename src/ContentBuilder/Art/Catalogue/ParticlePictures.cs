/*
 * Makes white pictures of 48 by 48 units. Each goes through Particle, which moves the origin to
 * the centre before it runs the drawing, so shapes use coordinates from -24 to 24. Reading All
 * only sets the pictures up; the drawing runs when Draw is called.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Catalogue;

/// <summary>Small white pictures for particle effects, which tint them. A faint shade makes them look less flat.</summary>
internal static class ParticlePictures
{
    private static readonly SKColor Shade = new(0xDD, 0xD3, 0xF2);

    public static IEnumerable<Picture> All =>
    [
        Shaded("star", Ornament.Star(22)),
        Shaded("heart", Ornament.Heart(21)),
        Shaded("confetti", Curve.Closed("-9,-17! 3,-20 13,-15! 9,0 11,17! 0,14 -12,18! -8,0")),
        Particle("sparkle", painter =>
        {
            painter.Glow(0, 0, 15, 15, SKColors.White.WithAlpha(150));
            using var sparkle = Ornament.Sparkle(23);
            painter.Fill(sparkle, SKColors.White);
        }),
        Particle("glow", painter => painter.Glow(0, 0, 24, 24, SKColors.White)),
        Particle("ring", painter =>
        {
            // The outer side of the line is at 21 + 1.5 = 22.5, within the 24 units between centre
            // and edge.
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = SKColors.White };
            painter.Canvas.DrawCircle(0, 0, 21, paint);
        }),
    ];

    /// <summary>
    /// The path is made when All is read but used in a later drawing, so it must not be disposed
    /// here.
    /// </summary>
    private static Picture Shaded(string name, SKPath shape) => Particle(name, painter =>
    {
        painter.Fill(shape, SKColors.White);
        painter.Crescent(shape, -3, -3, Shade);
    });

    private static Picture Particle(string name, Action<Painter> draw) => new($"Tivane/Common/Image/Particle/{name}.png", 48, 48, canvas =>
    {
        canvas.Translate(24, 24);
        draw(new(canvas));
    })
    { Atlas = Atlases.Interface };
}
