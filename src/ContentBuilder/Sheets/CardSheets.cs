/*
 * Lays out cards in grids for comparison: a sheet per scene, two albums per idol, and sheets of
 * views, rarities and backgrounds. The list holds only sheet records with delayed actions, so
 * cards are made when Sheets.Draw runs them. Cells come from a running index, with the remainder
 * as column and the quotient as row, and Sheet.At places the pictures.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Cards.Places;
using Tivane.Art.Idols;
using Tivane.Art.Interface;

namespace Tivane.ContentBuilder;

public static class CardSheets
{
    /// <summary>
    /// Steps through the rarities by 7 modulo 10, so ten scenes in a row get ten different values:
    /// 0, 7, 4, 1, 8, 5, 2, 9, 6, 3.
    /// </summary>
    public static readonly IReadOnlyList<Sheet> All =
    [
        .. Scenes.All.Select((scene, i) =>
            new Sheet($"card-{scene.Id}", 640, 960, canvas => new Card(scene, (Rarity)(i * 7 % 10)).Draw(canvas, CardView.Framed))),
        new("card-views", 1500, 1000, Views),
        new("card-rarities", 1680, 1000, Rarities),
        .. Cast.All.Select(idol => new Sheet($"album-{idol.Id}", 1650, 1000, canvas => Album(canvas, idol.Id, CardView.Framed))),
        .. Cast.All.Select(idol => new Sheet($"figures-{idol.Id}", 1650, 1000, canvas => Album(canvas, idol.Id, CardView.Figure))),
        new("places", 2310, 1270, Places),
    ];

    /// <summary>Draws the five pictures that the game has of each card, and the small pictures of some other cards.</summary>
    private static void Views(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        var card = new Card(Scenes.Of(11), Rarity.SRPlus);
        foreach (var (view, x, y, scale) in ((CardView, float, float, float)[])[(CardView.Framed, 20, 20, 0.6f), (CardView.Picture, 424, 20, 0.6f),
            (CardView.Figure, 828, 20, 0.5f), (CardView.Middle, 20, 620, 0.9f), (CardView.Small, 340, 620, 1)])
            Show(canvas, x, y, scale, card, view);
        for (var i = 0; i < 9; i++)
            Sheet.At(canvas, 510 + i % 5 * 160, 620 + i / 5 * 160, 1, () => new Card(Scenes.All[i * 2 + 1], (Rarity)(i + 1)).Draw(canvas, CardView.Small));
    }

    /// <summary>Draws all cards of an idol, each above its enhanced version.</summary>
    private static void Album(SKCanvas canvas, int idol, CardView view)
    {
        canvas.Clear(Sheet.Paper);
        // A scene's number is 100 for the lower row, plus ten times the idol, plus 1 to 5. For
        // idol 3, i = 2 gives scene 33 with rarity 4, and i = 7, right below it, scene 133 with
        // rarity 5.
        for (var i = 0; i < 10; i++)
            Show(canvas, 10 + i % 5 * 328, 10 + i / 5 * 494, 320f / Card.Size(view).Width,
                new(Scenes.Of(i / 5 * 100 + idol * 10 + i % 5 + 1), (Rarity)(i % 5 * 2 + i / 5)), view);
    }

    private static void Show(SKCanvas canvas, float x, float y, float scale, Card card, CardView view) => Sheet.At(canvas, x, y, scale, () =>
    {
        // Clips in the card's own units, since Sheet.At has already scaled the canvas, so that a
        // picture can't spill onto its neighbours.
        canvas.ClipRect(new(0, 0, Card.Size(view).Width, Card.Size(view).Height));
        card.Draw(canvas, view);
    });

    /// <summary>Draws the backgrounds of all cards, without idols.</summary>
    private static void Places(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        foreach (var place in Enum.GetValues<PlaceKind>())
        {
            var i = (int)place;
            Sheet.At(canvas, 10 + i % 9 * 256, 10 + i / 9 * 420, 0.38f, () =>
            {
                canvas.ClipRect(new(0, 0, 640, 960));
                Place.Of(place, canvas, Cast.All[i % 9].Key).Draw();
            });
            // Drawn outside Sheet.At to keep the label unscaled, in the gap that a picture of 0.38
            // * 960 = 365 pixels leaves in a row of 420.
            new Lettering(canvas).Draw($"{place}", 132 + i % 9 * 256, 400 + i / 9 * 420, 20, Theme.Ink, SKTextAlign.Center);
        }
    }

    private static void Rarities(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var i = (int)rarity;
            // 5 and 18 have no common factor, so rarities 0 to 9 get ten different scenes: 0, 5,
            // 10, 15, 2, 7 and so on.
            Sheet.At(canvas, 10 + i % 5 * 334, 10 + i / 5 * 494, 0.5f, () => new Card(Scenes.All[i * 5 % 18], rarity).Draw(canvas, CardView.Framed));
        }
    }
}
