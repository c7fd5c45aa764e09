using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>The room with three of its idols, and the menu around it.</summary>
public static class HomeScreen
{
    public static void Draw(SKCanvas canvas)
    {
        new Room(canvas).Draw();
        Stand(canvas, 5, 390, 540, 0.5f, "cheer", 0.25f, new(Mood.Joyful, EyeState.Smiling, MouthState.Wide));
        Stand(canvas, 2, 890, 544, 0.5f, "idle", 1.2f, new(Mood.Gentle, EyeState.Open, MouthState.Closed));
        Stand(canvas, 1, 640, 572, 0.55f, "wave", 0.8f, new(Mood.Gentle, EyeState.Open, MouthState.Open));
        Bars.Header(canvas, PlayerStatus.Sample);
        Bars.Footer(canvas, 0, 0, 2, 0, 5);
    }

    /// <param name="canvas">A screen of 1280 by 720.</param>
    /// <param name="id">Of the idol.</param>
    /// <param name="x">Where she stands.</param>
    /// <param name="y">Where her soles are.</param>
    /// <param name="scale">Her size.</param>
    /// <param name="motion">What she does.</param>
    /// <param name="time">The moment of it.</param>
    /// <param name="expression">A friendly one unless another is given.</param>
    internal static void Stand(SKCanvas canvas, int id, float x, float y, float scale, string motion, float time, Expression? expression = null)
    {
        var painter = new Painter(canvas);
        painter.Glow(x, y, 190 * scale, 34 * scale, new(0xA8, 0x6C, 0x8C, 130));
        using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y - SmallFigure.Bottom * scale)));
        var figure = new SmallFigure(Cast.Of(id));
        figure.Draw(canvas, new Dancer(figure).Pose(Motions.Of(motion), time), expression ?? new(Mood.Gentle, EyeState.Open, MouthState.Closed));
    }
}
