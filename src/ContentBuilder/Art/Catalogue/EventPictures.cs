using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;
using Tivane.Art.Stories;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of events, in folders named by the event's id: the background of its screen, its icons on other screens, and its rules.
/// </summary>
internal static class EventPictures
{
    public const string LastTramId = "800000001";

    private const string Folder = "Tivane/Event/Events/";

    private const float TramScale = 0.78f;

    private static readonly SKColor Flame = new(0xFF, 0xC2, 0x5A), Frame = new(0xC4, 0x3E, 0x66);

    public static IEnumerable<Picture> All =>
    [
        .. Event(LastTramId, StoryPlace.All[StoryPlace.Night + 1], new(Lantern, new(0x24, 0x3C, 0x9C), new(0x5C, 0x62, 0xCE), new(0x9A, 0x8C, 0xE6)),
            ["Sing the event's songs, and lanterns rise.", "Each one is an event point."], static canvas =>
            {
                canvas.Translate(71, 12);
                canvas.Scale(0.17f);
                new Tram(canvas).Draw();
            }),
        // The tram with only three idols in it so far.
        new($"{Folder}{LastTramId}/tram.png", 1280 * TramScale, 560 * TramScale, static canvas =>
        {
            canvas.Scale(TramScale);
            canvas.Translate(0, -60);
            new Tram(canvas) { Aboard = [8, 1, 6], Light = new(740, 120) }.Draw();
        })
        { Reach = 80 },
    ];

    /// <summary>
    /// Draws the event's poster: a bay at night with rising lanterns, and the waiting tram. The lanterns are on the left, because announcements show
    /// idols on the right.
    /// </summary>
    /// <param name="aboard">Ids of the idols in the tram.</param>
    public static void LastTram(SKCanvas canvas, IReadOnlyCollection<int> aboard)
    {
        StoryPlace.All[StoryPlace.Night + 1](canvas);
        StoryMenuPictures.Lanterns(new(canvas), 12, 600);
        using (new Painter(canvas).Space(SKMatrix.CreateScale(0.46f, 0.46f).PostConcat(SKMatrix.CreateTranslation(6, 270))))
            new Tram(canvas) { Aboard = aboard }.Draw();
    }

