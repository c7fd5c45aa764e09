/*
 * Builds the pictures for choosing a story, grouped by Part, Idol, Arch and Event, which All calls
 * with the scenes, poses and titles. Part and Event each return two pictures, a small one for a
 * list and a wide background. The small pictures with round corners follow one order: Clip opens a
 * saved canvas state, the content is drawn, Restore ends the clipping, and the white edge is drawn
 * last. Backgrounds are shifted by Backdrop.Top, so that their content can use the coordinates of
 * the scene. Random decoration uses fixed seeds and thus repeats in each build.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Cards.Places;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;
using Tivane.Art.Stories;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the menus in which players choose a story: the parts of the main story, the idols in their colours, and events, named by the ids of
/// the server's tables.
/// </summary>
internal static class StoryMenuPictures
{
    /// <summary>
    /// A part's picture has the proportions of a 1280 by 720 scene: 224 / 1280 = 0.175, and 720 ×
    /// 0.175 = 126. If only one of the two sizes changes, the scene is cut off or leaves a gap.
    /// </summary>
    private const float PartWidth = 224, PartHeight = 126, IdolWidth = 200, IdolHeight = 196, ArchWidth = 480, ArchHeight = 560, BannerScale = 0.75f;

    /// <summary>
    /// The order of an event's idols matters. The first gives the title its colour and her id to
    /// the glints, and positions are handed out in the same order.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        .. Part("1", static canvas => Still.Draw(canvas, 4), StoryPlace.All[5]),
        .. Part("2", static canvas => Still.Draw(canvas, 7), static canvas => StoryPlace.Wide(canvas, PlaceKind.Snow, -760)),
        .. Cast.All.SelectMany(static idol => (Picture[])[Idol(idol), Arch(idol)]),
        .. Event(EventPictures.LastTramId, "Lanterns for\nthe Last Tram", "Evenings by the sea", StoryPlace.All[StoryPlace.Night + 8], static painter => Lanterns(painter, 26, 1280),
            (1, Poses.Gentle with { HeadTurn = 0.6f }), (8, Poses.Read with { HeadTurn = 0.8f }), (6, Poses.Shy with { HeadTurn = -0.8f, HeadTilt = 10 })),
        .. Event("800000000", "A Crown for\nEverybody", "One day, all princesses", static canvas => StoryPlace.Wide(canvas, PlaceKind.Palace, -640), static _ => { },
            (4, Poses.Curtsy with { HeadTurn = 0.5f }), (5, Poses.Treat with { Right = Poses.BehindBack, HeadTurn = 0.7f }), (7, Poses.Proud with { HeadTurn = -0.7f })),
        .. Event("810000001", "Nine\nSurprises", "Happy birthday!", static canvas => StoryPlace.Wide(canvas, PlaceKind.Balloons, -60), Meadow,
            (5, Poses.Gentle with { HeadTurn = 0.3f }), (9, Poses.Shy with { HeadTurn = 0.7f }), (2, Poses.Bouquet with { Left = Poses.BehindBack, HeadTurn = -0.7f })),
    ];

    /// <summary>
    /// Returns the pictures of a part of the main story: one for the list of parts, and a blurred, bright background for its chapters.
    /// </summary>
    private static Picture[] Part(string id, Action<SKCanvas> draw, Action<SKCanvas> place) =>
    [
        new($"Tivane/View/Scenario/Part/{id}.png", PartWidth, PartHeight, (canvas, box) =>
        {
            // The picture ends 1 unit inside its frame, so that no dark pixels are visible beyond the white edge.
            Clip(canvas, Surface.Inset(box, 1), 17);
            // Scaling after the clip keeps the inset and the corner radius in units of the small
            // picture.
            canvas.Scale(PartWidth / 1280);
            draw(canvas);
            // Undoes the scale together with the clip, because both came after the Save in Clip.
            // The edge is therefore drawn in full and in picture units.
            canvas.Restore();
            new Surface(canvas).Edge(Surface.Inset(box, 2), 16, SKColors.White, 4);
        }),
        new($"Tivane/View/Scenario/Part/{id}_scenery.png", 1280, Backdrop.Height, canvas =>
        {
            using var soft = SKImageFilter.CreateBlur(3, 3);
            using var paint = new SKPaint { ImageFilter = soft };
            // The blur takes effect when this layer is restored, on the finished scene as a whole.
            // The pale tint follows after that, with an alpha of 90 out of 255, and so lies evenly
            // over the blurred result.
            canvas.SaveLayer(paint);
            canvas.Translate(0, -Backdrop.Top);
            place(canvas);
            canvas.Restore();
            canvas.DrawColor(new(0xE4, 0xEE, 0xFF, 90), SKBlendMode.SrcOver);
        })
        { Scale = 1 },
    ];

    private static Picture Idol(Idol idol) => new($"Tivane/View/Scenario/Side/{idol.Id}.png", IdolWidth, IdolHeight, (canvas, box) =>
    {
        // The shadow falls outside the box, so it must be drawn before the clip would cut it off.
        new Surface(canvas).Shadow(box, 26, 3, 5, 70);
        Clip(canvas, box, 26);
        Ground(canvas, box, idol);
        new StandingFigure(idol, Poses.Proud).DrawAt(canvas, box.MidX, 118, 0.66f, new(Mood.Joyful, EyeState.Open, MouthState.Open));
        canvas.Restore();
        new Surface(canvas).Edge(Surface.Inset(box, 2.5f), 24, SKColors.White, 5);
    })
    { Reach = 12 };

    /// <summary>Returns an arch in an idol's colour, in front of which the game shows her.</summary>
    private static Picture Arch(Idol idol) => new($"Tivane/View/Scenario/Side/frame_{idol.Id}.png", ArchWidth, ArchHeight, (canvas, box) =>
    {
        // A radius of half the width turns the top into a semicircle. The shape is 560 + 240 = 800
        // high, which puts its lower round corners below the picture, so the visible sides run
        // straight down to the edge.
        const float Round = ArchWidth / 2;
        var arch = new SKRect(0, 0, ArchWidth, ArchHeight + Round);
        new Surface(canvas).Shadow(arch, Round, 2, 8, 60);
        Clip(canvas, arch, Round);
        Ground(canvas, box, idol);
        canvas.Restore();
        // The radius shrinks by the same 4 units as the rectangle, so that the edge stays parallel
        // to the arch.
        new Surface(canvas).Edge(Surface.Inset(arch, 4), Round - 4, SKColors.White, 8);
    })
    { Reach = 16, Scale = 1 };

    /// <summary>
    /// Fills the whole box and leaves the round corners to the caller, who must have called Clip
    /// before.
    /// </summary>
    private static void Ground(SKCanvas canvas, SKRect box, Idol idol)
    {
        var tone = Tone.Of(idol.Key);
        Sky.Fill(canvas, box, Surface.Mix(tone.Base, SKColors.White, 0.1f), Surface.Mix(tone.Base, SKColors.White, 0.62f));
        Sky.Discs(canvas, box, box.Width * 0.13f, idol.Id, SKColors.White.WithAlpha(90));
        Sky.Glints(new Painter(canvas), box, 22, idol.Id, SKColors.White.WithAlpha(120), tone.Light);
    }

    /// <summary>
    /// Returns an event's banner and the background for its list of stories. The idols are on the left, because the list is on the right.
    /// </summary>
    private static Picture[] Event(string id, string title, string note, Action<SKCanvas> place, Action<Painter> decorate, params (int Id, Pose Pose)[] idols) =>
    [
        new($"Tivane/Event/Scenario/{id}/Image/Button/btn_event.png", EventBanner.Width * BannerScale, EventBanner.Height * BannerScale, canvas =>
        {
            // The picture's size is multiplied by the same factor, so EventBanner can draw in its
            // own full size.
            canvas.Scale(BannerScale);
            EventBanner.Draw(canvas, title, note, [.. idols.Select(static idol => idol.Id)]);
        }),
        new($"Tivane/Event/Scenario/{id}/Image/Background/background.png", 1280, Backdrop.Height, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            place(canvas);
            var painter = new Painter(canvas);
            // Drawn before the idols, so that they stand in front of the hill or the lanterns.
            decorate(painter);
            // Zip gives each idol an x and a y by her index: the first stands at 316, the second
            // at 120, the third at 506. It stops at the shortest list, so a fourth idol would
            // appear in the banner's list but not here. Reverse passes the first idol last.
            StandingFigure.DrawTogether(canvas, [.. idols.Zip((float[])[316, 120, 506], (float[])[400, 426, 424]).Reverse().Select(static place =>
                (new StandingFigure(Cast.Of(place.First.Id), place.First.Pose.Within(160, 160)),
                    place.Second, place.Third, 0.68f, Cast.Of(place.First.Id).Smile))]);
            Sky.Glints(painter, new(0, 0, 1280, 720), 40, idols[0].Id, SKColors.White, new(0xFF, 0xF0, 0xB0));
            var text = new Lettering(canvas);
            var key = Tone.Of(Cast.Of(idols[0].Id).Key);
            foreach (var (line, i) in title.Split('\n').Select(static (line, i) => (line, i)))
            {
                // The wide dark outline must be drawn first. The second pass covers its inner part
                // with a narrower white outline and the coloured letters, which leaves a dark rim
                // around the white one.
                text.Draw(line, 44, 160 + i * 58, 54, SKColors.White, weight: Weight.ExtraBold, outline: key.Line, outlineWidth: 17);
                text.Draw(line, 44, 160 + i * 58, 54, key.Base, weight: Weight.ExtraBold, outline: SKColors.White, outlineWidth: 8);
            }
        })
        { Scale = 1 },
    ];

    /// <summary>Draws a hill with flowers, on which the idols stand.</summary>
    private static void Meadow(Painter painter)
    {
        // The sides reach 20 units beyond 0 and 1280, which keeps the hill's side edges out of the
        // picture.
        using var hill = Curve.Closed("-20,610! 200,566 480,584 800,650 1300,690! 1300,860! -20,860!");
        painter.Shape(hill, Tone.Distant("#A9DF9C"), 0, 0, new(0xDD, 0xF5, 0xB8));
        // The seed fixes the meadow. Each flower takes two numbers, first y and then x, so another
        // call in between would move the flowers after it.
        var random = new Random(9);
        SKColor[] petals = [SKColors.White, new(0xFF, 0xD4, 0x6B), new(0xFF, 0x9D, 0xB6)];
        using var inside = painter.Inside(hill);
        for (var i = 0; i < 90; i++)
        {
            var y = 590 + random.Next(250);
            using var _ = painter.Space(SKMatrix.CreateTranslation(random.Next(1280), y));
            // Flowers lower in the picture seem nearer and are larger: about 3.9 at y = 590 and
            // 12.6 at y = 839, the lowest possible place.
            using var flower = Ornament.Star((y - 480) * 0.035f, 5, 0.7f);
            painter.Fill(flower, petals[i % 3]);
        }
    }

    /// <summary>Draws lanterns that rise into the night sky.</summary>
    /// <param name="width">How far the lanterns extend from the left edge.</param>
    public static void Lanterns(Painter painter, int count, float width)
    {
        // Each lantern takes three numbers in the order x, y, size. A higher count therefore adds
        // lanterns without moving the earlier ones, and another width only stretches their x.
        // Heights run from -60 to just under 500, sizes from 0.5 to just under 1.4.
        var random = new Random(4);
        for (var i = 0; i < count; i++)
        {
            EventPictures.Lantern(painter, random.NextSingle() * width, random.NextSingle() * 560 - 60, 0.5f + random.NextSingle() * 0.9f);
        }
    }

    /// <summary>
    /// Leaves the canvas saved on return. The caller must call Restore once after drawing the
    /// content, or the clip would also cut what follows.
    /// </summary>
    private static void Clip(SKCanvas canvas, SKRect box, float radius)
    {
        canvas.Save();
        using var shape = new SKRoundRect(box, radius, radius);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, true);
    }
}
