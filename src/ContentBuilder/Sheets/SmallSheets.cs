/*
 * Shows the small figures of the idols on two sheets: one with three outfits, one with the motions
 * as rows of frames. For both, a Dancer turns a motion and a time into a pose, which the figure
 * then draws with the same joyful expression.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;

namespace Tivane.ContentBuilder;

public static class SmallSheets
{
    private const int Frames = 10, Cell = 200, Row = 232;

    private static readonly Expression Joy = new(Mood.Joyful, EyeState.Open, MouthState.Wide);

    public static readonly IReadOnlyList<Sheet> All =
    [
        new("small-figures", 2380, 1340, Figures),
        new("small-motions", Frames * Cell + 170, Motions.All.Count * Row + 20, Rows),
    ];

    private static void Figures(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        for (var i = 0; i < 27; i++)
        {
            var figure = new SmallFigure(Cast.All[i % 9].In((Outfit)(i / 9)));
            // Only the middle row, with i from 9 to 17, dances. Times lie 0.25 apart, so
            // neighbours show different moments.
            Sheet.At(canvas, 150 + i % 9 * 260, 170 + i / 9 * 440, 0.6f,
                () => figure.Draw(canvas, new Dancer(figure).Pose(Motions.Of(i / 9 == 1 ? "dance-1" : "idle"), i * 0.25f), Joy));
        }
    }

    /// <summary>Draws each motion of the small figures as a row of ten frames.</summary>
    private static void Rows(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        var text = new Lettering(canvas);
        for (var row = 0; row < Motions.All.Count; row++)
        {
            var motion = Motions.All[row];
            var ground = (row + 1) * Row - 8f;
            using (var line = new SKPaint { Color = Theme.Edge, StrokeWidth = 2 }) canvas.DrawLine(0, ground, Frames * Cell + 170, ground, line);
            text.Draw(motion.Name, 16, ground - 90, 24, Theme.Ink);
            text.Draw($"{motion.Length} s", 16, ground - 64, 17, Theme.SoftInk);
            var figure = new SmallFigure(Cast.All[row % 9]);
            for (var i = 0; i < Frames; i++)
            {
                // The end of a looping motion is its start again, so ten frames divide it by 10
                // and leave the end out; other motions divide by 9 to show it. With length 2, the
                // last frame is at 1.8 or at 2.
                var time = motion.Length * i / (motion.Loops ? Frames : Frames - 1);
                // Bottom is in the figure's own units, so it is scaled by the same 0.33 to put the
                // figure's lower edge on the ground line.
                Sheet.At(canvas, 250 + i * Cell, ground - SmallFigure.Bottom * 0.33f, 0.33f,
                    () => figure.Draw(canvas, new Dancer(figure).Pose(motion, time), Joy));
            }
        }
    }
}
