using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols.Body;
using Tivane.Art.Interface;
using Tivane.Art.Live;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws an enlarged part of the screen on which a song is played, with a hand that shows how to play one kind of note. It is as wide as the lanes
/// and ends below the targets.
/// </summary>
public sealed class NoteLesson(SKCanvas canvas)
{
    /// <summary>The visible part of the screen, which is 1280 by 720 units. Idols aren't drawn, because it would cut off their heads.</summary>
    public static readonly SKRect View = new(184, 207.7f, 1094, 720);

    private readonly Painter painter = new(canvas);
    private readonly LiveScreen song = new(canvas) { HasIdols = false };

    public void Draw(NoteKind kind)
    {
        song.DrawShow(1, 1);
        // The stage is darkened, so that the notes stand out.
        canvas.DrawRect(View, new SKPaint { Color = new(0x1B, 0x12, 0x4E, 90) });
        switch (kind)
        {
            case NoteKind.Tap:
                song.Put(kind, 3, 0.62f);
                song.Put(kind, 0, 0.74f);
                song.Put(kind, 2, 0.86f);
                Tap(kind, 1);
                break;
            case NoteKind.Long:
                song.DrawFlash(1, Flashes.Hold);
                song.PutLong(1, 1, 0.66f);
                Touch(1);
                Say("hold", 1, 1);
                Say("let go", 1, 0.66f);
                break;
            case NoteKind.Clap:
                song.Put(kind, 1, 0.64f);
                song.Put(kind, 2, 0.76f);
                Tap(kind, 2);
                using (painter.Space(SKMatrix.CreateTranslation(300, 470))) Judgement.Shout(canvas, "CLAP!", 52);
                break;
            default:
                for (var lane = 3; lane > 0; lane--) song.Put(kind, lane, 1 - lane * 0.12f);
                Tap(kind, 0);
                for (var lane = 1; lane < 4; lane++) Touch(lane, 90);
                break;
        }
    }

    private void Tap(NoteKind kind, int lane)
    {
        song.DrawFlash(lane, Flashes.Tap);
        song.Put(kind, lane, 1);
        Touch(lane);
    }

    /// <summary>Draws a hand that comes from the lower right. Its finger touches the target of a lane.</summary>
    private void Touch(int lane, byte alpha = 255)
    {
        var (x, y, _) = Lanes.At(lane, 1);
        using var layer = new SKPaint { Color = SKColors.White.WithAlpha(alpha) };
        canvas.SaveLayer(layer);
        using (painter.Space(SKMatrix.CreateTranslation(13, -62).PostConcat(SKMatrix.CreateScale(1.9f, 1.9f)).PostConcat(SKMatrix.CreateRotationDegrees(152)).PostConcat(SKMatrix.CreateTranslation(x + 6, y + 4))))
        {
            painter.Line = 2.4f;
            Hand.Draw(painter, Theme.White.WithLine(Theme.Ink), Gesture.Point);
        }
        canvas.Restore();
    }

    private void Say(string word, int lane, float depth)
    {
        var (x, y, _) = Lanes.At(lane, depth);
        var width = Lettering.Measure(word, 23, Weight.ExtraBold) + 30;
        var box = SKRect.Create(x - width - 72, y - 21, width, 42);
        new Surface(canvas).Glass(box, 21, 250);
        new Lettering(canvas).Draw(word, box.MidX, box.MidY + 8, 23, Theme.Yellow.Line, SKTextAlign.Center, Weight.ExtraBold);
    }
}
