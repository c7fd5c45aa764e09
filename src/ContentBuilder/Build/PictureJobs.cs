using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Rendering;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Turns drawn pictures, and PNG files below <c>content/</c>, into files that the game loads without decoding.</summary>
public static class PictureJobs
{
    /// <param name="pictures">What is to be drawn.</param>
    /// <param name="code">Of all that draws: while it is the same, nobody need ask what they show.</param>
    public static IEnumerable<Job> Drawn(IEnumerable<Picture> pictures, string code) => Drawn(pictures.Select(picture => (picture, code)));

    public static IEnumerable<Job> Drawn() => Drawn(Rooms.All.SelectMany(static room => room().Select(picture => (picture, ReachedCode.FingerprintOf(room)))));

    public static IEnumerable<Job> Decoded(IEnumerable<SourceFile> sources) => sources
        .Where(source => source.Is(".png"))
        .Select(source => new Job(source.File, Fingerprint.Of(source.Bytes), () => [Decode(source)]));

    /// <summary>PNG files whose pictures are drawn as well.</summary>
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
        // Untrimmed: a texture of its own may be stretched over a whole rectangle.
        var rendered = RenderedPicture.Of(picture, trimmed: false);
        return (picture.Path, (Describe(rendered) with { Packed = PictureFile.Pack(rendered.Pixels) }).Write());
    }

    private static PictureFile Describe(RenderedPicture rendered) => new()
    {
        Size = new(rendered.Picture.Width, rendered.Picture.Height), Trim = rendered.Trim, Border = rendered.Picture.Border, Pivot = rendered.Picture.Pivot,
        Width = rendered.Width, Height = rendered.Height,
    };

    /// <summary>A picture that somebody has drawn by hand: a unit a pixel.</summary>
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
