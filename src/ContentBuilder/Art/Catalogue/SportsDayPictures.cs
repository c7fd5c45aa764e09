/*
 * Builds the pictures for a race as Picture values, each with a path, a size and a callback that
 * does the drawing. All creates them anew whenever it is read, and puts every one into the same
 * atlas. Runner and Prize wrap the common work: they move the origin to the feet of a figure or to
 * the middle of a piece before the actual drawing. The cards and the cake need no such frame and
 * are declared directly in All.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures for the race in the sample view GalleryView: the box with the prize, and animation frames of the idols. In the first frames they run, in
/// the others they cheer.
/// </summary>
internal static class SportsDayPictures
{
    /// <summary>
    /// Number of frames per motion, not per idol. Each idol gets 16 pictures: 0 to 7 run, 8 to 15
    /// cheer.
    /// </summary>
    private const int Frames = 8;
    private const float FigureScale = 0.19f, FigureWidth = 130, FigureHeight = 136, CardWidth = 200, CardHeight = 300;

    private static readonly Expression Joy = new(Mood.Joyful, EyeState.Open, MouthState.Wide);

    public static IEnumerable<Picture> All =>
    [
        .. from id in (int[])[1, 2, 3, 4] from frame in Enumerable.Range(0, Frames * 2) select Runner(id, frame),
        Prize("back", 250, 70, painter =>
        {
            using var inside = Curve.Closed("-116,-24! 116,-24! 116,34! -116,34!");
            painter.Shape(inside, Tone.Of("#B84A78"), 8);
        }),
        Prize("box", 280, 200, painter =>
        {
            using var front = Curve.Closed("-120,-92! 120,-92! 112,92! -112,92!");
            painter.Shape(front, Theme.Red, 12, 4);
            using (painter.Inside(front))
            {
                // Lays the stars in rows of five: i % 5 chooses the column and the integer
                // division i / 5 the row, so the third row has just four. Star 7 is in column 2 of
                // row 1, at -98 + 98 = 0 and -58 + 58 = 0. The rotation comes before the
                // translation, so that a star turns about its own middle and keeps its place in
                // the grid.
                for (var i = 0; i < 14; i++)
                {
                    using var _ = painter.Space(SKMatrix.CreateRotationDegrees(i * 31).PostConcat(SKMatrix.CreateTranslation(-98 + i % 5 * 49, -58 + i / 5 * 58)));
                    using var star = Ornament.Star(11);
                    painter.Fill(star, SKColors.White.WithAlpha(90));
                }
                // The band runs from -100 to 100 while the front ends at -92 and 92, so its short
                // ends lie beyond the box and only its long sides show.
                using var band = Curve.Closed("-22,-100! 22,-100! 22,100! -22,100!");
                painter.Shape(band, Theme.Yellow, 6);
            }
        }),
        Prize("lid", 300, 170, painter =>
        {
            using var lid = Curve.Closed("-136,10! 136,10! 132,64! -132,64!");
            painter.Shape(lid, Theme.Red, 8, 4);
            using (painter.Inside(lid))
            {
                using var band = Curve.Closed("-24,0! 24,0! 24,80! -24,80!");
                painter.Shape(band, Theme.Yellow, 6);
            }
            // The move is applied after the scale, so the bow is lifted by 14 units of the
            // picture, not by 14 × 1.5.
            using var _ = painter.Space(SKMatrix.CreateScale(1.5f, 1.5f).PostConcat(SKMatrix.CreateTranslation(0, -14)));
            Ornament.Bow(painter, Theme.Yellow, 0, SKColors.White);
        }),
        new("Tivane/Gallery/Prize/card.png", CardWidth, CardHeight, canvas =>
        {
            // Only the widths determine the scale, so the framed card must have the proportions 2
            // to 3 to fill the picture.
            canvas.Scale(CardWidth / Card.Size(CardView.Framed).Width);
            new Card(Scenes.Of(51), Rarity.UR).Draw(canvas, CardView.Framed);
        })
        { Atlas = Atlases.SportsDay },
        new("Tivane/Gallery/Prize/card_back.png", CardWidth, CardHeight, (canvas, box) =>
        {
            var surface = new Surface(canvas);
            surface.Enamel(box, 14, Theme.Lilac, 6, sheen: false);
            surface.Edge(Surface.Inset(box, 16), 8, SKColors.White.WithAlpha(170), 2);
            canvas.Translate(box.MidX, box.MidY);
            var painter = new Painter(canvas) { Line = 10 };
            using var star = Ornament.Star(52);
            painter.Outline(star, SKColors.White);
            // The wide white outline has to come first. The star with its thinner line then covers
            // the inner part of it and leaves a white rim.
            painter.Line = 3;
            painter.Shape(star, Theme.Yellow, 10);
            painter.Glow(-15, -18, 16, 10, SKColors.White.WithAlpha(210));
        })
        { Atlas = Atlases.SportsDay },
        new("Tivane/Gallery/Prize/cake.png", Item.Size, Item.Size, canvas => Item.Draw(canvas, ItemKind.Cake)) { Atlas = Atlases.SportsDay },
    ];

    private static Picture Runner(int id, int frame) => new($"Tivane/Gallery/Runner/{id}_{frame}.png", FigureWidth, FigureHeight, canvas =>
    {
        // The three steps put the figure's Bottom at the middle of the width, 4 units above the
        // lower edge. The last shift follows the scale because Bottom is measured in the figure's
        // own units. The pivot below repeats the 4 as a share of the height, so both must change
        // together.
        canvas.Translate(FigureWidth / 2, FigureHeight - 4);
        canvas.Scale(FigureScale);
        canvas.Translate(0, -SmallFigure.Bottom);
        var figure = new SmallFigure(Cast.Of(id));
        var motion = Motions.Of(frame < Frames ? "run" : "cheer");
        // Spreads the frames evenly over the motion: frame 4 is at half its Length. The count goes
        // on for the cheer, so frame 12 asks for 1.5 times the Length of that motion.
        figure.Draw(canvas, new Dancer(figure).Pose(motion, motion.Length * frame / Frames), Joy);
    })
    { Atlas = Atlases.SportsDay, Pivot = new(0.5f, 4 / FigureHeight) };

    private static Picture Prize(string name, float width, float height, Action<Painter> draw) => new($"Tivane/Gallery/Prize/{name}.png", width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        draw(new(canvas));
    })
    { Atlas = Atlases.SportsDay };
}
