using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>Medals of songs and rankings, and the small cards by which players know one another.</summary>
internal static class SongPictures
{
    private const float Small = 98;

    /// <summary>By the numbers of their scenes; enhanced cards are one higher.</summary>
    private static readonly (Rarity Rarity, int[] Scenes)[] cards =
    [
        (Rarity.R, [11, 21, 31, 42, 51, 61, 71, 81]), (Rarity.SR, [32, 41, 52, 62, 82, 91]), (Rarity.SSR, [12, 22, 92]), (Rarity.UR, [72]),
    ];

    public static IEnumerable<Picture> All =>
    [
        Medal("Clear", Theme.Mint, Theme.Blue, static painter => painter.Stroke("-13,1 -4,11 14,-11", 7, Theme.Mint.Line, null, static _ => 1)),
        Medal("FullCombo", Theme.Gold, Theme.Red, static painter => Rosette.Star(painter, Theme.Yellow)),
        Medal("PerfectFullCombo", Theme.Red, Theme.Lilac, static painter =>
        {
            Rosette.Star(painter, Theme.Red, 21);
            Rosette.Star(painter, Theme.Yellow, 11);
        }),
        Place("1", Tone.Of("#E2C223")), Place("2", Tone.Of("#A0BEC8")), Place("3", Tone.Of("#C67935")),
        .. from card in cards
           from scene in card.Scenes
           from isEnhanced in (bool[])[false, true]
           select SmallCard(scene, isEnhanced ? card.Rarity + 1 : card.Rarity, isEnhanced ? 11 : 10),
    ];

    private static Picture Medal(string name, Tone tone, Tone ribbon, Action<Painter> sign) =>
        new($"Tivane/View/LiveSelect/Medal/{name}.png", Rosette.Size, Rosette.Size, canvas => Rosette.Draw(canvas, tone, ribbon, sign)) { Atlas = Atlases.Songs, Reach = 6 };

    private static Picture Place(string place, Tone tone) => Medal(place, tone, Theme.Blue, painter => Rosette.Text(painter, place, tone));

    private static Picture SmallCard(int scene, Rarity rarity, int form) => new($"Tivane/Card/Small/{form}{scene / 10:D2}{scene % 10:D2}/card_01.png", Small, Small, canvas =>
    {
        canvas.Scale(Small / Card.Size(CardView.Small).Width);
        new Card(Scenes.Of(scene), rarity).Draw(canvas, CardView.Small);
    })
    { Atlas = Atlases.SmallCards };
}
