using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws an announcement, 900 by 560 units: a pop-up with three idols in a window, and two lines of text below. Its lower edge stays free for a
/// button.
/// </summary>
public static class Announcement
{
    public const int Width = 900, Height = 560;

    private const float Scale = 0.7f;

    /// <param name="title">The title on the ribbon.</param>
    /// <param name="news">The news, in a single line.</param>
    /// <param name="more">A smaller line below the news. It is shrunk if it is too long.</param>
    /// <param name="place">
    /// Draws the background behind the idols, in the size of a <see cref="Backdrop"/>. Only its part from y = 130 to 590 is visible.
    /// </param>
    /// <param name="idols">Ids of three idols, from left to right. The one in the middle is the nearest.</param>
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
