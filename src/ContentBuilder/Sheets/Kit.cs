/*
 * Composes the parts of the interface with sample contents on one board, and the icons on a
 * second. Draw paints at fixed positions and leaves the grid of buttons and the row of notes to
 * helpers, which step along as they go through the enum values. A new value thus appears by
 * itself, but needs room on the sheet. Sheets.All uses Draw and Icons as drawing actions.
 */
using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Live;

namespace Tivane.ContentBuilder;

/// <summary>Draws sheets with all parts of the user interface, such as buttons and panels.</summary>
public static class Kit
{
    public static void Draw(SKCanvas canvas)
    {
        canvas.Clear(new SKColor(0xD3, 0xEB, 0xFF));
        Bars.Header(canvas, PlayerStatus.Sample, isHome: true);
        Buttons(canvas);
        // The popup spans x from 760 to 1240, so its text and stone are centred at 1000, and its
        // buttons, 790 to 990 and 1010 to 1210, lie evenly around that.
        Panel.Popup(canvas, SKRect.Create(760, 130, 480, 330), "Daily Gift");
        new Lettering(canvas).Draw("You received 50 stones!", 1000, 252, 24, Theme.Ink, SKTextAlign.Center);
        Icon.Draw(canvas, IconKind.Stone, 1000, 316, 1.8f);
        Button.Draw(canvas, SKRect.Create(790, 376, 200, 60), ButtonColor.White, ButtonState.Normal, "Later");
        Button.Draw(canvas, SKRect.Create(1010, 376, 200, 60), ButtonColor.Yellow, ButtonState.Normal, "Collect");
        Controls.Tabs(canvas, SKRect.Create(40, 490, 440, 52), 1, "Songs", "Events", "Missions");
        Controls.Toggle(canvas, 510, 494, true);
        Controls.Toggle(canvas, 622, 494, false);
        Controls.Gauge(canvas, SKRect.Create(760, 500, 300, 26), 0.7f, Theme.Red);
        Controls.Gauge(canvas, SKRect.Create(760, 540, 300, 18), 0.35f, Theme.Yellow);
        Panel.Badge(canvas, 1100, 513, "3");
        Panel.Badge(canvas, 1160, 513, "NEW", Theme.Mint);
        Panel.Badge(canvas, 1220, 513, "!", Theme.Yellow);
        Panel.Row(canvas, SKRect.Create(760, 572, 480, 84), Theme.Blue, "Clear 3 songs", "2 / 3 done");
        Icon.Draw(canvas, IconKind.Mission, 814, 614, 1.1f);
        Notes(canvas);
        foreach (var kind in Enum.GetValues<JudgementKind>()) Sheet.At(canvas, 104 + (int)kind * 146, 604, 0.52f, () => Judgement.Draw(canvas, kind));
        // The footer comes last, because this shift isn't undone and would move whatever is drawn
        // after it.
        canvas.Translate(0, 236);
        Bars.Footer(canvas, 0, 2, 0, 5);
    }

    private static void Buttons(SKCanvas canvas)
    {
        var y = 126f;
        foreach (var color in Enum.GetValues<ButtonColor>())
        {
            var x = 40f;
            foreach (var state in Enum.GetValues<ButtonState>())
            {
                Button.Draw(canvas, SKRect.Create(x, y, 210, 64), color, state,
                    state switch { ButtonState.Normal => "Start!", ButtonState.Pressed => "Pressed", _ => "Locked" });
                x += 232;
            }
            y += 84;
        }
    }

    /// <summary>Draws every icon twice: alone, and on a round button.</summary>
    public static void Icons(SKCanvas canvas)
    {
        canvas.Clear(new SKColor(0xD3, 0xEB, 0xFF));
        var all = Enum.GetValues<IconKind>();
        for (var i = 0; i < all.Length; i++)
        {
            // Nine icons fit in a row. The 36th stands at x = 70 + 8 * 130 = 1110 and y = 50 + 3 *
            // 150 = 500, in the last row that the sheet's height of 610 can hold.
            var (x, y) = (70 + i % 9 * 130f, 50 + i / 9 * 150f);
            Icon.Draw(canvas, all[i], x - 24, y + 6, 1.1f);
            Controls.RoundButton(canvas, x + 36, y + 6, 27, all[i]);
            new Lettering(canvas).Draw(all[i].ToString(), x, y + 62, 16, Theme.Ink, SKTextAlign.Center);
        }
    }

    private static void Notes(SKCanvas canvas)
    {
        var x = 100f;
        foreach (var kind in Enum.GetValues<NoteKind>())
        {
            canvas.Save();
            canvas.Translate(x, 736);
            Note.Draw(canvas, kind);
            canvas.Translate(600, 0);
            // Picks the letter by the kind's value, so kind 2 gets J; a value above 3 would throw.
            // The shift of 600 adds to the one before, which puts the target 600 to the right of
            // its note.
            Note.Target(canvas, Note.ToneOf(kind), "DFJK"[(int)kind].ToString());
            canvas.Restore();
            x += 135;
        }
        canvas.Save();
        // By now x is one step past the last kind, so the end of a note continues the same row.
        canvas.Translate(x, 736);
        Note.End(canvas);
        canvas.Restore();
    }
}
