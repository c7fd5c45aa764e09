using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;

namespace Tivane.Art.Catalogue;

/// <summary>One of the layers of a standing idol. All have one size with her face in the middle, so that they lie over one another by themselves.</summary>
internal static class FigureLayer
{
    /// <summary>From the face to the sides, and down to where something hides the rest, in the units of figures.</summary>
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
