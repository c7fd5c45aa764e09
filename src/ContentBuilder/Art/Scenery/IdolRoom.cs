/*
 * Composes a room from fixed parts that the idol's id and key colour vary. The key colour, mixed
 * with white, tints the wall, the blanket and the rug. The id modulo 3 picks the wall pattern
 * together with the furniture, and its parity decides whether the furnishings are mirrored, so
 * layouts repeat after six ids. Draw runs the steps from back to front on one canvas, and the
 * mirroring it sets applies to the steps that follow.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface.Icons;

namespace Tivane.Art.Scenery;

/// <summary>
/// Draws an idol's own room, open towards the viewer like a room of a doll's house. It is <see cref="Width"/> by <see cref="Height"/> units; the
/// floor begins at y = 560.
/// </summary>
public sealed class IdolRoom(SKCanvas canvas, Idol idol)
{
    public const float Width = 1310, Height = 880;

    private const float Floor = 560;

    /// <summary>The icon of what each idol likes most, in the order of the idols' ids. It is shown in the picture over her bed.</summary>
    private static readonly IconKind[] Loves = [IconKind.Live, IconKind.Voice, IconKind.Coin, IconKind.Trophy, IconKind.Gift, IconKind.Clock, IconKind.Stamina, IconKind.Book, IconKind.Camera];

    private readonly Painter painter = new(canvas) { Line = 3 };
    private readonly Oklch key = Oklch.From(idol.Key);

    public void Draw()
    {
        Wall();
        Ground();
        Garland.Hang(painter, 30, 470, 120);
        Garland.Hang(painter, 840, 1280, 120);
        // Rooms of idols with even ids are mirrored, so that neighbouring rooms look different.
        if (idol.Id % 2 == 0)
        {
            // Together the two calls map x to 1310 - x, so the pillow's left end at 78 lands at
            // 1232. Wall, floor and garlands are drawn before this and stay unmirrored; the later
            // methods can use the same coordinates for both kinds of room.
            canvas.Translate(Width, 0);
            canvas.Scale(-1, 1);
        }
        Picture();
        Bed();
        Corner();
        Rug();
    }

    /// <summary>
    /// Mixes in Oklch instead of RGB. The callers' shares run from 0.3 for the blanket to 0.85 in
    /// the rug.
    /// </summary>
    private SKColor Pale(float share) => key.Mix(Oklch.From(SKColors.White), share);

    /// <summary>
    /// SKColor.ToString puts the alpha first, so an opaque colour reads like "#ffffc0cb". Removing
    /// the leading ff leaves "#ffc0cb", the six-digit form that Tone.Distant gets elsewhere; a red
    /// part of ff survives, as it does not follow the "#". This works only for opaque colours.
    /// </summary>
    private Tone Cloth(float share) => Tone.Distant(Pale(share).ToString().Replace("#ff", "#"));

    private void Wall()
    {
        Sky.Fill(canvas, new(0, 0, Width, Floor), Pale(0.74f), Pale(0.84f));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(120) };
        // Corner switches on the same remainder, so stripes come with the shelf, dots with the
        // desk and stars with the sofa.
        switch (idol.Id % 3)
        {
            case 0:
                for (var x = 0; x < Width; x += 90) canvas.DrawRect(x, 0, 45, Floor, paint);
                break;
            case 1:
                for (var y = 0; y < 9; y++)
                    for (var x = 0; x < 15; x++) canvas.DrawCircle(x * 94 + y % 2 * 47, 30 + y * 62, 11, paint);
                break;
            default:
                for (var y = 0; y < 7; y++)
                    for (var x = 0; x < 12; x++)
                    {
                        using var _ = painter.Space(SKMatrix.CreateTranslation(x * 118 + y % 2 * 59, 36 + y * 78));
                        using var star = Ornament.Star(17);
                        painter.Fill(star, paint.Color);
                    }
                break;
        }
        // Drawn after the pattern to cover its lower end, such as the last row of dots, which
        // reaches y = 537 while the bar begins at 534. The ends lie 9 units outside the room,
        // which keeps their outlines out of view.
        using var bar = Curve.Closed($"-9,{Floor - 26}! {Width + 9},{Floor - 26}! {Width + 9},{Floor}! -9,{Floor}!");
        painter.Shape(bar, Tone.Distant("#FFFFFF"), 6);
    }

    private void Ground()
    {
        Sky.Fill(canvas, new(0, Floor, Width, Height), new(0xF6, 0xD2, 0xAE), new(0xFF, 0xE8, 0xCF));
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xE8, 0xB9, 0x92, 150), StrokeWidth = 3 };
        // Fakes perspective: distances from the middle, 655, are halved at the wall and stretched
        // by 1.1 at the front, so gaps of 190 become 95 and 209. For example, x = 800 gives a line
        // from 727.5 to 814.5. The range of x is far wider than the room because halving pulls the
        // lines inwards.
        for (var x = -3000; x < 4400; x += 190) canvas.DrawLine(655 + (x - 655) * 0.5f, Floor, 655 + (x - 655) * 1.1f, Height, paint);
    }

    private void Rug()
    {
        // Flattens the round rug into an ellipse seen at an angle: the lace, with radius 350,
        // reaches only 98 units up and down from y = 740, which stays on the floor.
        using var _ = painter.Space(SKMatrix.CreateScale(1, 0.28f).PostConcat(SKMatrix.CreateTranslation(660, 740)));
        using (var lace = Ornament.Star(350, 34, 0.96f)) painter.Shape(lace, Tone.Distant("#FFFDF8"), 12);
        // The radii must decrease, since each disc covers the middle of the one before and leaves
        // just a ring of it.
        foreach (var (radius, share) in ((float, float)[])[(316, 0.42f), (276, 0.85f), (258, 0.58f)])
        {
            using var ring = Ornament.Star(radius, 40, 0.998f);
            painter.Fill(ring, Pale(share));
        }
        using var star = Ornament.Star(180, 5, 0.58f);
        painter.Fill(star, Pale(0.85f));
    }

    /// <summary>
    /// The idol's id minus 1 is the index into Loves, so ids must be 1 to 9; others throw an
    /// IndexOutOfRangeException.
    /// </summary>
    private void Picture()
    {
        using (painter.Space(SKMatrix.CreateRotationDegrees(-3).PostConcat(SKMatrix.CreateTranslation(232, 312))))
        {
            using (var frame = Curve.Closed("-82,-94! 82,-94! 82,94! -82,94!")) painter.Shape(frame, Tone.Distant("#FFE3C2"), 7);
            using (var paper = Curve.Closed("-66,-78! 66,-78! 66,78! -66,78!")) painter.Fill(paper, SKColors.White, Pale(0.7f));
            // The icon is mirrored back if the room is mirrored.
            using (painter.Space(SKMatrix.CreateScale(idol.Id % 2 == 0 ? -1 : 1, 1))) Icon.Draw(canvas, Loves[idol.Id - 1], 0, 2, 2.2f);
        }
        painter.Line = 3;
    }

    /// <summary>
    /// Builds the bed from back to front, each part overlapping the last; the foot comes at the end
    /// to cover the quilt's right edge.
    /// </summary>
    private void Bed()
    {
        var (wood, blanket) = (Tone.Distant("#FFE3C2"), Cloth(0.3f));
        using (var head = Curve.Closed("34,700! 34,470 60,438 96,452 130,470! 130,700!")) painter.Shape(head, wood, 12, 3);
        using (var frame = Curve.Closed("60,630! 430,630! 430,706! 60,706!")) painter.Shape(frame, wood, 10);
        using (var mattress = Curve.Closed("70,590 420,590 432,640! 66,640!")) painter.Shape(mattress, Tone.Distant("#FFFFFF"), 9);
        using (var pillow = Curve.Closed("84,596 78,540 112,528 176,538 190,590 150,600")) painter.Shape(pillow, Tone.Distant("#FFFFFF"), 10, 2);
        using (var quilt = Curve.Closed("184,592 220,560 320,556 410,564 440,592 446,680 420,690 330,682 250,692 196,680"))
        {
            painter.Shape(quilt, blanket, 14, 3);
            using var inside = painter.Inside(quilt);
            for (var i = 0; i < 9; i++)
            {
                // Integer division makes two rows, five hearts and then four, the second shifted
                // by 26, about half a gap. The last, i = 8, is at 402,652. The fifth, at x = 430,
                // touches the quilt's border, hence the clip.
                using var _ = painter.Space(SKMatrix.CreateTranslation(214 + i % 5 * 54 + i / 5 * 26, 600 + i / 5 * 52));
                using var heart = Ornament.Heart(11);
                painter.Fill(heart, SKColors.White.WithAlpha(190));
            }
        }
        using var foot = Curve.Closed("426,712! 426,600 444,582 462,600 462,712!");
        painter.Shape(foot, wood, 8, 2);
    }

    /// <summary>Draws the furniture on the other side of the room, opposite the bed: a shelf, a desk or a sofa.</summary>
    private void Corner()
    {
        // Furniture draws in coordinates of its own, so each piece is scaled and moved into place
        // on the right, before any mirroring.
        var furniture = new Furniture(canvas);
        switch (idol.Id % 3)
        {
            case 0:
                using (painter.Space(SKMatrix.CreateScale(1.15f, 1.15f).PostConcat(SKMatrix.CreateTranslation(900, 70)))) furniture.Shelf();
                break;
            case 1:
                using (var top = Curve.Closed("920,486! 1240,486! 1240,508! 920,508!")) painter.Shape(top, Tone.Distant("#FFE3C2"), 5);
                // The legs are 22 wide and taper to 14 at the floor; these positions leave the
                // desk top 20 units of overhang on both sides.
                foreach (var x in (float[])[940, 1198])
                {
                    using var leg = Curve.Closed($"{x},508! {x + 22},508! {x + 18},640! {x + 4},640!");
                    painter.Shape(leg, Tone.Distant("#FFE3C2"), 5);
                }
                using (painter.Space(SKMatrix.CreateScale(1.35f, 1.35f).PostConcat(SKMatrix.CreateTranslation(1050, 434)))) furniture.NotePC();
                using (painter.Space(SKMatrix.CreateScale(0.55f, 0.55f).PostConcat(SKMatrix.CreateTranslation(1190, 454)))) furniture.Plant(0, 0);
                break;
            default:
                using (painter.Space(SKMatrix.CreateScale(1.2f, 1.2f).PostConcat(SKMatrix.CreateTranslation(-230, 30)))) furniture.Sofa();
                // Unlike the sofa, this plant is placed directly in room units, because the scaled
                // space has already ended.
                furniture.Plant(1236, 600);
                break;
        }
    }
}
