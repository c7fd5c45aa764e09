using System.Numerics;
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Stories;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Each idol as she stands before the player, in layers that are all placed by the middle of a face of common height: a body with an empty face, eyes and mouths
/// in all moods, and what lies over them. Body 1021 is dress 102 in her usual pose, face 10212 her second mood there.
/// </summary>
internal static class StandPictures
{
    private const float Scale = 0.8f;

    /// <summary>From the face to the sides, above it, and down to where something hides the rest, in the units of figures.</summary>
    private const float Side = 340, Up = 300, Down = 860;

    /// <summary>The same for what lies on the face.</summary>
    private const float FaceSide = 124, FaceUp = 150, FaceDown = 170;

    /// <summary>How far a face lies above those of the common height, for one who is twice as tall.</summary>
    private const float Growth = 800;

    /// <summary>After a blink the last ones stay, so they are the same as the first.</summary>
    private static readonly EyeState[] eyes = [EyeState.Open, EyeState.Closed, EyeState.Half, EyeState.Open];

    public static IEnumerable<Picture> All =>
        from idol in Cast.All
        from pose in StagePoses.Of(idol.Id).Index()
        from outfit in (Outfit[])[Outfit.Stage, Outfit.Everyday]
        from picture in Layers(new(idol.In(outfit), pose.Item), $"{idol.Id}{(int)outfit + 1:D2}{pose.Index + 1}", $"Tivane/StandCharacter/Face/{idol.Id}_{pose.Index + 1}/Faces.atlas")
        select picture;

    /// <param name="figure">Who.</param>
    /// <param name="body">The id of her body.</param>
    /// <param name="faces">Both dresses share one texture with all that moves in a face: another mood loads nothing.</param>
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
