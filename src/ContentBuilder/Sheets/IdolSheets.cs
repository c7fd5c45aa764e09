/*
 * Draws the idols as standing figures for comparison: lined up per outfit, as silhouettes, in
 * poses, as close-up faces, and split into layers. The actions in All make their figures when they
 * run, except for the layers, whose figure is built along with the list. The larger grids walk a
 * single index, with the remainder as column and the quotient as row.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;

namespace Tivane.ContentBuilder;

public static class IdolSheets
{
    /// <summary>
    /// The sheet idols-faces shows one entry per column, so its column count and width must change
    /// together with this list.
    /// </summary>
    private static readonly Expression[] Expressions =
    [
        new(Mood.Gentle, EyeState.Open, MouthState.Closed), new(Mood.Joyful, EyeState.Smiling, MouthState.Wide),
        new(Mood.Worried, EyeState.Open, MouthState.Closed), new(Mood.Determined, EyeState.Open, MouthState.Open),
    ];

    /// <summary>
    /// The face sheets consist of cells of 380 pixels, 4 or 5 across and 9 down, hence 1520 or 1900
    /// by 3420. For the turns, i - 2 runs from -2 to 2.
    /// </summary>
    public static readonly IReadOnlyList<Sheet> All =
    [
        new("idols-stage", 2700, 1020, canvas => Lineup(canvas, Outfit.Stage)),
        new("idols-everyday", 2700, 1020, canvas => Lineup(canvas, Outfit.Everyday)),
        new("idols-gala", 2700, 1020, canvas => Lineup(canvas, Outfit.Gala)),
        new("idols-silhouettes", 2300, 1900, Silhouettes),
        new("idols-poses", 3440, 2880, OneInAllPoses),
        new("idols-faces", 1520, 3420, canvas => Faces(canvas, 4, (idol, i) => (idol.Pose, Expressions[i]))),
        new("idols-turns", 1900, 3420, canvas => Faces(canvas, 5, (_, i) => (Poses.Gentle with { HeadTurn = i - 2, HeadTilt = 0 }, Expressions[0]))),
        .. Layers(Cast.All[0]),
    ];

    private static void Lineup(SKCanvas canvas, Outfit outfit)
    {
        canvas.Clear(Sheet.Paper);
        for (var i = 0; i < 9; i++)
        {
            var idol = Cast.All[i].In(outfit);
            var x = 150 + i * 300f;
            // The singing pose is made narrower, because its wide gesture would overlap the next idol.
            var pose = idol.Pose == Poses.Sing ? idol.Pose with { Right = Poses.AtSide } : idol.Pose;
            Sheet.At(canvas, x, 178, 0.7f, () => new StandingFigure(idol, pose).Draw(canvas, Expressions[0] with { Mouth = (MouthState)(i % 3) }));
            new Lettering(canvas).Draw(idol.Name, x, 972, 25, Tone.Of(idol.Key).Line, SKTextAlign.Center, Weight.ExtraBold);
            Words(canvas, idol.Character, x, 996);
        }
    }

    private static void Words(SKCanvas canvas, string text, float x, float y)
    {
        var words = text.Split(' ');
        // Rounds up, so the first line gets the extra word: five words split into three and two. A
        // single word leaves the second line empty.
        var half = (words.Length + 1) / 2;
        new Lettering(canvas).Draw(string.Join(' ', words[..half]), x, y, 14, Theme.SoftInk, SKTextAlign.Center);
        new Lettering(canvas).Draw(string.Join(' ', words[half..]), x, y + 18, 14, Theme.SoftInk, SKTextAlign.Center);
    }

    private static void Silhouettes(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        using var filter = SKColorFilter.CreateBlendMode(Theme.Ink, SKBlendMode.SrcIn);
        using var ink = new SKPaint { ColorFilter = filter };
        // Collects the figures on a layer of their own, after the paper is painted. At the
        // matching Restore, SrcIn keeps the layer's opacity but takes the ink's colour, so the
        // figures become flat shapes and the paper keeps its colour.
        canvas.SaveLayer(ink);
        for (var i = 0; i < 18; i++)
            Sheet.At(canvas, 150 + i % 9 * 245f, 170 + i / 9 * 940, 0.7f,
                () => new StandingFigure(Cast.All[i % 9].In((Outfit)(i / 9)), Poses.Proud).DrawBody(canvas));
        canvas.Restore();
    }

    private static void OneInAllPoses(SKCanvas canvas)
    {
        canvas.Clear(Sheet.Paper);
        // Moves on to the next idol after nine poses: i = 20 is pose 20 on the idol at index 2, in
        // column 2 of row 2. The sheet's height of 2880 has room for three rows, or 27 poses.
        for (var i = 0; i < Poses.All.Count; i++)
            Sheet.At(canvas, 190 + i % 9 * 380f, 170 + i / 9 * 960, 0.7f,
                () => new StandingFigure(Cast.All[i / 9], Poses.All[i]).Draw(canvas, Expressions[i % 2]));
    }

    /// <summary>Draws faces of all idols, one idol in each row.</summary>
    private static void Faces(SKCanvas canvas, int columns, Func<Idol, int, (Pose Pose, Expression Expression)> look)
    {
        canvas.Clear(Sheet.Paper);
        for (var i = 0; i < 9 * columns; i++)
        {
            var cell = SKRect.Create(i % columns * 380, i / columns * 380, 380, 380);
            var (pose, expression) = look(Cast.All[i / columns], i % columns);
            canvas.Save();
            // A whole figure is drawn for each face, so the clip keeps the rest of it out of the
            // neighbouring cells.
            canvas.ClipRect(cell);
            new StandingFigure(Cast.All[i / columns], pose).DrawAt(canvas, cell.MidX, cell.MidY + 36, 1.3f, expression);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Sheets with the layers from which the game combines a standing idol: one body, four pairs of eyes and four mouths. All are 700 by 940 pixels,
    /// so that they fit exactly over each other.
    /// </summary>
    private static IEnumerable<Sheet> Layers(Idol idol)
    {
        // The layers share this figure, and Sheets.Draw may run their actions on several threads
        // at once, so they rely on drawing not changing it.
        var figure = new StandingFigure(idol, idol.Pose);
        // Gives the layers one common position and scale; a different one for a single layer would
        // shift its eyes or mouth off the body.
        Sheet Layer(string name, Action<SKCanvas> draw) =>
            new($"layer-{idol.Id}-{name}", 700, 940, canvas => Sheet.At(canvas, 350, 160, 0.7f, () => draw(canvas)));
        yield return Layer("body", figure.DrawBody);
        foreach (var eyes in Enum.GetValues<EyeState>()) yield return Layer($"eyes-{(int)eyes + 1}", canvas => figure.DrawEyes(canvas, eyes, Mood.Gentle));
        foreach (var mouth in Enum.GetValues<MouthState>())
            yield return Layer($"mouth-{(int)mouth + 1}", canvas => figure.DrawMouth(canvas, mouth, Mood.Gentle));
    }
}
