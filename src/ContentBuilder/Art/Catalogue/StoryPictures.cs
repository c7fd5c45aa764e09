using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Idols who speak: <c>1.png</c> has an empty face, on which one of <c>1_eyes_open.png</c> and its like and one of <c>1_mouth_closed.png</c> and
/// its like are laid.
/// </summary>
internal static class StoryPictures
{
    private const float Scale = 0.85f;

    public static IEnumerable<Picture> All => [.. Layers(1, Poses.Wave, Mood.Joyful), .. Layers(3, Poses.Proud, Mood.Gentle)];

    private static IEnumerable<Picture> Layers(int id, Pose pose, Mood mood)
    {
        var figure = new StandingFigure(Cast.Of(id), pose);
        return
        [
            Layer("", (figure, canvas) => figure.DrawBody(canvas)),
            .. Enum.GetValues<EyeState>().Select(state => Layer($"_eyes_{Name(state)}", (figure, canvas) => figure.DrawEyes(canvas, state, mood))),
            .. Enum.GetValues<MouthState>().Select(state => Layer($"_mouth_{Name(state)}", (figure, canvas) => figure.DrawMouth(canvas, state, mood))),
        ];

        Picture Layer(string name, Action<StandingFigure, SkiaSharp.SKCanvas> draw) =>
            FigureLayer.Of($"Tivane/Story/Idol/{id}{name}.png", figure, Scale, draw) with { Atlas = Atlases.Story };
    }

    private static string Name(Enum state) => state.ToString().ToLowerInvariant();
}
