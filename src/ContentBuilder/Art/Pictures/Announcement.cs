using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>A pane with news, 900 by 560: three idols in a window, and two lines below them. Its lower edge stays free for a button.</summary>
public static class Announcement
{
    public const int Width = 900, Height = 560;

    public static void Draw(SKCanvas canvas, string title, string news, string more, int left, int middle, int right)
    {
        Panel.Popup(canvas, new(0, 0, Width, Height), title);
        var window = SKRect.Create(44, 50, Width - 88, 292);
        var key = Tone.Of(Cast.Of(middle).Key);
        canvas.Save();
        using (var round = new SKRoundRect(window, 26, 26)) canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        Sky.Fill(canvas, window, Surface.Mix(key.Base, SKColors.White, 0.2f), Surface.Mix(key.Base, SKColors.White, 0.6f), new(0xFF, 0xF7, 0xF2));
        for (var i = 0; i < 18; i++) Sky.Beam(canvas, new(window.MidX, 240), i * 20, 620, 56, SKColors.White.WithAlpha(100));
        var painter = new Painter(canvas) { Line = 2 };
        Sky.Cloud(painter, 130, 372, 380, 6);
        Sky.Cloud(painter, 790, 376, 400, 3);
        Stand(canvas, left, 214, 0.72f, Poses.Wave with { HeadTurn = 0.9f });
        Stand(canvas, right, 686, 0.72f, Poses.Proud with { HeadTurn = -0.9f });
        Stand(canvas, middle, 450, 0.84f, Poses.Gentle);
        Sky.Glints(painter, window, 30, 5, SKColors.White, new(0xFF, 0xF0, 0xB0));
        canvas.Restore();
        new Surface(canvas).Edge(window, 26, SKColors.White, 5);
        var text = new Lettering(canvas);
        text.Draw(news, Width / 2f, 392, 30, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
        text.Draw(more, Width / 2f, 430, 20, Theme.SoftInk, SKTextAlign.Center, Weight.Bold);
    }

    private static void Stand(SKCanvas canvas, int id, float x, float scale, Pose pose) =>
        new StandingFigure(Cast.Of(id), pose).DrawAt(canvas, x, 196, scale, new(Mood.Joyful, EyeState.Open, MouthState.Wide));
}
