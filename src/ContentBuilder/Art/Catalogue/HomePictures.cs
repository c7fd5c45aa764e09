using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Each idol as she stands on the home screen, in layers of one size with her face in the middle: <c>body.png</c> has an empty face, <c>eyes.png</c>
/// or <c>blink.png</c> and one of the mouths <c>1.png</c> to <c>4.png</c>, from closed to wide, lie over it.
/// </summary>
internal static class HomePictures
{
    private const float Scale = 0.8f;

    public static IEnumerable<Picture> All => Cast.All.SelectMany(static idol => Layers(idol.Id));

    private static IEnumerable<Picture> Layers(int id)
    {
        var figure = TitleIdol.All.First(idol => idol.Id == id).Figure;
        return
        [
            Layer("body", static (figure, canvas) => figure.DrawBody(canvas)),
            Layer("eyes", static (figure, canvas) => figure.DrawEyes(canvas, EyeState.Open, Mood.Gentle)),
            Layer("blink", static (figure, canvas) => figure.DrawEyes(canvas, EyeState.Closed, Mood.Gentle)),
            Layer("smile", static (figure, canvas) => figure.DrawEyes(canvas, EyeState.Smiling, Mood.Joyful)),
            .. Enum.GetValues<MouthState>().Select(state => Layer($"{(int)state + 1}", (figure, canvas) => figure.DrawMouth(canvas, state, Mood.Gentle))),
        ];

        Picture Layer(string name, Action<StandingFigure, SKCanvas> draw) =>
            FigureLayer.Of($"Tivane/Home/Idol/{id}/{name}.png", figure, Scale, draw) with { Atlas = $"Tivane/Home/Idol/{id}/Idol.atlas" };
    }
}
