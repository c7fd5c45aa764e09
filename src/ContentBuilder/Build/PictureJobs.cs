using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Rendering;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Converts pictures that are drawn by code, and PNG files from <c>content/</c>, into texture files that the game loads without decoding PNG.
/// </summary>
public static class PictureJobs
{
    /// <param name="code">
    /// Hash of all code that draws the pictures. While it stays the same, the pictures aren't drawn again to find out whether they have changed.
    /// </param>
    public static IEnumerable<Job> Drawn(IEnumerable<Picture> pictures, string code) => Drawn(pictures.Select(picture => (picture, code)));

    /// <summary>
    /// Jobs for all pictures that are drawn by code. The catalogue's source files are called rooms: each function in <c>Rooms.All</c> returns the
    /// pictures of one of these files, and gets one hash of all code that draws them.
    /// </summary>
    public static IEnumerable<Job> Drawn() => Drawn(Rooms.All.SelectMany(static room => room().Select(picture => (picture, ReachedCode.FingerprintOf(room)))));

    public static IEnumerable<Job> Decoded(IEnumerable<SourceFile> sources) => sources
        .Where(source => source.Is(".png"))
        .Select(source => new Job(source.File, Fingerprint.Of(source.Bytes), () => [Decode(source)]));

    /// <summary>Reports PNG files that have the same path as a picture drawn by code.</summary>
    public static IReadOnlyList<Problem> FindDrawn(IEnumerable<SourceFile> sources)
    {
        SourceFile[] files = [.. sources.Where(static source => source.Is(".png"))];
        if (files.Length == 0) return [];
        var drawn = Picture.All.Select(static picture => picture.Path).ToHashSet();
        return [.. files.Where(file => drawn.Contains(file.Path)).Select(static file => file.Wrong(0, "The catalogue draws this picture; remove the file, or rename it."))];
    }

    private static IEnumerable<Job> Drawn(IEnumerable<(Picture Picture, string Code)> pictures) => pictures
        .GroupBy(static drawn => drawn.Picture.Atlas ?? drawn.Picture.Path)
        .Select(static group => new Job(group.Key, $"{FontBuilder.TypefaceRevisions} {string.Join(' ', group.Select(static drawn => drawn.Code).Distinct())}",
            () => Plan([.. group.Select(static drawn => drawn.Picture)])));

    /// <summary>
    /// Records the drawing commands of the pictures in a texture atlas, or of a single picture. They are rendered only if these commands have
    /// changed.
    /// </summary>
    private static Plan Plan(IReadOnlyList<Picture> pictures)
    {
        var recorded = SideBySide.Do(pictures, static picture =>
        {
            var recording = new Recording(picture);
            return (Picture: picture, Recording: recording, Exact: (picture.ToString(), recording.Read()));
        });
        Picture[] ready = [.. recorded.Select(static next => next.Picture with { Draw = next.Recording.Draw })];
        return new(Fingerprint.Of(recorded.Select(static next => next.Exact)),
            () => ready[0].Atlas is { } atlas ? Together(atlas, ready) : [Alone(ready.Single())], [.. recorded.Select(static next => next.Recording)]);
    }

    private static IEnumerable<(string, byte[])> Together(string path, IReadOnlyList<Picture> pictures)
    {
        var atlas = Atlas.Of(pictures);
        yield return (path, new PictureFile
        {
            Size = new(atlas.Width, atlas.Height), Width = atlas.Width, Height = atlas.Height, Packed = PictureFile.Pack(atlas.Pixels),
        }.Write());
        foreach (var (picture, at) in atlas.Places)
            yield return (picture.Picture.Path, (Describe(picture) with { Atlas = path, Left = at.X, Top = at.Y }).Write());
    }

    private static (string, byte[]) Alone(Picture picture)
    {
        // Transparent margins stay, because a picture outside an atlas may be stretched over a whole rectangle.
        var rendered = RenderedPicture.Of(picture, trimmed: false);
        return (picture.Path, (Describe(rendered) with { Packed = PictureFile.Pack(rendered.Pixels) }).Write());
    }

    private static PictureFile Describe(RenderedPicture rendered) => new()
    {
        Size = new(rendered.Picture.Width, rendered.Picture.Height), Trim = rendered.Trim, Border = rendered.Picture.Border, Pivot = rendered.Picture.Pivot,
        Width = rendered.Width, Height = rendered.Height,
    };

    /// <summary>Decodes a PNG file from the content folder. One pixel is one layout unit.</summary>
    private static (string, byte[]) Decode(SourceFile source)
    {
        using var codec = SKCodec.Create(new MemoryStream(source.Bytes)) ?? throw new InvalidDataException("This is not a PNG picture. Export it anew.");
        var pixels = new byte[codec.Info.Width * codec.Info.Height * 4];
        var result = codec.GetPixels(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        if (result != SKCodecResult.Success) throw new InvalidDataException($"This picture is damaged ({result}). Export it anew.");
        return (source.Path,
            new PictureFile
            {
                Size = new(codec.Info.Width, codec.Info.Height),
                Width = codec.Info.Width,
                Height = codec.Info.Height,
                Packed = PictureFile.Pack(pixels),
            }.Write());
    }
}
