using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// The title's idols in layers of one size, with the face in the middle: <c>1.png</c> has no eyes, <c>1_eyes.png</c> and <c>1_blink.png</c> are
/// laid over it.
/// </summary>
internal static class TitlePictures
{
    /// <summary>From the face to the sides, and down to where the clouds hide the rest, in the units of figures.</summary>
    private const float Side = 340, Down = 860;

    public static IEnumerable<Picture> All =>
    [
        new("Tivane/Title/logo.png", 900, 290, canvas =>
        {
            canvas.Translate(450, 130);
            Logo.Draw(canvas);
        }),
        .. TitleIdol.All.SelectMany(Layers),
    ];

    private static IEnumerable<Picture> Layers(TitleIdol idol) =>
    [
        Layer(idol, "", (figure, canvas) =>
        {
            figure.DrawBody(canvas);
            figure.DrawMouth(canvas, idol.Mouth, Mood.Gentle);
        }),
        Layer(idol, "_eyes", (figure, canvas) => figure.DrawEyes(canvas, idol.Eyes, Mood.Gentle)),
        Layer(idol, "_blink", (figure, canvas) => figure.DrawEyes(canvas, idol.Eyes == EyeState.Smiling ? EyeState.Smiling : EyeState.Closed, Mood.Gentle)),
    ];

    private static Picture Layer(TitleIdol idol, string name, Action<StandingFigure, SkiaSharp.SKCanvas> draw)
    {
        var (width, height) = (Side * 2 * idol.Scale, Down * 2 * idol.Scale);
        return new($"Tivane/Title/Idol/{idol.Id}{name}.png", width, height, canvas =>
        {
            var figure = idol.Figure;
            using var _ = new Painter(canvas).Space(figure.FaceAt(width / 2, height / 2, idol.Scale));
            draw(figure, canvas);
        })
        { Atlas = Atlases.Title };
    }
}
