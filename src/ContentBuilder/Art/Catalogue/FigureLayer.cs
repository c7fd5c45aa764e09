using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Creates the pictures of a standing idol's layers. All have the same size, with her face in the middle, so that they fit when the game draws them
/// at the same position.
/// </summary>
internal static class FigureLayer
{
    /// <summary>
    /// Distances from the idol's face to the left and right edge and to the lower edge of the picture, in head units. What is below is always hidden
    /// by something else.
    /// </summary>
    private const float Side = 340, Down = 860;

    public static Picture Of(string path, StandingFigure figure, float scale, Action<StandingFigure, SKCanvas> draw)
    {
        var (width, height) = (Side * 2 * scale, Down * 2 * scale);
        return new(path, width, height, canvas =>
        {
            using var _ = new Painter(canvas).Space(figure.FaceAt(width / 2, height / 2, scale));
            draw(figure, canvas);
        });
    }
}
