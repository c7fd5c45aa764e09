using System.Numerics;
using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Overview sheets with the pictures that the game loads. Small pictures that can be stretched are also shown in a larger size.</summary>
public static class BuiltSheets
{
    private const int Width = 1336, Gap = 28, Caption = 24;

    /// <summary>One sheet for each folder of pictures.</summary>
    public static IEnumerable<Sheet> All => Picture.All.GroupBy(static picture => AssetPath.FolderOf(picture.Path)).Select(folder =>
        Of($"built-{folder.Key[..^1].Replace("Tivane/", "").Replace("Common/Image/", "").Replace('/', '-').ToLowerInvariant()}", folder.Key, [.. folder]));

    /// <summary>Returns a sheet with all pictures whose paths contain the text, or none if there are no such pictures.</summary>
    public static IEnumerable<Sheet> With(string part) => Picture.All.Where(picture => picture.Path.Contains(part, StringComparison.OrdinalIgnoreCase))
        .ToArray() is { Length: > 0 } found
        ? [Of($"built-with-{part.Replace('/', '-').ToLowerInvariant()}", part, found)]
        : [];

    private static Sheet Of(string name, string title, Picture[] pictures)
    {
        var places = Lay(pictures, out var height);
        return new(name, Width, (int)height, canvas => Draw(canvas, title, places));
    }

    private static List<(Picture Picture, SKRect Box)> Lay(IEnumerable<Picture> pictures, out float height)
    {
        var places = new List<(Picture, SKRect)>();
        var (x, y, row) = ((float)Gap, Gap * 2f + Caption, 0f);
        foreach (var picture in pictures)
            foreach (var size in Sizes(picture))
            {
                var space = MathF.Max(Gap, picture.Reach);
                if (x + size.X + space > Width) (x, y, row) = (space, y + row + Gap + Caption, 0);
                places.Add((picture, SKRect.Create(x, y, size.X, size.Y)));
                (x, row) = (x + MathF.Max(size.X, 90) + space, MathF.Max(row, size.Y));
            }
        height = y + row + Gap + Caption;
        return places;
    }

    private static IEnumerable<Vector2> Sizes(Picture picture)
    {
        var size = new Vector2(picture.Width, picture.Height);
        yield return size;
        if (picture.Border != default && picture.Width < 400) yield return size * new Vector2(picture.Border.X > 0 ? 2.4f : 1, picture.Border.Y > 0 ? 1.5f : 1);
    }

    private static void Draw(SKCanvas canvas, string title, List<(Picture Picture, SKRect Box)> places)
    {
        canvas.Clear(new SKColor(0xB9, 0xD8, 0xF2));
        new Lettering(canvas).Draw(title, Gap, 32, 18, Theme.Ink);
        // Each picture is drawn outside its atlas: drawing all the others in the atlas would take far longer than the sheet itself.
        var alone = places.Select(static place => place.Picture).Distinct().Select(static picture => picture with { Atlas = null });
        var files = SideBySide.Do([.. PictureJobs.Drawn(alone, "")], static job => job.Make().Single())
            .ToDictionary(static file => file.Path, static file => PictureFile.Read(file.Path, file.Bytes));
        foreach (var (picture, box) in places)
        {
            Stretch(canvas, files[picture.Path], box);
            new Lettering(canvas).Draw(Path.GetFileNameWithoutExtension(picture.Path), box.Left, box.Bottom + Caption, 13, Theme.Ink);
        }
    }

    private static void Stretch(SKCanvas canvas, PictureFile file, SKRect box)
    {
        using var image = Image(file);
        var (size, trim, border) = (file.Size, file.Trim, file.Border);
        var across = Cuts(size.X, trim.X, trim.Z, border.X, border.Z, box.Width, file.Width);
        var down = Cuts(size.Y, trim.W, trim.Y, border.W, border.Y, box.Height, file.Height);
        for (var i = 1; i < across.Length; i++)
            for (var j = 1; j < down.Length; j++)
            {
                var from = new SKRect(across[i - 1].Pixel, down[j - 1].Pixel, across[i].Pixel, down[j].Pixel);
                var to = new SKRect(box.Left + across[i - 1].At, box.Top + down[j - 1].At, box.Left + across[i].At, box.Top + down[j].At);
                canvas.DrawImage(image, from, to, new SKSamplingOptions(SKFilterMode.Linear));
            }
    }

    /// <summary>
    /// Returns where a stretchable picture is divided along one axis: positions in the target box, and in the pixels of the picture.
    /// </summary>
    private static (float At, float Pixel)[] Cuts(float size, float trimFirst, float trimLast, float first, float last, float box, int pixels)
    {
        if (first + last == 0) return [(trimFirst * box / size, 0), (box - trimLast * box / size, pixels)];
        var scale = pixels / (size - trimFirst - trimLast);
        return [(trimFirst, 0), (first, (first - trimFirst) * scale), (box - last, pixels - (last - trimLast) * scale), (box - trimLast, pixels)];
    }

    private static SKImage Image(PictureFile file)
    {
        using var pixels = file.Unpack();
        return SKImage.FromPixelCopy(new SKImageInfo(file.Width, file.Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels.Bytes);
    }
}
