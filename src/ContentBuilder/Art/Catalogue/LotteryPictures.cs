using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the lotteries in which players draw cards: a large picture for each theme of the server's table, and tabs in the colour of each kind
/// of lottery.
/// </summary>
internal static class LotteryPictures
{
    private static readonly Dictionary<string, SKColor> colours = new()
    {
        ["Rare"] = new(0xFF, 0x98, 0x5A),
        ["LimitedRare"] = new(0xFF, 0x64, 0x64),
        ["BirthRare"] = new(0x3B, 0xB8, 0xFF),
        ["Ticket"] = new(0xFF, 0x80, 0xB9),
        ["Friend"] = new(0x64, 0xD2, 0x79),
    };

    public static IEnumerable<Picture> All =>
    [
        .. Themes(),
        .. colours.SelectMany(static kind => (Picture[])
        [
            Tab(kind.Key, "select", (canvas, box) =>
            {
                var surface = new Surface(canvas);
                surface.Shadow(box, 18, 4, 5, 80);
                surface.Enamel(box, 18, Tone.Of(kind.Value), 3, sheen: false);
            }),
            Tab(kind.Key, "unselected", (canvas, box) => Panel.RowSurface(canvas, box, Tone.Of(kind.Value))),
        ]),
    ];

    private static IEnumerable<Picture> Themes()
    {
        var kinds = ServerTable.Read("Lottery.txt").DistinctBy(static row => row("LotteryId")).ToDictionary(static row => row("LotteryId"), static row => row("Category"));
        foreach (var row in ServerTable.Read("LotteryTheme.txt"))
        {
            var (id, idols) = (row("ThemeId"), row("Idols").Split(' ', StringSplitOptions.RemoveEmptyEntries));
            // Invalid rows are skipped here: the content builder checks the tables separately and reports them with their line.
            if (idols.Length != 3 || !kinds.TryGetValue(row("LotteryId"), out var kind) || !colours.TryGetValue(kind, out var colour)) continue;
            yield return new($"Tivane/GachaKeyVisual/{id}/{id}.png", 1280, Backdrop.Height, canvas =>
            {
                canvas.Translate(0, -Backdrop.Top);
                LotteryVisual.Draw(canvas, colour, int.Parse(idols[0]), int.Parse(idols[1]), int.Parse(idols[2]));
            })
            // A low resolution, because the screen may load the pictures of all lotteries before it opens.
            { Scale = 1 };
        }
    }

    private static Picture Tab(string kind, string state, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/View/Gacha/Image/Frame/frame_tab_{kind.ToLowerInvariant()}_{state}.png", 64, 56, draw) { Atlas = Atlases.Lottery, Reach = 16, Border = new(24) };
}
