using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws three idols with lowered arms. The pictures that use them end above the elbows, so that no hand is visible without its arm.
/// </summary>
public static class Trio
{
    /// <summary>Distance from the middle idol's face to the lower edge of the picture, in head units.</summary>
    public const float Down = 245;

    /// <param name="x">Position (x) of the middle idol's face.</param>
    /// <param name="y">Height (y) of the middle idol's face.</param>
    /// <param name="scale">Scale of the middle idol. The other two stand a little farther back.</param>
    public static void Draw(SKCanvas canvas, float x, float y, float scale, int left, int middle, int right)
    {
        StandingFigure.DrawTogether(canvas, Of(left, -200, 26, 0.89f, 0.7f, 5), Of(right, 200, 26, 0.89f, -0.7f, -5), Of(middle, 0, 0, 1, -0.3f, 3));

        (StandingFigure, float, float, float, Expression) Of(int id, float aside, float down, float size, float turn, float tilt) =>
            (new(Cast.Of(id), Poses.Shy with { HeadTurn = turn, HeadTilt = tilt }), x + aside * scale, y + down * scale, size * scale,
                new(Mood.Joyful, EyeState.Open, MouthState.Wide));
    }
}
