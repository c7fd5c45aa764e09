using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the home screen for the help pages: the room with five idols, and everything that can be touched there, at the same places as in the game.
/// </summary>
public static class HomeScreen
{
    public static void Draw(SKCanvas canvas)
    {
        new Room(canvas).Draw(isFurnished: false);
        var furniture = new Furniture(canvas);
        furniture.Shelf();
        furniture.Board();
        Date(new(canvas));
        foreach (var (x, y, draw) in ((float, float, Action)[])[(1072, 416, furniture.NotePC), (358, 420, furniture.LetterBox)]) At(canvas, x, y, 1, draw);
        Stand(canvas, 5, 670, 488, 0.38f, "idle", 0.25f, outfit: Outfit.Everyday);
        Stand(canvas, 4, 443, 506, 0.4f, "wave", 0.8f, new(Mood.Joyful, EyeState.Open, MouthState.Wide), Outfit.Everyday);
        Stand(canvas, 3, 952, 524, 0.425f, "idle", 1.2f, outfit: Outfit.Everyday);
        Stand(canvas, 2, 554, 550, 0.455f, "idle", 0.7f, outfit: Outfit.Everyday);
        Stand(canvas, 1, 811, 576, 0.49f, "cheer", 0.25f, new(Mood.Joyful, EyeState.Smiling, MouthState.Wide), Outfit.Everyday);
        At(canvas, 1090, 538, 1, furniture.Present);
        At(canvas, 20, 520, 0.4f, () => EventBanner.Draw(canvas, "Take the\nStage!", "", 1, 7, 9));
        CaptionButton(canvas, 1120, 119, IconKind.Mission, "First Steps");
        CaptionButton(canvas, 1220, 119, IconKind.Radio, "News");
        CaptionButton(canvas, 1232, 666, IconKind.Help, "Help");
        Bars.Header(canvas, PlayerStatus.Sample, isHome: true);
        Bars.Footer(canvas, 0, 2, 0, 5);
    }

    private static void Date(Lettering chalk)
    {
        chalk.Draw("April", 1055, 243, 25, SKColors.White.WithAlpha(235), SKTextAlign.Center);
        chalk.Draw("Wednesday", 1055, 290, 21, new(0xFF, 0xE9, 0x9E), SKTextAlign.Center);
        chalk.Draw("1", 1175, 283, 62, SKColors.White.WithAlpha(235), SKTextAlign.Center);
    }

    private static void CaptionButton(SKCanvas canvas, float x, float y, IconKind icon, string caption)
    {
        Controls.RoundButton(canvas, x, y, 32, icon);
        new Lettering(canvas).Draw(caption, x, y + 41, 14, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold, SKColors.White, 4);
    }

    internal static void At(SKCanvas canvas, float x, float y, float scale, Action draw)
    {
        using var _ = new Painter(canvas).Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y)));
        draw();
    }

    /// <param name="canvas">A canvas for a screen of 1280 by 720.</param>
    /// <param name="id">The idol's id.</param>
    /// <param name="x">Position (x) of the idol's middle.</param>
    /// <param name="y">Height (y) of her soles.</param>
    /// <param name="scale">Scale of the small figure.</param>
    /// <param name="motion">Name of a motion in <c>motions.txt</c>.</param>
    /// <param name="time">Seconds since the beginning of the motion.</param>
    /// <param name="expression">Null for a friendly expression.</param>
    internal static void Stand(SKCanvas canvas, int id, float x, float y, float scale, string motion, float time, Expression? expression = null, Outfit outfit = Outfit.Stage)
    {
        var painter = new Painter(canvas);
        painter.Glow(x, y, 190 * scale, 34 * scale, new(0xA8, 0x6C, 0x8C, 130));
        using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y - SmallFigure.Bottom * scale)));
        var figure = new SmallFigure(Cast.Of(id).In(outfit));
        figure.Draw(canvas, new Dancer(figure).Pose(Motions.Of(motion), time), expression ?? new(Mood.Gentle, EyeState.Open, MouthState.Closed));
    }
}
