/*
 * Lists the covers of all songs, each in two sizes, for one atlas. The entries of both tables are
 * numbered by their position, and each hands a drawing action to the first overload of Jacket,
 * which asks the second for a large and a small picture. The canvas is clipped and scaled there,
 * so one action serves both sizes.
 */
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>Covers of songs with their titles, <c>1.png</c> and <c>1_small.png</c> and so on.</summary>
internal static class JacketPictures
{
    /// <summary>Of covers that stand by themselves, and of those in rows.</summary>
    private const float Large = 112, Small = 62;

    private const float Roundness = 0.1f;

    private static readonly string[] songs = ["Hello, Horizon!", "Moon Cradle", "Sugar Parade"];

    /// <summary>
    /// Numbered after the songs: with three of those, scene 11 becomes cover 4 and scene 91 cover
    /// 12. Adding a song or reordering entries changes these file names.
    /// </summary>
    private static readonly (int Scene, string Title)[] solos =
    [
        (11, "Wrong Way to the Sea"), (21, "Wisteria Rain"), (32, "All In!"), (41, "Royal Decree"), (51, "Second Lunch"), (61, "Five More Minutes"),
        (71, "One More Lap"), (81, "Footnotes"), (91, "Where Are My Keys?"),
    ];

    public static IEnumerable<Picture> All =>
    [
        .. songs.SelectMany((title, i) => Jacket(i + 1, canvas => Pictures.Jacket.Draw(canvas, i + 1, title))),
        .. solos.SelectMany((solo, i) => Jacket(songs.Length + i + 1, canvas => Pictures.Jacket.DrawSolo(canvas, Scenes.Of(solo.Scene), solo.Title))),
    ];

    private static IEnumerable<Picture> Jacket(int id, Action<SKCanvas> draw) => [Jacket($"{id}", Large, draw), Jacket($"{id}_small", Small, draw)];

    private static Picture Jacket(string name, float size, Action<SKCanvas> draw) => new($"Tivane/Common/Image/Jacket/{name}.png", size, size, (canvas, box) =>
    {
        using var outline = new SKRoundRect(box, size * Roundness, size * Roundness);
        // Clips before scaling, because the outline is in the picture's own units: a radius of
        // 11.2 for large covers and 6.2 for small ones.
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, true);
        canvas.Scale(size / Pictures.Jacket.Size);
        draw(canvas);
    })
    { Atlas = Atlases.Jackets };
}
