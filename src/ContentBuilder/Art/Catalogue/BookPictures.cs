/*
 * Lists the pictures of the bookshelf and pairs each with the method that draws it. All builds the
 * list: Of makes the small parts that share the book's texture, Photo and Face make two
 * photographs for each idol, and each still gets a thumbnail. Both photographs go through Printed,
 * which lays down the paper and leaves the canvas clipped, so the caller must draw the figure and
 * then restore. Methods that use random numbers start from fixed seeds and give the same picture
 * each time.
 */
using System.Numerics;
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the bookshelf and its books: covers, paper, photographs, and pencil drawings in place of missing photographs.</summary>
internal static class BookPictures
{
    /// <summary>
    /// A thumbnail shows a drawing 1280 wide at 360 / 1280 = 0.28125 of its size, so its height of
    /// 203 covers about 722 units of that drawing.
    /// </summary>
    private const float PhotoWidth = 288, PhotoHeight = 372, FaceSize = 148, ThumbnailWidth = 360, ThumbnailHeight = 203;

    private static readonly SKColor Cream = new(0xFF, 0xFD, 0xF6), Pencil = new(0xA9, 0x9C, 0xC8);

    /// <summary>The pose of each idol on her photograph, in the order of the idols' ids.</summary>
    private static readonly Pose[] poses = [Poses.Wave, Poses.Gentle, Poses.Proud, Poses.Curtsy, Poses.Cheer, Poses.Balloon, Poses.Point with { HeadTilt = 7 }, Poses.Read, Poses.Peace];

