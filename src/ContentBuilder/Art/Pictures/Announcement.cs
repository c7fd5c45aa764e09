using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>A pane with news, 900 by 560: three idols in a window, and two lines below them. Its lower edge stays free for a button.</summary>
public static class Announcement
{
    public const int Width = 900, Height = 560;

    private const float Scale = 0.7f;

    /// <param name="canvas">Where it is drawn.</param>
    /// <param name="title">On the ribbon.</param>
    /// <param name="news">In one line.</param>
    /// <param name="more">Smaller, below it. What is too long for the line shrinks.</param>
    /// <param name="place">What it is about, in the measures of a <see cref="Backdrop"/>: from 130 to 590 it is seen, behind the idols at its right.</param>
    /// <param name="idols">From the left to the right; the one in the middle stands nearest.</param>
    public static void Draw(SKCanvas canvas, string title, string news, string more, Action<SKCanvas> place, params ReadOnlySpan<int> idols)
    {
        Panel.Popup(canvas, new(0, 0, Width, Height), title);
        var window = SKRect.Create(44, 50, Width - 88, 292);
        var painter = new Painter(canvas) { Line = 2 };
        using (new Surface(canvas).Inside(window, 26))
        {
            var scale = window.Width / 1280;
            using (painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(window.Left, window.Top - 130 * scale))))
                place(canvas);
            Sky.Glints(painter, window, 30, 5, SKColors.White, new(0xFF, 0xF0, 0xB0));
            Trio.Draw(canvas, 612, window.Bottom - Trio.Down * Scale, Scale, idols[0], idols[1], idols[2]);
        }
        new Surface(canvas).Edge(window, 26, SKColors.White, 5);
        var text = new Lettering(canvas);
        text.Draw(news, Width / 2f, 392, 30, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
        text.Draw(more, Width / 2f, 430, 20 * MathF.Min(1, (window.Width - 40) / Lettering.Measure(more, 20)), Theme.SoftInk, SKTextAlign.Center, Weight.Bold);
    }
}
