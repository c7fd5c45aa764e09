/*
 * Lays out a cork board from fixed positions: a grid of ten places for letters, a row of
 * photographs below, and the button. The frame around the chosen letter and the badges on two
 * photographs show an answer in progress. They are fixed as well and have to move along with the
 * grid and the row.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>Draws the screen for offers, for the help pages: letters from people who want to book the idols. One letter is chosen.</summary>
public static class OfferScreen
{
    private static readonly (Tone Tone, IconKind Icon, string[] Words)[] Letters =
    [
        (Theme.Blue, IconKind.Radio, ["Morning", "Radio"]), (Theme.Red, IconKind.Music, ["Street Stage", "at the Harbour"]), (Theme.Mint, IconKind.Trophy, ["A Very Small", "Bakery"]),
    ];

    public static void Draw(SKCanvas canvas)
    {
        canvas.Clear(new(0x8D, 0x80, 0xB4));
        Boards.Cork(canvas, SKRect.Create(100, 134, 1080, 520));
        var text = new Lettering(canvas);
        for (var i = 0; i < 10; i++)
        {
            // Five places in a row: index 7 is in column 2 of the second row, at 545,296. Places
            // after the last letter stay free, and an eleventh letter wouldn't appear.
            var box = SKRect.Create(141 + i % 5 * 202, 182 + i / 5 * 114, 190, 104);
            if (i >= Letters.Length)
            {
                Pinned.FreePlace(canvas, box);
                continue;
            }
            var (tone, icon, words) = Letters[i];
            Pinned.Letter(canvas, box, tone, icon);
            for (var line = 0; line < words.Length; line++) text.Draw(words[line], box.Left + 62, box.MidY + line * 20, 16, Theme.Ink);
        }
        // The first letter's box, 4 units larger on each side.
        new Surface(canvas).Edge(SKRect.Create(137, 178, 198, 112), 12, Theme.Red.Base, 5);
        foreach (var idol in Cast.All)
        {
            // Ids count from 1, so idol 7 is at x = 810.
            var box = SKRect.Create(150 + (idol.Id - 1) * 110, 412, 100, 114);
            Pinned.Photograph(canvas, box, idol.Id is 1 or 7 ? Theme.Yellow : null);
            Pinned.Portrait(canvas, SKRect.Create(box.Left + 6, box.Top + 6, 88, 84), idol);
            if (idol.Id is 1 or 7) Panel.Badge(canvas, box.Right - 6, box.Top + 6, idol.Id == 1 ? "1" : "2");
        }
        Button.Draw(canvas, SKRect.Create(500, 554, 280, 64), ButtonColor.Yellow, ButtonState.Normal, "Answer Letter");
    }
}
