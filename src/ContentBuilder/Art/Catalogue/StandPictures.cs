using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Each idol as she stands before the player, in layers of one size with her face in the middle: a body with an empty face, and the eyes and
/// mouths that lie over it. Body 1021 is dress 102 in the first pose, face 10211 her first mood there.
/// </summary>
internal static class StandPictures
{
    private const float Scale = 0.8f;

    /// <summary>After a blink the last ones stay, so they are the same as the first.</summary>
    private static readonly EyeState[] eyes = [EyeState.Open, EyeState.Closed, EyeState.Half, EyeState.Open];

    public static IEnumerable<Picture> All => Cast.All.SelectMany(static idol => Layers(idol.In(Outfit.Everyday), $"{idol.Id}021"));

    private static IEnumerable<Picture> Layers(Idol idol, string body)
    {
        var (figure, face) = (new StandingFigure(idol, TitleIdol.All.First(shown => shown.Id == idol.Id).Pose), body + "1");
        return
        [
            FigureLayer.Of($"Tivane/StandCharacter/Body/{body}/{body}.png", figure, Scale, static (figure, canvas) => figure.DrawBody(canvas)),
            .. eyes.Select((state, i) => Layer($"eye{i + 1:D2}", (figure, canvas) => figure.DrawEyes(canvas, state, Mood.Gentle))),
            .. Enum.GetValues<MouthState>().Select(state => Layer($"mouth{(int)state + 1:D2}", (figure, canvas) => figure.DrawMouth(canvas, state, Mood.Gentle))),
        ];

        Picture Layer(string name, Action<StandingFigure, SKCanvas> draw) =>
            FigureLayer.Of($"Tivane/StandCharacter/Face/{face}/{name}.png", figure, Scale, draw) with { Atlas = $"Tivane/StandCharacter/Face/{face}/Face.atlas" };
    }
}