    /// <summary>Draws a glowing paper lantern, about 32 by 60 units.</summary>
    public static void Lantern(Painter painter, float x, float y, float size)
    {
        using var _ = painter.Space(SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));
        painter.Glow(0, 0, 40, 44, Flame.WithAlpha(150));
        painter.Stroke("0,-19 0,-32", 2.4f, Frame, null, static _ => 1);
        painter.Stroke("0,19 0,32", 4, Frame, null, static t => 0.5f + t);
        using var paper = Curve.Closed("-9,-18! 9,-18! 17,-8 17,8 9,18! -9,18! -17,8 -17,-8");
        painter.Fill(paper, new SKColor(0xFF, 0xF6, 0xC4), new SKColor(0xFF, 0xA8, 0x50));
        foreach (var rib in (string[])["-15,-9 0,-6 15,-9", "-18,0 0,4 18,0", "-15,9 0,13 15,9"]) painter.Stroke(rib, 1.7f, new(0xD8, 0x6A, 0x48, 190), null, static _ => 1);
        foreach (var end in (float[])[-18, 18]) painter.Stroke($"-10,{end} 10,{end}", 5, Frame, null, static _ => 1);
    }

    /// <summary>
    /// Returns the pictures that every event needs: the background of its screen, the thing that stands for its points, its icons on other screens, and
    /// its rules.
    /// </summary>
    /// <param name="place">Draws the background, in the size of a <see cref="Backdrop"/>.</param>
    /// <param name="look">What the icons and the rules look like.</param>
    /// <param name="rule">The two lines of the first rule.</param>
    /// <param name="logo">Draws something in the middle of the event's logo, which has 360 by 120 units. The event's name is a text below it.</param>
    private static IEnumerable<Picture> Event(string id, Action<SKCanvas> place, Look look, string[] rule, Action<SKCanvas>? logo = null) =>
    [
        new($"{Folder}{id}/background.png", 1280, Backdrop.Height, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            place(canvas);
            Sky.Glints(new(canvas), new(0, -60, 1280, 260), 34, 5, SKColors.White, new(0xFF, 0xE2, 0xA0));
        })
        { Scale = 1 },
        new($"{Folder}{id}/point.png", 64, 80, canvas => look.Point(new(canvas), 32, 40, 1.3f)) { Reach = 24 },
        .. from key in (string[])["home", "live"]
           select new Picture($"{Folder}{id}/icon_event_{key}.png", 96, 72, canvas =>
           {
               look.Plate(canvas, 96, 72, [(22, 26, 0.6f), (75, 22, 0.5f), (48, 30, 0.95f)]);
               new Lettering(canvas).Draw("EVENT", 48, 63, 15, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, new(0x93, 0x2C, 0x4E), 5);
           })
           { Reach = 8 },
        new($"{Folder}{id}/icon_event_logo.png", 360, 120,
            canvas => look.Plate(canvas, 360, 120, [(38, 42, 0.9f), (62, 86, 0.5f), (118, 22, 0.45f), (246, 20, 0.5f), (324, 38, 1), (302, 86, 0.55f)], logo))
        { Reach = 8 },
        HelpPictures.Card($"{Folder}{id}/rule_1.png", canvas => look.Songs(canvas, StageSong.InEvent(id)), isBelow: true, rule),
        HelpPictures.Card($"{Folder}{id}/rule_2.png", canvas => look.Row(canvas, Rewards(id)), isBelow: true,
            "Points bring rewards,", UnlocksStories(id) ? "and tell how the story goes on." : "and a better place among all players."),
        HelpPictures.Card($"{Folder}{id}/rule_3.png", canvas => look.Row(canvas, ItemKind.SilverMedal, ItemKind.SilverMedal, ItemKind.SilverMedal), isBelow: true,
            "Silver medals are for the event's own draw.", "They can be used until the month ends."),
    ];

    private static bool UnlocksStories(string eventId) =>
        ServerTable.Read("EventStory.txt").Any(row => row("EventId") == eventId && row("RequiredPoint") != "0");

    /// <summary>Returns the three items that are most frequent among the event's rewards.</summary>
    private static ItemKind[] Rewards(string eventId) =>
    [
        .. (from reward in ServerTable.Read("EventReward.txt")
            where reward("EventId") == eventId
            from goods in reward("Goods").Split(' ')
            let item = Item.All.FirstOrDefault(kind => $"{(int)kind}" == goods.Split('x')[0])
            where item != default
            group item by item into same
            orderby same.Count() descending
            select same.Key).Take(3),
    ];

    /// <summary>The look of an event's icons and rules: a sky with the things that stand for its points.</summary>
    /// <param name="Point">Draws such a thing at a position (x, y) and in a size. At size 1 it is about 32 by 60 units.</param>
    /// <param name="Colors">The colours of the sky, from top to bottom.</param>
    private sealed record Look(Action<Painter, float, float, float> Point, params SKColor[] Colors)
    {
        /// <summary>Draws the background of an icon, with a white frame.</summary>
        public void Plate(SKCanvas canvas, float width, float height, (float X, float Y, float Size)[] points, Action<SKCanvas>? scene = null)
        {
            var painter = new Painter(canvas);
            var surface = new Surface(canvas);
            surface.Shadow(new(4, 4, width - 4, height - 4), 20, 3, 4, 70);
            using (surface.Inside(new(4, 4, width - 4, height - 4), 20))
            {
                Sky.Fill(canvas, new(0, 0, width, height), Colors);
                Sky.Glints(painter, new(0, 0, width, height * 0.7f), (int)(width * 0.09f) + 1, 2, SKColors.White);
                foreach (var (x, y, size) in points) Point(painter, x, y, size);
                scene?.Invoke(canvas);
            }
            surface.Edge(new(5.5f, 5.5f, width - 5.5f, height - 5.5f), 18, SKColors.White, 4);
        }

        /// <summary>Draws the rule that lists the event's songs.</summary>
        public void Songs(SKCanvas canvas, IReadOnlyList<StageSong> songs)
        {
            const float Largest = 208, Gap = 26, Above = 308;
            Fill(canvas);
            // The songs' covers lie in as many rows as make them largest.
            var (rows, size) = Enumerable.Range(1, 4)
                .Select(rows => (rows, MathF.Min(Largest, MathF.Min((HelpPictures.Width - 2 * Gap) / Across(rows), Above / rows) - Gap))).MaxBy(static way => way.Item2);
            int Across(int rows) => Math.Max(1, (songs.Count + rows - 1) / rows);
            for (var i = 0; i < songs.Count; i++)
            {
                var (row, column) = Math.DivRem(i, Across(rows));
                var inRow = Math.Min(Across(rows), songs.Count - row * Across(rows));
                canvas.Save();
                canvas.Translate(HelpPictures.Width / 2 + (column - (inRow - 1) / 2f) * (size + Gap), Above / 2 + 6 + (row - (rows - 1) / 2f) * (size + Gap));
                canvas.RotateDegrees(i % 2 == 0 ? -4 : 3);
                canvas.Scale(size / Jacket.Size);
                canvas.Translate(-Jacket.Size / 2, -Jacket.Size / 2);
                using (var shape = new SKRoundRect(new(0, 0, Jacket.Size, Jacket.Size), 40, 40)) canvas.ClipRoundRect(shape, SKClipOperation.Intersect, true);
                Jacket.Draw(canvas, songs[i].Cover, songs[i].Title);
                canvas.Restore();
            }
        }

        /// <summary>Draws a rule about items.</summary>
        public void Row(SKCanvas canvas, params ItemKind[] items)
        {
            Fill(canvas);
            for (var i = 0; i < items.Length; i++)
            {
                canvas.Save();
                canvas.Translate(HelpPictures.Width / 2 + (i - (items.Length - 1) / 2f) * 210, 160 - i % 2 * 16);
                canvas.Scale(170f / Item.Size);
                canvas.Translate(-Item.Size / 2, -Item.Size / 2);
                Item.Draw(canvas, items[i]);
                canvas.Restore();
            }
        }

        private void Fill(SKCanvas canvas)
        {
            var painter = new Painter(canvas);
            Sky.Fill(canvas, new(0, 0, HelpPictures.Width, HelpPictures.Height), Colors);
            Sky.Glints(painter, new(0, 0, HelpPictures.Width, 300), 40, 5, SKColors.White, new(0xFF, 0xE2, 0xA0));
            foreach (var (x, y, size) in ((float, float, float)[])[(60, 90, 1.3f), (120, 250, 0.8f), (400, 60, 0.9f), (650, 270, 0.9f), (696, 100, 1.3f), (400, 270, 0.7f)])
                Point(painter, x, y, size);
        }
    }
}