    /// <summary>
    /// Each read builds a new list. Border names the margins that keep their shape when a picture
    /// is stretched: 60 on all sides of the 200 wide cover leaves 80 in the middle to stretch,
    /// while the tabs and the label have margins only at the left and right.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        new("Tivane/Book/shelf.png", Bookshelf.Width, Bookshelf.Height, static canvas => new Bookshelf(canvas).Draw()) { Reach = 24, Scale = 1.5f },
        Of("idol_file", Bookshelf.BookWidth, Bookshelf.BookHeight, static (canvas, _) => new Bookshelf(canvas).IdolFile()) with { Reach = 6 },
        Of("still_album", Bookshelf.BookWidth, Bookshelf.BookHeight, static (canvas, _) => new Bookshelf(canvas).StillAlbum()) with { Reach = 6 },
        // The cover is white, because the game tints it.
        Of("cover", 200, 200, Cover) with { Reach = 30, Border = new Vector4(60) },
        Of("paper", 160, 160, Sheet) with { Reach = 16, Border = new Vector4(50) },
        Of("tab_on", 120, 46, static (canvas, box) => Tab(canvas, box, Cream)) with { Border = new(26, 0, 26, 0), Reach = 4 },
        Of("tab_off", 120, 46, static (canvas, box) => Tab(canvas, box, SKColors.White.WithAlpha(120))) with { Border = new(26, 0, 26, 0), Reach = 4 },
        Of("ring", 46, 22, Ring) with { Reach = 4 },
        Of("label", 120, 50, Label) with { Border = new(30, 0, 30, 0), Reach = 10 },
        Of("star_on", 26, 26, static (canvas, box) => Star(canvas, box, isLit: true)) with { Reach = 3 },
        Of("star_off", 26, 26, static (canvas, box) => Star(canvas, box, isLit: false)) with { Reach = 3 },
        Of("print", 60, 60, Print) with { Border = new Vector4(20), Reach = 14 },
        // Photo corners, which can be stretched to hold a picture of any size.
        Of("corners", 100, 100, static (canvas, box) => new Bookshelf(canvas).Corners(box, new(0xC9, 0xB8, 0xF0), 18)) with { Border = new Vector4(34), Reach = 8 },
        Of("missing", 160, 200, static (canvas, box) => Missing(canvas, box, 13)) with { Reach = 4 },
        Of("missing_still", ThumbnailWidth, ThumbnailHeight, static (canvas, box) => Missing(canvas, box, 4)) with { Reach = 4 },
        .. Cast.All.SelectMany(static idol => (Picture[])[Photo(idol), Face(idol)]),
        .. Still.Ids.Select(static id => new Picture($"Tivane/Still/Thumbnail/{id}/{id}.png", ThumbnailWidth, ThumbnailHeight, canvas =>
        {
            // The constant is a float, so this is no integer division, which would give 0. The
            // scale must be set before the still is drawn.
            canvas.Scale(ThumbnailWidth / 1280);
            Still.Draw(canvas, id);
        })),
    ];

    /// <summary>
    /// Sets the path and the texture only. Callers add Reach and Border through a with expression,
    /// which keeps both.
    /// </summary>
    private static Picture Of(string name, float width, float height, Action<SKCanvas, SKRect> draw) => new($"Tivane/Book/{name}.png", width, height, draw) { Atlas = "Tivane/Book/Book.atlas" };

    private static void Cover(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 26, 8, 11, 120);
        surface.Round(box, 26, SKColors.White, new(0xE2, 0xDE, 0xEE));
        surface.Edge(Surface.Inset(box, 1.5f), 25, new(0xC4, 0xBC, 0xDA), 3);
        surface.Edge(Surface.Inset(box, 8), 19, SKColors.White.WithAlpha(170), 2);
    }

    /// <summary>Draws a sheet of paper with a folded corner.</summary>
    private static void Sheet(SKCanvas canvas, SKRect box)
    {
        // Size of the cut corner. It must stay below the sheet's Border of 50, so that the fold
        // lies in a corner that isn't stretched.
        const float Ear = 26;
        var painter = new Painter(canvas) { Line = 1.6f };
        new Surface(canvas).Shadow(Surface.Inset(box, 1), 8, 3, 4, 90);
        using var sheet = Curve.Closed($"{box.Left + 5},{box.Top}! {box.Right - 5},{box.Top}! {box.Right},{box.Top + 5}! {box.Right},{box.Bottom - Ear}! {box.Right - Ear},{box.Bottom}! {box.Left + 5},{box.Bottom}! {box.Left},{box.Bottom - 5}! {box.Left},{box.Top + 5}!");
        painter.Outline(sheet, new(0xD9, 0xCE, 0xE6));
        // The fill follows the outline and covers the part of it that lies inside the sheet, so
        // only the outer part of the line remains.
        painter.Fill(sheet, Cream);
        // The flap is the cut corner folded inwards. In a box of 160 its tip lies at (137, 137), 3
        // short of the exact mirror point (134, 134), which makes it look slightly lifted.
        using var ear = Curve.Closed($"{box.Right},{box.Bottom - Ear}! {box.Right - Ear},{box.Bottom}! {box.Right - Ear + 3},{box.Bottom - Ear + 3}!");
        painter.Outline(ear, new(0xD9, 0xCE, 0xE6));
        painter.Fill(ear, new SKColor(0xEE, 0xE6, 0xF4), new(0xFF, 0xFB, 0xF2));
    }

    private static void Tab(SKCanvas canvas, SKRect box, SKColor color)
    {
        // The slanted sides take 16 units each, less than the 26 of the tab's Border, so they keep
        // their slope at any width.
        using var tab = Curve.Closed($"{box.Left},{box.Bottom}! {box.Left + 4},{box.Top + 12} {box.Left + 16},{box.Top}! {box.Right - 16},{box.Top}! {box.Right - 4},{box.Top + 12} {box.Right},{box.Bottom}!");
        new Painter(canvas).Fill(tab, color);
    }

    private static void Ring(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas) { Line = 2 };
        // Dark spots go under both ends of the ring, as if it went through the paper there. They
        // must be drawn first, or they would darken the ring itself.
        foreach (var x in (float[])[box.Left + 8, box.Right - 8]) painter.Glow(x, box.MidY + 4, 9, 8, new(0x7A, 0x5C, 0xA0, 190));
        // These points are fixed for the box of 46 by 22 given in All. Another size needs a new
        // outline, although the spots above follow the box.
        using var ring = Curve.Closed("4,12 8,3 23,0 38,3 42,12 36,12 30,7 23,6 16,7 10,12");
        painter.Shape(ring, Tone.Of("#E4E8F6"), 3);
    }

    private static void Label(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 10, 2, 3, 80);
        surface.Round(box, 10, Cream);
        surface.Edge(Surface.Inset(box, 5), 6, new(0xE2, 0xD6, 0xF4), 1.6f);
    }

    private static void Star(SKCanvas canvas, SKRect box, bool isLit)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        using var _ = painter.Space(SKMatrix.CreateTranslation(box.MidX, box.MidY + 1));
        // The unlit star is smaller because its line adds half its width: 12 + 0.8 = 12.8, close
        // to the 13 of the lit one.
        using var star = Ornament.Star(isLit ? 13 : 12);
        if (isLit)
        {
            painter.Shape(star, Theme.Yellow, 3);
            return;
        }
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 1.6f, Color = Pencil.WithAlpha(150) };
        canvas.DrawPath(star, paint);
    }

    /// <summary>Draws the placeholder of a missing photograph: an outline sketched twice with a pencil.</summary>
    private static void Missing(SKCanvas canvas, SKRect box, int seed)
    {
        // A given seed repeats the same sketch. The outlines take their numbers before the
        // hatching does, so another round would also shift the hatching.
        var random = new Random(seed);
        for (var round = 0; round < 2; round++)
        {
            // Breaks the outline into pieces of about 26 and moves them by up to 1.6. Each round
            // takes a new seed, or both outlines would wobble alike.
            using var line = SKPathEffect.CreateDiscrete(26, 1.6f, (uint)random.Next());
            // The second round is fainter and lies further in: alpha 210 and inset 6, then 120 and
            // 8.
            using var pencil = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.8f, StrokeCap = SKStrokeCap.Round, Color = Pencil.WithAlpha((byte)(210 - round * 90)), PathEffect = line };
            canvas.DrawRoundRect(Surface.Inset(box, 6 + round * 2), 12, 12, pencil);
        }
        using var hatch = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.4f, StrokeCap = SKStrokeCap.Round, Color = Pencil.WithAlpha(60) };
        canvas.Save();
        canvas.ClipRect(Surface.Inset(box, 12));
        // Each line leans right by 0.8 of the height, so the first ones start far left of the box
        // to reach its upper left corner. A box of 160 by 200 gets 24 lines, from -200 to 145, and
        // the clip trims them.
        for (var x = box.Left - box.Height; x < box.Right; x += 15) canvas.DrawLine(x + random.Next(4), box.Bottom, x + box.Height * 0.8f + random.Next(4), box.Top, hatch);
        canvas.Restore();
    }

    /// <summary>Returns the large photograph of an idol, for her own page of the book.</summary>
    private static Picture Photo(Idol idol) => new($"Tivane/Book/Photo/{idol.Id}.png", PhotoWidth, PhotoHeight, (canvas, box) =>
    {
        Printed(canvas, box, idol, 12);
        // Ids count from 1 and the array from 0. An idol whose id has no entry in poses makes the
        // drawing fail with an index error.
        new StandingFigure(idol.In(Outfit.Everyday), poses[idol.Id - 1].Within(176, 180)).DrawAt(canvas, box.MidX, 150, 0.7f, idol.Smile);
        // Ends the clip set by Printed. The corners come after it because they lie on the white
        // border, which the clip shuts out.
        canvas.Restore();
        new Bookshelf(canvas).Corners(box, idol.Key, 34);
    })
    { Atlas = "Tivane/Book/Photo.atlas", Scale = 1.5f, Reach = 10 };

    /// <summary>Returns the small photograph of an idol, for the page of the book that lists all idols.</summary>
    private static Picture Face(Idol idol) => new($"Tivane/Book/Face/{idol.Id}.png", FaceSize, FaceSize, (canvas, box) =>
    {
        // A border of 8 leaves 132 of the 148 units for the portrait. All idols share one pose
        // here, so poses isn't used.
        Printed(canvas, box, idol, 8);
        new StandingFigure(idol.In(Outfit.Everyday), Poses.Proud).DrawAt(canvas, box.MidX, 86, 0.44f, idol.Smile);
        canvas.Restore();
    })
    { Atlas = "Tivane/Book/Book.atlas", Reach = 10 };

    /// <summary>Draws the white paper of a photograph.</summary>
    private static void Print(SKCanvas canvas, SKRect box)
    {
        // Serves both as a stretchable picture of its own and as the base of each photograph, so a
        // change here shows in both.
        var surface = new Surface(canvas);
        surface.Shadow(box, 5, 3, 5, 110);
        surface.Round(box, 5, SKColors.White);
    }

    /// <summary>
    /// Draws a photograph with a background in the idol's colour, and clips the canvas to the area inside its white border. The caller draws the
    /// idol, then restores the canvas.
    /// </summary>
    private static void Printed(SKCanvas canvas, SKRect box, Idol idol, float border)
    {
        // The paper must come before the clip, since its shadow and white border lie outside the
        // inner area. Background, glints and figure come after it and end at the border.
        Print(canvas, box);
        var inner = Surface.Inset(box, border);
        canvas.Save();
        canvas.ClipRect(inner);
        var tone = Tone.Of(idol.Key);
        Sky.Fill(canvas, inner, Surface.Mix(tone.Base, SKColors.White, 0.25f), Surface.Mix(tone.Base, SKColors.White, 0.72f));
        Sky.Glints(new Painter(canvas), inner, 18, idol.Id, SKColors.White.WithAlpha(150), tone.Light);
    }
}
