/*
 * Composes the picture from back to front: background and header, three covers on the left, the
 * list of titles, and a panel with levels, score and buttons on the right. Draw takes the first
 * song of StageSong.All as the chosen one and passes it to Cover and Information, which paint on
 * the same canvas. The song list must not be empty, because its first entry is always needed.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the screen on which players choose a song, for the help pages: covers, titles, and the player's best result for the chosen song.
/// </summary>
public sealed class SongScreen(SKCanvas canvas)
{
    private const int Lines = 5, Middle = Lines / 2;

    private readonly Surface surface = new(canvas);
    private readonly Lettering text = new(canvas);

    public void Draw()
    {
        surface.Round(new(0, 0, 1280, 720), 0, new(0xB6, 0xD8, 0xF8), new(0xCB, 0xEA, 0xFF));
        Bars.Header(canvas, PlayerStatus.Sample);
        // The list is endless: the last songs are above the first one.
        var (all, chosen) = (StageSong.All, StageSong.All[0]);
        // Adding Lines * Count before the remainder keeps the index from being negative. With 20
        // songs, i = 0 gives (−2 + 100) % 20 = 18 and i = 2 gives 0, the chosen song. With fewer
        // than five songs, some appear more than once.
        StageSong[] songs = [.. Enumerable.Range(0, Lines).Select(i => all[(i - Middle + Lines * all.Count) % all.Count])];
        Cover(141, 174, 150, songs[Middle - 1], Theme.Blue);
        Cover(141, 546, 150, songs[Middle + 1], Theme.Yellow);
        // The chosen cover reaches from y 249 to 471, exactly where the 150-unit covers above and
        // below it end and begin.
        Cover(141, 360, 222, chosen, Theme.Red);
        for (var i = 0; i < Lines; i++)
        {
            if (i == Middle) continue;
            surface.Round(SKRect.Create(292 - MathF.Abs(i - Middle) * 9, 332 + (i - Middle) * 76, 400, 56), 24, SKColors.White.WithAlpha(180));
            text.Draw(songs[i].Title, 320 - MathF.Abs(i - Middle) * 9, 369 + (i - Middle) * 76, 24, Theme.Ink);
        }
        surface.Round(SKRect.Create(288, 314, 482, 92), 24, Theme.Yellow.Base);
        surface.Round(SKRect.Create(294, 320, 470, 80), 20, SKColors.White);
        text.Draw(chosen.Title, 324, 371, 30, Theme.Ink, weight: Weight.ExtraBold);
        Information(SKRect.Create(800, 118, 452, 548), chosen);
    }

    private void Cover(float x, float y, float size, StageSong song, Tone tone)
    {
        surface.Round(SKRect.Create(x - size / 2, y - size / 2, size, size), size * 0.11f, tone.Base);
        var box = SKRect.Create(x - size * 0.46f, y - size * 0.46f, size * 0.92f, size * 0.92f);
        using var outline = new SKRoundRect(box, size * 0.09f, size * 0.09f);
        canvas.Save();
        // The clip is set before the move and the scale, since its outline is in the coordinates
        // of the screen.
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, true);
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Jacket.Size);
        Jacket.Draw(canvas, song.Cover, song.Title);
        canvas.Restore();
    }

    private void Information(SKRect box, StageSong song)
    {
        Panel.Popup(canvas, box, "Pick a Song");
        (string Name, Tone Tone)[] difficulties = [("Easy", Tone.Of("#74D443")), ("Normal", Tone.Of("#FF8E32")), ("Hard", Tone.Of("#FF6673")), ("Expert", Tone.Of("#C88ED4"))];
        for (var i = 0; i < difficulties.Length; i++)
        {
            var face = SKRect.Create(box.Left + 34 + i * 98, box.Top + 58, 90, 92);
            // Normal is shown as selected: the ink reaches 6 units beyond the tile and the white
            // 3, so a dark ring of 3 units stays visible.
            if (i == 1) surface.Round(Surface.Inset(face, -6), 28, Theme.Ink);
            surface.Round(Surface.Inset(face, -3), 26, SKColors.White);
            surface.Round(face, 24, difficulties[i].Tone.Base);
            text.Draw(difficulties[i].Name, face.MidX, face.Top + 24, 16, SKColors.White, SKTextAlign.Center, Weight.ExtraBold);
            text.Draw(song.LevelIn(difficulties[i].Name), face.MidX, face.Top + 64, 34, SKColors.White, SKTextAlign.Center, Weight.ExtraBold);
        }
        text.Draw("High Score", box.Left + 40, box.Top + 184, 16, Theme.SoftInk, weight: Weight.ExtraBold);
        text.Draw("284600", box.Left + 40, box.Top + 222, 34, Theme.Red.Line, weight: Weight.ExtraBold);
        Button.Draw(canvas, SKRect.Create(box.Left + 36, box.Bottom - 172, 182, 58), ButtonColor.White, ButtonState.Normal, "Ranking");
        Button.Draw(canvas, SKRect.Create(box.Right - 218, box.Bottom - 172, 182, 58), ButtonColor.White, ButtonState.Normal, "Missions");
        Button.Draw(canvas, SKRect.Create(box.Left + 34, box.Bottom - 108, 384, 74), ButtonColor.Yellow, ButtonState.Normal, "To the Stage!");
    }
}
