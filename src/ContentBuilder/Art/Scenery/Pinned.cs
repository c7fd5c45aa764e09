using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;

namespace Tivane.Art.Scenery;

/// <summary>Draws what is pinned to the cork board of the offers: letters, and photographs of idols.</summary>
public static class Pinned
{
    /// <summary>Draws the letter of an offer: a sheet of paper with a coloured strip and an icon on the left.</summary>
    public static void Letter(SKCanvas canvas, SKRect box, Tone tone, IconKind icon)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 8, 4, 5, 110);
        surface.Round(box, 8, SKColors.White, new(0xFF, 0xF8, 0xEE));
        using (surface.Inside(box, 8))
        {
            surface.Round(new(box.Left, box.Top, box.Left + 52, box.Bottom), 0, Surface.Mix(tone.Light, tone.Base, 0.35f), tone.Base);
            for (var y = box.Top + 30; y < box.Bottom - 8; y += 19) surface.Round(new(box.Left + 60, y, box.Right - 10, y + 1.4f), 0, Theme.Edge.WithAlpha(130));
        }
        Icon.Draw(canvas, icon, box.Left + 26, box.MidY + 6, 0.78f);
        Pin(canvas, box.MidX, box.Top + 5, tone);
    }

    /// <summary>Draws a dashed outline for a free place on the cork board, where another letter can be pinned.</summary>
    public static void FreePlace(SKCanvas canvas, SKRect box)
    {
        using var dash = SKPathEffect.CreateDash([9, 8], 0);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = new(0xB9, 0x7F, 0x52, 120), PathEffect = dash };
        canvas.DrawRoundRect(Surface.Inset(box, 5), 8, 8, paint);
    }

    /// <summary>
    /// Draws the white paper of a photograph, with a coloured border if it is chosen. The game puts the idol's picture on its upper part.
    /// </summary>
    public static void Photograph(SKCanvas canvas, SKRect box, Tone? chosen)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 5, 4, 5, 110);
        if (chosen is { } tone) surface.Round(Surface.Inset(box, -5), 9, tone.Light, tone.Base);
        surface.Round(box, 4, SKColors.White, new(0xF8, 0xF4, 0xFF));
    }

    public static void Portrait(SKCanvas canvas, SKRect box, Idol idol)
    {
        var tone = Tone.Of(idol.Key);
        canvas.Save();
        canvas.ClipRect(box);
        new Surface(canvas).Round(box, 0, tone.Light, Surface.Mix(tone.Light, tone.Base, 0.7f));
        new StandingFigure(idol, Poses.Proud).DrawAt(canvas, box.MidX, box.MidY + 8.5f, 0.29f, new(Mood.Joyful, EyeState.Open, MouthState.Open));
        canvas.Restore();
    }

    public static void Pin(SKCanvas canvas, float x, float y, Tone tone)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        painter.Glow(4, 7, 12, 8, new(0x7A, 0x5C, 0xC0, 110));
        using var head = Curve.Closed("0,-8 8,0 0,8 -8,0");
        painter.Shape(head, tone, 4);
        painter.Glow(-3, -3, 3.4f, 2.6f, SKColors.White.WithAlpha(220));
    }
}
