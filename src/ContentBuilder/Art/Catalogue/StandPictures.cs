using System.Numerics;
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Stories;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the large standing idols, in layers: bodies with an empty face, eyes and mouths for all moods, and blush and tears. The pivot of each
/// layer is the place where the face of an idol of common height is. Body 1021 is dress 102 in the idol's usual pose; face 10212 is her second mood
/// in that pose.
/// </summary>
internal static class StandPictures
{
    private const float Scale = 0.8f;

    /// <summary>
    /// Distances from the face to the sides, to the top and to the bottom of a body's picture, in head units. What is below is always hidden by
    /// something else.
    /// </summary>
    private const float Side = 340, Up = 300, Down = 860;

    /// <summary>Distances from the face to the edges of the pictures for eyes, mouths, blush and tears, in head units.</summary>
    private const float FaceSide = 124, FaceUp = 150, FaceDown = 170;

    /// <summary>How much higher the face of an idol would be if she were twice as tall as the common height, in head units.</summary>
    private const float Growth = 800;

    /// <summary>The eyes in the order of a blink. The last picture stays visible, so it is the same as the first.</summary>
    private static readonly EyeState[] eyes = [EyeState.Open, EyeState.Closed, EyeState.Half, EyeState.Open];

    public static IEnumerable<Picture> All =>
        from idol in Cast.All
        from pose in StagePoses.Of(idol.Id).Index()
        from outfit in (Outfit[])[Outfit.Stage, Outfit.Everyday]
        from picture in Layers(new(idol.In(outfit), pose.Item), $"{idol.Id}{(int)outfit + 1:D2}{pose.Index + 1}", $"Tivane/StandCharacter/Face/{idol.Id}_{pose.Index + 1}/Faces.atlas")
        select picture;

    /// <param name="figure">The idol in one dress and one pose.</param>
    /// <param name="body">The id of the body's picture.</param>
    /// <param name="faces">
    /// Path of the texture for eyes, mouths, blush and tears. Both dresses share it, so that nothing has to be loaded when the mood changes.
    /// </param>
    private static IEnumerable<Picture> Layers(StandingFigure figure, string body, string faces)
    {
        yield return Layer($"Body/{body}/{body}", Side, Up, Down, canvas => figure.DrawBody(canvas)) with { Atlas = $"Tivane/StandCharacter/Body/{body}/Body.atlas" };
        foreach (var overlay in Enum.GetValues<FaceOverlay>())
            yield return OnFace($"Option/{body}/{overlay.ToString().ToLowerInvariant()}", canvas => figure.DrawOver(canvas, overlay));
        foreach (var mood in Enum.GetValues<Mood>())
        {
            var face = $"Face/{body}{(int)mood + 1}";
            foreach (var (i, state) in eyes.Index()) yield return OnFace($"{face}/eye{i + 1:D2}", canvas => figure.DrawEyes(canvas, state, mood));
            foreach (var state in Enum.GetValues<MouthState>()) yield return OnFace($"{face}/mouth{(int)state + 1:D2}", canvas => figure.DrawMouth(canvas, state, mood));
        }

        Picture OnFace(string name, Action<SKCanvas> draw) => Layer(name, FaceSide, FaceUp, FaceDown, draw) with { Atlas = faces };

        Picture Layer(string name, float side, float up, float down, Action<SKCanvas> draw) => new($"Tivane/StandCharacter/{name}.png", side * 2 * Scale, (up + down) * Scale, canvas =>
        {
            using var _ = new Painter(canvas).Space(figure.FaceAt(side * Scale, (up + (1 - figure.Height) * Growth) * Scale, Scale));
            draw(canvas);
        })
        { Pivot = new Vector2(0.5f, down / (up + down)) };
    }
}
