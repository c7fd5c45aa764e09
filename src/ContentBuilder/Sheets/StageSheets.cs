/*
 * Puts the material of stories on sheets: each place on its own, then grids with one column per
 * idol for the poses and one row per idol for the moods. Positions in the grids come from the
 * idols' ids, which must therefore count from 1 without gaps.
 */
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Scenery;
using Tivane.Art.Stories;

namespace Tivane.ContentBuilder;

/// <summary>Overview sheets of everything that stories show: places, and the idols' poses and moods.</summary>
public static class StageSheets
{
    public static readonly IReadOnlyList<Sheet> All =
    [
        .. StoryPlace.All.Select(static place => new Sheet($"story-place-{place.Key}", 1280, (int)Backdrop.Height, canvas =>
        {
            // Moves the backdrop's top edge, which lies at Backdrop.Top in its own coordinates, to
            // the top of the sheet.
            canvas.Translate(0, -Backdrop.Top);
            place.Value(canvas);
        })),
        new("story-poses", 2200, 1720, canvas =>
        {
            canvas.Clear(Sheet.Paper);
            foreach (var idol in Cast.All)
                foreach (var (i, pose) in StagePoses.Of(idol.Id).Index())
                    new StandingFigure(idol.In(i == 0 ? Outfit.Stage : Outfit.Everyday), pose).DrawAt(canvas, 140 + (idol.Id - 1) * 240, 190 + i * 860, 0.72f,
                        new(i == 0 ? Mood.Joyful : Mood.Gentle, EyeState.Open, MouthState.Closed));
        }),
        new("story-moods", 9 * 220, 9 * 220, canvas =>
        {
            canvas.Clear(Sheet.Paper);
            foreach (var idol in Cast.All)
                for (var i = 0; i < 9; i++)
                {
                    var figure = new StandingFigure(idol.In(Outfit.Everyday), StagePoses.Of(idol.Id)[i % 2]);
                    var (x, y) = (110 + i * 220, 118 + (idol.Id - 1) * 220);
                    canvas.Save();
                    canvas.ClipRect(new(x - 110, y - 118, x + 110, y + 102));
                    // Columns 0 to 6 show seven moods; columns 7 and 8 repeat moods 0 and 1, with
                    // an open mouth and overlays 0 and 1.
                    var mood = (Mood)(i % 7);
                    figure.DrawAt(canvas, x, y, 0.95f, new(mood, EyeState.Open, i >= 7 ? MouthState.Open : MouthState.Closed));
                    if (i >= 7)
                    {
                        // Takes the same position and scale as DrawAt, so that the overlay lands
                        // on the face just drawn. The Restore below undoes it before the next
                        // cell.
                        canvas.Concat(figure.FaceAt(x, y, 0.95f));
                        figure.DrawOver(canvas, (FaceOverlay)(i - 7));
                    }
                    canvas.Restore();
                }
        }),
    ];
}
