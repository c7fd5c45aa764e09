using SkiaSharp;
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

    private static Picture Layer(TitleIdol idol, string name, Action<StandingFigure, SKCanvas> draw) =>
        FigureLayer.Of($"Tivane/Title/Idol/{idol.Id}{name}.png", idol.Figure, idol.Scale, draw) with { Atlas = Atlases.Title };
}
