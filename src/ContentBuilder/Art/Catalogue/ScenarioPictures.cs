using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Around a story: a name plate for each idol by her id, for the player (97) and for all others (98).</summary>
internal static class ScenarioPictures
{
    public static IEnumerable<Picture> All =>
    [
        .. Cast.All.Select(static idol => Plate(idol.Id, idol.Key)),
        Plate(97, SKColor.Parse("#B08968")),
        Plate(98, SKColor.Parse("#9AA0B8")),
    ];

    private static Picture Plate(int key, SKColor color) =>
        new($"Tivane/View/Scenario/Image/plate_{key}.png", 90, 54, (canvas, box) => MessageWindow.DrawPlate(canvas, box, Tone.Of(color))) { Atlas = Atlases.Scenario, Reach = 32, Border = new(44, 0, 30, 0) };
}
