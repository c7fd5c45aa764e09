using System.Numerics;
using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>All pictures as the game gets them, one sheet a folder: as they are, and where they can be stretched, also stretched.</summary>
public static class BuiltSheets
{
    private const int Width = 1336, Gap = 28, Caption = 24;

    private static readonly Lazy<Dictionary<string, PictureFile>> Files = new(() => PictureJobs.Drawn()
        .AsParallel().SelectMany(job => job.Make()).ToDictionary(file => file.Path, file => PictureFile.Read(file.Path, file.Bytes)));

    public static IEnumerable<Sheet> All => Picture.All.GroupBy(picture => Path.GetDirectoryName(picture.Path)!).Select(folder =>
    {
        var places = Lay(folder, out var height);
        var room = folder.Key.Replace("Tivane/", "").Replace("Common/Image/", "").Replace('/', '-').ToLowerInvariant();
        return new Sheet($"built-{room}", Width, (int)height, canvas => Draw(canvas, folder.Key, places));
    });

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

    private static void Draw(SKCanvas canvas, string folder, List<(Picture Picture, SKRect Box)> places)
    {
        canvas.Clear(new SKColor(0xB9, 0xD8, 0xF2));
        new Lettering(canvas).Draw(folder + "/", Gap, 32, 18, Theme.Ink);
        foreach (var (picture, box) in places)
        {
            Stretch(canvas, Files.Value[picture.Path], box);
            new Lettering(canvas).Draw(Path.GetFileNameWithoutExtension(picture.Path), box.Left, box.Bottom + Caption, 13, Theme.Ink);
        }
    }

    private static void Stretch(SKCanvas canvas, PictureFile file, SKRect box)
    {
        using var image = Image(file.Atlas.Length > 0 ? Files.Value[file.Atlas] : file);
        var (size, trim, border) = (file.Size, file.Trim, file.Border);
        var across = Cuts(size.X, trim.X, trim.Z, border.X, border.Z, box.Width, file.Width);
        var down = Cuts(size.Y, trim.W, trim.Y, border.W, border.Y, box.Height, file.Height);
        for (var i = 1; i < across.Length; i++)
            for (var j = 1; j < down.Length; j++)
            {
                var from = new SKRect(file.Left + across[i - 1].Pixel, file.Top + down[j - 1].Pixel, file.Left + across[i].Pixel, file.Top + down[j].Pixel);
                var to = new SKRect(box.Left + across[i - 1].At, box.Top + down[j - 1].At, box.Left + across[i].At, box.Top + down[j].At);
                canvas.DrawImage(image, from, to, new SKSamplingOptions(SKFilterMode.Linear));
            }
    }

    /// <summary>Where a picture is cut along one direction: places in the box, and in its own pixels.</summary>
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
