using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;

namespace Tivane.Art.Pictures;

/// <summary>Three idols on a photograph that ends above their elbows: shoulders and sleeves are whole, and no hand lies there without its arm.</summary>
public static class Trio
{
    /// <summary>How far the photograph reaches below the middle face, in the units of figures.</summary>
    public const float Down = 245;

    /// <param name="canvas">Where they are drawn.</param>
    /// <param name="x">Where the face of the one in the middle lies.</param>
    /// <param name="y">Counted from above.</param>
    /// <param name="scale">Hers; the others stand a little further back.</param>
    public static void Draw(SKCanvas canvas, float x, float y, float scale, int left, int middle, int right)
    {
        StandingFigure.DrawTogether(canvas, Of(left, -200, 26, 0.89f, 0.7f, 5), Of(right, 200, 26, 0.89f, -0.7f, -5), Of(middle, 0, 0, 1, -0.3f, 3));

        (StandingFigure, float, float, float, Expression) Of(int id, float aside, float down, float size, float turn, float tilt) =>
            (new(Cast.Of(id), Poses.Shy with { HeadTurn = turn, HeadTilt = tilt }), x + aside * scale, y + down * scale, size * scale,
                new(Mood.Joyful, EyeState.Open, MouthState.Wide));
    }
}
