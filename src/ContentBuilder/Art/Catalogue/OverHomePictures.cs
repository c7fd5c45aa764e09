/*
 * Lists the pictures of the present, mission and offer screens and sets their paths, sizes and
 * stretchable borders, while GiftBox, Boards, StampCard and Pinned do the painting. The small
 * pictures of the offers share one atlas, and the helpers Letter and Photograph give their
 * variants equal sizes.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the screens that show a thing from the home screen's room enlarged: the present box, the blackboard with missions, the cork board with
/// offers.
/// </summary>
internal static class OverHomePictures
{
    /// <summary>
    /// Both boards have this size. The present box's lid is 28 units wider and higher, but its
    /// numbers are written out and don't follow a change here.
    /// </summary>
    private const float Width = 1080, Height = 520;

    public static IEnumerable<Picture> All =>
    [
        new("Tivane/View/Present/box.png", 160, 160, GiftBox.Draw) { Reach = 50, Border = new(60) },
        new("Tivane/View/Present/lid.png", 1108, 548, GiftBox.DrawLid) { Reach = 50, Scale = 1 },
        new("Tivane/View/Mission/board.png", Width, Height, Boards.Slate) { Reach = 50, Scale = 1.5f },
        new("Tivane/View/Mission/card.png", 160, 160, StampCard.Draw) { Reach = 50, Border = new(60) },
        new("Tivane/View/Mission/field.png", 240, 195, StampCard.Field) { Reach = 16 },
        new("Tivane/View/Offer/board.png", Width, Height, Boards.Cork) { Reach = 50, Scale = 1.5f },
        Letter("Interview", Theme.Blue, IconKind.Radio), Letter("Performance", Theme.Red, IconKind.Music), Letter("Event", Theme.Mint, IconKind.Trophy),
        Letter("None", Theme.Lilac, IconKind.Mail), Letter("room", Pinned.FreePlace),
        Photograph("photograph", null), Photograph("photograph_chosen", Theme.Yellow),
        .. Cast.All.Select(static idol => new Picture($"Tivane/View/Offer/{idol.Id}.png", 88, 84, (canvas, box) => Pinned.Portrait(canvas, box, idol)) { Atlas = Atlases.Offers }),
    ];

    /// <summary>
    /// Binds tone and icon to the drawing and hands it to the overload below, which the free place
    /// uses directly.
    /// </summary>
    private static Picture Letter(string name, Tone tone, IconKind icon) => Letter(name, (canvas, box) => Pinned.Letter(canvas, box, tone, icon));

    private static Picture Letter(string name, Action<SKCanvas, SKRect> draw) => new($"Tivane/View/Offer/{name}.png", 190, 104, draw) { Atlas = Atlases.Offers, Reach = 14 };

    /// <summary>
    /// Null stands for a photograph that isn't chosen. Both states have the same size, so they can
    /// be exchanged in place.
    /// </summary>
    private static Picture Photograph(string name, Tone? chosen) => new($"Tivane/View/Offer/{name}.png", 100, 114, (canvas, box) => Pinned.Photograph(canvas, box, chosen)) { Atlas = Atlases.Offers, Reach = 14 };
}
