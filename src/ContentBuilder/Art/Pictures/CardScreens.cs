/*
 * Draws six example screens of 1280 by 720 units with fixed texts and a fixed set of cards. Each
 * one starts with Begin, which paints over the whole screen, and then adds panels, cards and
 * buttons on top. The two menus differ just in their entries and share DrawEntries. Show draws all
 * cards and restores the canvas afterwards, so that the next item is placed in screen units again.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;

namespace Tivane.Art.Pictures;

/// <summary>Draws screens for the help pages: the idol menu, the card list, a unit, the choice of a favourite, and the menu of the stories.</summary>
public sealed class CardScreens(SKCanvas canvas)
{
    /// <summary>
    /// The order matters: the first card is the large figure in the menus and has the heart among
    /// the favourites, the first six form the unit, and all 14 fill two rows of seven.
    /// </summary>
    private static readonly (int Scene, Rarity Rarity)[] Cards =
        [(11, Rarity.R), (21, Rarity.R), (31, Rarity.R), (41, Rarity.SR), (51, Rarity.R), (61, Rarity.R), (71, Rarity.R), (81, Rarity.R), (91, Rarity.SR), (12, Rarity.SSR), (72, Rarity.UR), (32, Rarity.SR), (52, Rarity.SR), (92, Rarity.SSR)];

    private readonly Surface surface = new(canvas);
    private readonly Lettering text = new(canvas);

    public void DrawMenu() => DrawEntries(
        ("Units", "Choose who goes on stage together", Theme.Red, IconKind.Friends), ("Training", "Let a card grow, stone by stone", Theme.Yellow, IconKind.Stone), ("Cards", "All your cards, and the waiting room", Theme.Blue, IconKind.Book), ("Favourite", "Who says hello first", Theme.Lilac, IconKind.Heart));

    public void DrawStories() => DrawEntries(
        ("Main Story", "Nine strangers and an empty hall", Theme.Red, IconKind.Story), ("Side Stories", "What idols do between two songs", Theme.Yellow, IconKind.Idols), ("Secret Stories", "The moments behind your cards", Theme.Blue, IconKind.Book), ("Event Stories", "Days that nobody forgets", Theme.Mint, IconKind.Trophy));

    public void DrawChapters()
    {
        Begin(new(0xB6, 0xD8, 0xF8), new(0xCB, 0xEA, 0xFF));
        surface.Round(SKRect.Create(109, 412, 400, 76), 24, new(0x7A, 0x68, 0xAE, 200));
        text.Draw("Chapter 2", 137, 438, 16, SKColors.White);
        text.Draw("???", 137, 470, 24, SKColors.White, weight: Weight.ExtraBold);
        // The white box on top is 6 units smaller on each side, so this one remains visible as a
        // frame around the chapter.
        surface.Round(SKRect.Create(69, 300, 482, 108), 28, Theme.Yellow.Base);
        surface.Round(SKRect.Create(75, 306, 470, 96), 24, SKColors.White);
        text.Draw("Chapter 1", 105, 338, 18, Theme.Red.Line, weight: Weight.ExtraBold);
        text.Draw("A Hundred Days", 105, 378, 30, Theme.Ink, weight: Weight.ExtraBold);
        surface.Glass(SKRect.Create(652, 144, 600, 500), 34);
        for (var i = 0; i < 5; i++)
        {
            Panel.Row(canvas, SKRect.Create(686, 200 + i * 86, 508, 78), Theme.Lilac, i == 0 ? "The Shortcut" : "???", $"Episode {i + 1}");
            // Rows are 78 high, so 200 + 39 is the middle of the first one. The first episode is
            // open and gets no lock.
            if (i > 0) Icon.Draw(canvas, IconKind.Lock, 1150, 239 + i * 86);
        }
        Bars.Header(canvas, PlayerStatus.Sample);
    }

    public void DrawList()
    {
        Begin(new(0xB6, 0xD8, 0xF8), new(0xCB, 0xEA, 0xFF));
        surface.Glass(SKRect.Create(14, 142, 1252, 494), 36);
        // The remainder gives the column and the quotient the row, with gaps of 12 between cards.
        // Card 9 is in column 2 of row 1, at 380,372.
        for (var i = 0; i < Cards.Length; i++) Show(Cards[i], CardView.Middle, SKRect.Create(36 + i % 7 * 172, 160 + i / 7 * 212, 160, 200));
        // Only the upper part of the third row is visible.
        using (new SKAutoCanvasRestore(canvas))
        {
            // The clip ends at y = 630, so 46 units of the cards from 584 on are visible. The rim
            // of the glass, which ends at 636, and the buttons from 648 on stay free.
            canvas.ClipRect(SKRect.Create(14, 142, 1252, 488));
            // Counts from the end, from card 13 back to card 7, so the third row repeats the
            // second one in reverse. The 1 is needed because ^0 lies behind the last card.
            for (var i = 0; i < 7; i++) Show(Cards[^(i + 1)], CardView.Middle, SKRect.Create(36 + i * 172, 584, 160, 200));
        }
        Tab(28, "Cards", ButtonColor.Yellow);
        Tab(218, "Waiting Room", ButtonColor.White);
        Order(84);
        Button.Draw(canvas, SKRect.Create(738, 648, 220, 60), ButtonColor.White, ButtonState.Normal, "Trade In");
        Button.Draw(canvas, SKRect.Create(972, 648, 280, 60), ButtonColor.Blue, ButtonState.Normal, "To Waiting Room");
        Bars.Header(canvas, PlayerStatus.Sample);
    }

    public void DrawUnit()
    {
        Begin(new(0xB6, 0xD8, 0xF8), new(0xCB, 0xEA, 0xFF));
        Button.Draw(canvas, SKRect.Create(28, 90, 330, 56), ButtonColor.White, ButtonState.Normal, "Moonlit Six");
        Button.Draw(canvas, SKRect.Create(922, 90, 330, 56), ButtonColor.Yellow, ButtonState.Normal, "Main Unit");
        for (var i = 0; i < 6; i++)
        {
            // Each figure stands at the middle of its card: 190 is 110 plus half the width of 160,
            // and both move by 180.
            HomeScreen.Stand(canvas, i + 1, 190 + i * 180, 338, 0.3f, "idle", i * 0.3f);
            Show(Cards[i], CardView.Middle, SKRect.Create(110 + i * 180, 356, 160, 200));
        }
        surface.Glass(SKRect.Create(28, 578, 1224, 130), 36);
        text.Draw("Total", 56, 622, 20, Theme.SoftInk, weight: Weight.ExtraBold);
        text.Draw("12,840", 140, 626, 36, Theme.Ink, weight: Weight.ExtraBold);
        text.Draw("Pop Heart", 488, 614, 22, Theme.Ink, weight: Weight.ExtraBold);
        text.Draw("The unit's Pop rises by 20%.", 488, 646, 18, Theme.Ink);
        Button.Draw(canvas, SKRect.Create(972, 586, 260, 54), ButtonColor.White, ButtonState.Normal, "Change Centre");
        Button.Draw(canvas, SKRect.Create(972, 644, 260, 54), ButtonColor.Blue, ButtonState.Normal, "Best Cards");
        Bars.Header(canvas, PlayerStatus.Sample);
    }

    public void DrawFavourites()
    {
        Begin(new(0xF4, 0xC4, 0xD6), new(0xFF, 0xE0, 0xEA));
        surface.Glass(SKRect.Create(14, 82, 1252, 660), 36);
        for (var i = 0; i < Cards.Length; i++) Show(Cards[i], CardView.Middle, SKRect.Create(36 + i % 7 * 172, 100 + i / 7 * 212, 160, 200));
        Icon.Draw(canvas, IconKind.Heart, 186, 108);
        // This screen has no header, so the buttons move up into its place and end at 68, above
        // the glass that starts at 82.
        Order(14);
        text.Draw("Favourite", 60, 54, 30, Theme.Red.Line, weight: Weight.ExtraBold);
    }

    /// <summary>Draws a menu screen: the player's favourite card on the left, the menu's entries on the right.</summary>
    private void DrawEntries(params ReadOnlySpan<(string Title, string Detail, Tone Tone, IconKind Icon)> entries)
    {
        Begin(new(0xFF, 0xB4, 0xC6), new(0xFF, 0xD3, 0xDE));
        surface.Round(SKRect.Create(70, 120, 560, 560), 280, SKColors.White.WithAlpha(96));
        Show(Cards[0], CardView.Figure, SKRect.Create(65, 30, 600, 810));
        // There is space for four entries: the fourth ends at 156 + 3 * 118 + 104 = 614, but a
        // fifth would end at 732, below the screen.
        for (var i = 0; i < entries.Length; i++)
        {
            var box = SKRect.Create(720, 156 + i * 118, 500, 104);
            Panel.Row(canvas, box, entries[i].Tone, entries[i].Title, entries[i].Detail);
            Icon.Draw(canvas, entries[i].Icon, box.Left + 54, box.MidY, 1.15f);
        }
        Bars.Header(canvas, PlayerStatus.Sample);
    }

    /// <summary>
    /// Must be called before anything else is drawn, because it covers the whole screen.
    /// </summary>
    private void Begin(SKColor top, SKColor bottom) => surface.Round(new(0, 0, 1280, 720), 0, top, bottom);

    private void Tab(float x, string name, ButtonColor color) => Button.Draw(canvas, SKRect.Create(x, 88, 180, 46), color, ButtonState.Normal, name);

    private void Order(float top)
    {
        foreach (var (x, name) in ((float, string)[])[(692, "Filter"), (876, "Arrival"), (1070, "Ascending")]) Button.Draw(canvas, SKRect.Create(x, top, 176, 54), ButtonColor.White, ButtonState.Normal, name);
    }

    private void Show((int Scene, Rarity Rarity) card, CardView view, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        // The width alone sets the scale, so the card keeps its proportions, and the height of the
        // box does not limit it. Moving comes before scaling, as the box is in screen units.
        canvas.Scale(box.Width / Card.Size(view).Width);
        new Card(Scenes.Of(card.Scene), card.Rarity).Draw(canvas, view);
        canvas.Restore();
    }
}
