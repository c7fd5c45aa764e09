using SkiaSharp;
using Tivane.Art.Cards;

namespace Tivane.Art.Catalogue;

/// <summary>The photos in the idols' feed (their social network), newest first.</summary>
internal static class FeedPictures
{
    private const float Size = 300;

    /// <summary>Number of the card scene that each photo shows.</summary>
    private static readonly int[] Shown = [51, 11, 71, 31, 81, 22, 91, 41, 61];

    public static IEnumerable<Picture> All => Shown.Select(static (scene, index) => new Picture($"Tivane/Sns/Post/{index + 1}.png", Size, Size, canvas => Draw(canvas, Scenes.Of(scene)))
    {
        Atlas = "Tivane/Sns/Sns.atlas",
    });

    private static void Draw(SKCanvas canvas, Scene scene)
    {
        var full = Card.Size(CardView.Picture);
        canvas.ClipRect(new(0, 0, Size, Size));
        canvas.Scale(Size / full.Width);
        // The photo is cut so that the idol's face lies a little above the middle.
        canvas.Translate(0, -Math.Clamp(scene.Shot.Y - full.Width * 0.42f, 0, full.Height - full.Width));
        new Card(scene, Rarity.R).Draw(canvas, CardView.Picture);
    }
}
