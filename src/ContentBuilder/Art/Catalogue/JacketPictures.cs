using SkiaSharp;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Covers of songs with their titles: <c>1.png</c>, <c>1_small.png</c> and so on.</summary>
internal static class JacketPictures
{
    /// <summary>Widths of the covers: of single ones, of those in lists, and of those of playable songs.</summary>
    private const float Large = 112, Small = 62, OnStage = 258;

    private const float Roundness = 0.1f;

    private static readonly string[] songs = ["Hello, Horizon!", "Moon Cradle", "Sugar Parade"];

    private static readonly (int Scene, string Title)[] solos =
    [
        (11, "Wrong Way to the Sea"), (21, "Wisteria Rain"), (32, "All In!"), (41, "Royal Decree"), (51, "Second Lunch"), (61, "Five More Minutes"),
        (71, "One More Lap"), (81, "Footnotes"), (91, "Where Are My Keys?"),
    ];

    public static IEnumerable<Picture> All =>
    [
        .. StageSong.All.SelectMany(static song => Played(song.Id, canvas => Pictures.Jacket.Draw(canvas, song.Cover, song.Title))),
        .. songs.SelectMany((title, i) => Jacket(i + 1, canvas => Pictures.Jacket.Draw(canvas, i + 1, title))),
        .. solos.SelectMany((solo, i) => Jacket(songs.Length + i + 1, canvas => Pictures.Jacket.Draw(canvas, solo.Scene, solo.Title))),
    ];

    /// <summary>
    /// Returns the pictures of a playable song: its cover, and for the jukebox a record with this cover and a background in its colours.
    /// </summary>
    private static IEnumerable<Picture> Played(string id, Action<SKCanvas> draw) =>
    [
        Jacket($"Tivane/Jacket/{id}/{id}.png", OnStage, draw) with { Atlas = null },
        new($"Tivane/Jacket/{id}/record.png", Record.Size, Record.Size, canvas => Record.Draw(canvas, draw)),
        new($"Tivane/Jacket/{id}/room.png", 1280, Backdrop.Height, canvas =>
        {
            // Blurring makes the colours greyer. This filter makes them vivid again.
            using var vivid = SKColorFilter.CreateColorMatrix([1.5f, -0.36f, -0.07f, 0, 0.03f, -0.11f, 1.25f, -0.07f, 0, 0.03f, -0.11f, -0.36f, 1.54f, 0, 0.03f, 0, 0, 0, 1, 0]);
            using var soft = SKImageFilter.CreateBlur(110, 110, SKShaderTileMode.Clamp);
            using var both = SKImageFilter.CreateColorFilter(vivid, soft);
            using var layer = new SKPaint { ImageFilter = both };
            canvas.SaveLayer(layer);
            canvas.Scale(1280f / Pictures.Jacket.Size);
            draw(canvas);
            canvas.Restore();
        })
        { Scale = 0.1f },
    ];

    private static IEnumerable<Picture> Jacket(int id, Action<SKCanvas> draw) =>
        [Jacket($"Tivane/Common/Image/Jacket/{id}.png", Large, draw), Jacket($"Tivane/Common/Image/Jacket/{id}_small.png", Small, draw)];

    private static Picture Jacket(string path, float size, Action<SKCanvas> draw) => new(path, size, size, (canvas, box) =>
    {
        using var outline = new SKRoundRect(box, size * Roundness, size * Roundness);
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, true);
        canvas.Scale(size / Pictures.Jacket.Size);
        draw(canvas);
    })
    { Atlas = Atlases.Jackets };
}
