/*
 * Makes the medals, which share one rosette and differ in tone, ribbon and the sign on them. Medal
 * hands the sign to Rosette.Draw as a function, and Place builds on Medal with a text as its sign.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>Medals for songs and for places in rankings.</summary>
internal static class SongPictures
{
    public static IEnumerable<Picture> All =>
    [
        Medal("Clear", Theme.Mint, Theme.Blue, static painter => painter.Stroke("-13,1 -4,11 14,-11", 7, Theme.Mint.Line, null, static _ => 1)),
        Medal("FullCombo", Theme.Gold, Theme.Red, static painter => Rosette.Star(painter, Theme.Yellow)),
        Medal("PerfectFullCombo", Theme.Red, Theme.Lilac, static painter =>
        {
            // The red star of 21 has to come first, so that the yellow one of 11 lies on it and
            // leaves a red rim.
            Rosette.Star(painter, Theme.Red, 21);
            Rosette.Star(painter, Theme.Yellow, 11);
        }),
        Place("1", Tone.Of("#E2C223")), Place("2", Tone.Of("#A0BEC8")), Place("3", Tone.Of("#C67935")),
    ];

    private static Picture Medal(string name, Tone tone, Tone ribbon, Action<Painter> sign) =>
        new($"Tivane/View/LiveSelect/Medal/{name}.png", Rosette.Size, Rosette.Size, canvas => Rosette.Draw(canvas, tone, ribbon, sign)) { Atlas = Atlases.Songs, Reach = 6 };

    /// <summary>
    /// The place is both the file name and the text, so "1" gives 1.png with a 1 on it.
    /// </summary>
    private static Picture Place(string place, Tone tone) => Medal(place, tone, Theme.Blue, painter => Rosette.Text(painter, place, tone));
}
