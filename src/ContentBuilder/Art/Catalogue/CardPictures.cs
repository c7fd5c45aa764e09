using System.Numerics;
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of cards for the sample view GalleryView: <c>72.png</c> is a card's picture alone, to be combined with a frame; <c>72_small.png</c> is a
/// complete card for lists.
/// </summary>
internal static class CardPictures
{
    private const float Width = 370, Height = 555, Small = 98, Rimmed = 220;

    private static readonly (int Scene, Rarity Rarity)[] Cards = [(72, Rarity.UR), (22, Rarity.SSR), (91, Rarity.SR), (31, Rarity.R)];

    public static IEnumerable<Picture> All =>
    [
        .. Cards.Select(card => Of(card.Scene, "", Width, Height, card.Rarity, CardView.Picture)),
        .. Cards.Select(card => Of(card.Scene, "_small", Small, Small, card.Rarity, CardView.Small) with { Atlas = Atlases.Gallery }),
        .. Cards.Select(card => Rim(card.Rarity)),
        new("Tivane/Gallery/Card/star.png", 24, 24, canvas =>
        {
            canvas.Translate(12, 12);
            canvas.Scale(0.5f);
            using var star = Ornament.Star(22);
            var painter = new Painter(canvas) { Line = 4 };
            painter.Outline(star, SKColors.White);
            painter.Line = 2;
            painter.Shape(star, Theme.Yellow, 5);
            painter.Glow(-6, -8, 7, 5, SKColors.White.WithAlpha(210));
        })
        { Atlas = Atlases.Gallery },
    ];

    private static Picture Of(int scene, string name, float width, float height, Rarity rarity, CardView view) =>
        new($"Tivane/Gallery/Card/{scene}{name}.png", width, height, (canvas, box) =>
        {
            canvas.ClipRect(box);
            canvas.Scale(width / Card.Size(view).Width);
            new Card(Scenes.Of(scene), rarity).Draw(canvas, view);
        });

    /// <summary>Returns the frame of a card. It can be stretched around a picture of any size; its corners keep their size.</summary>
    private static Picture Rim(Rarity rarity) =>
        new($"Tivane/Gallery/Card/frame_{rarity.ToString().ToLowerInvariant()}.png", Rimmed, Rimmed, canvas =>
        {
            canvas.Scale(0.5f);
            new Frame(canvas, rarity, new(Rimmed * 2, Rimmed * 2), 40).DrawRim();
        })
        { Atlas = Atlases.Gallery, Reach = 6, Border = new Vector4(100) };
}
