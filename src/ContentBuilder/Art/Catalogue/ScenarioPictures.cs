using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;
using Tivane.Art.Stories;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures for stories: places and illustrations, named by their ids, and name plates in the colour of each idol, of the player (97) and of all
/// other speakers (98).
/// </summary>
internal static class ScenarioPictures
{
    public static IEnumerable<Picture> All =>
    [
        .. Cast.All.Select(static idol => Plate(idol.Id, idol.Key)),
        Plate(97, SKColor.Parse("#B08968")),
        Plate(98, SKColor.Parse("#9AA0B8")),
        .. StoryPlace.All.Select(static place => Place($"ScenarioBackground/{place.Key}", place.Key, place.Value)),
        .. Still.Ids.Select(static id => Place($"Still/Large/{id}", id, canvas => Still.Draw(canvas, id))),
    ];

    private static Picture Place(string folder, int id, Action<SKCanvas> draw) => new($"Tivane/{folder}/{id}.png", 1280, Backdrop.Height, canvas =>
    {
        canvas.Translate(0, -Backdrop.Top);
        draw(canvas);
    })
    { Scale = 1 };

    private static Picture Plate(int key, SKColor color) =>
        new($"Tivane/View/Scenario/Image/plate_{key}.png", 90, 54, (canvas, box) => MessageWindow.DrawPlate(canvas, box, Tone.Of(color))) { Atlas = Atlases.Scenario, Reach = 32, Border = new(44, 0, 30, 0) };
}
