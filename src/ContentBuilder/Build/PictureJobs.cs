using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Rendering;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Turns drawn pictures, and PNG files below <c>content/</c>, into files that the game loads without decoding.</summary>
public static class PictureJobs
{
    /// <summary>
    /// Differs when files would although their pictures are the same: of a few shapes, drawn and written like all others. Whoever changes what
    /// these can't show raises <see cref="PictureFile.Version"/>, or files of the last build stay as they are.
    /// </summary>
    private static readonly string Writing = $"{PictureFile.Version} {Fingerprint.Of([.. Together("", Samples(1, 24)), .. Together("", Samples(25, 6)), Alone(Samples(31, 1)[0])])}";

    /// <param name="pictures">What is to be drawn.</param>
    /// <param name="code">Of all that draws: while it is the same, nobody need ask what they show.</param>
    public static IEnumerable<Job> Drawn(IEnumerable<Picture> pictures, string code) => pictures
        .GroupBy(picture => picture.Atlas ?? picture.Path)
        .Select(group => new Job(group.Key, $"{code} {Writing}", () => Plan([.. group])));

    public static IEnumerable<Job> Drawn() => Drawn(Picture.All, Fingerprint.OfCodeWith(typeof(Picture)));

    public static IEnumerable<Job> Decoded(IEnumerable<SourceFile> sources) => sources
        .Where(source => source.Is(".png"))
        .Select(source => new Job(source.File, $"{Fingerprint.Of(source.Bytes)} {Writing}", () => [Decode(source)]));

    private static Plan Plan(IReadOnlyList<Picture> pictures)
    {
        var recorded = SideBySide.Do(pictures, static picture =>
        {
            var recording = new Recording(picture);
            return (Picture: picture, Recording: recording, Exact: ($"{picture} {Writing}", recording.Read()));
        });
        Picture[] ready = [.. recorded.Select(static next => next.Picture with { Draw = next.Recording.Draw })];
        return new(Fingerprint.Of(recorded.Select(static next => next.Exact)), () => ready[0].Atlas is { } atlas ? Together(atlas, ready) : [Alone(ready.Single())], [.. recorded.Select(static next => next.Recording)]);
    }

    private static IEnumerable<(string, byte[])> Together(string path, IReadOnlyList<Picture> pictures)
    {
        var atlas = Atlas.Of(pictures);
        yield return (path, new PictureFile
        {
            Size = new(atlas.Width, atlas.Height), Width = atlas.Width, Height = atlas.Height, Packed = PictureFile.Pack(atlas.Pixels), Halvings = HalvingsOf(pictures),
        }.Write());
        foreach (var (picture, at) in atlas.Places)
            yield return (picture.Picture.Path, (Describe(picture) with { Atlas = path, Left = at.X, Top = at.Y }).Write());
    }

    private static (string, byte[]) Alone(Picture picture)
    {
        // Untrimmed: a texture of its own may be stretched over a whole rectangle.
        var rendered = RenderedPicture.Of(picture, trimmed: false);
        return (picture.Path, (Describe(rendered) with { Packed = PictureFile.Pack(rendered.Pixels), Halvings = HalvingsOf([picture]) }).Write());
    }

    private static Picture[] Samples(int first, int count) =>
    [
        .. from number in Enumerable.Range(first, count)
           select new Picture($"{number}.png", 3 + number % 7 * 5, 2 + number % 5 * 9, static (canvas, box) =>
           {
               using var paint = new SKPaint { IsAntialias = true, Color = new(250, 90, 200, 180) };
               canvas.DrawOval(box, paint);
           })
           { IsInWorld = number > 24, Reach = number % 3, Border = new(number % 4) },
    ];

    private static int HalvingsOf(IEnumerable<Picture> pictures) => pictures.Any(picture => picture.IsInWorld) ? Atlas.Halvings : 0;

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
        return (source.Path, new PictureFile { Size = new(codec.Info.Width, codec.Info.Height), Width = codec.Info.Width, Height = codec.Info.Height, Packed = PictureFile.Pack(pixels) }.Write());
    }
}
