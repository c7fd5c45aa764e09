using System.Runtime.InteropServices;
using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>Pictures that share one texture.</summary>
public sealed class Atlas
{
    /// <summary>What every graphics card takes.</summary>
    public const int Largest = 4096;

    /// <summary>
    /// Pixels around each picture that repeat its edge. A picture shown smaller is sampled beyond its edge, up to four pixels at a quarter of
    /// its size, and finds itself there, not its neighbour.
    /// </summary>
    public const int Bleed = 4;

    /// <summary>The same where smaller copies are kept: enough for as many <see cref="Halvings"/>.</summary>
    private const int WorldBleed = 1 << Halvings;

    /// <summary>How often a texture is halved that is seen in perspective.</summary>
    public const int Halvings = 3;

    private readonly int bleed;

    private Atlas(SKSizeI size, IReadOnlyList<(RenderedPicture, SKPointI)> places, int bleed) =>
        (Width, Height, Places, Pixels, this.bleed) = (size.Width, size.Height, places, new byte[size.Width * size.Height * 4], bleed);

    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>Each picture with its upper left corner.</summary>
    public IReadOnlyList<(RenderedPicture Picture, SKPointI At)> Places { get; }

    public static Atlas Of(IReadOnlyList<Picture> pictures)
    {
        var bleed = pictures.Any(picture => picture.IsInWorld) ? WorldBleed : Bleed;
        var rendered = new RenderedPicture[pictures.Count];
        Parallel.For(0, rendered.Length, i => rendered[i] = RenderedPicture.Of(pictures[i], trimmed: true));
        var (page, places) = Packer.Pack([.. rendered.Select(picture => new SKSizeI(picture.Width + bleed * 2, picture.Height + bleed * 2))], Largest)
            ?? throw new InvalidOperationException($"{pictures.Count} pictures are more than fits into {Largest} × {Largest} pixels. Give some of them another atlas, or a smaller scale.");
        var atlas = new Atlas(page, [.. rendered.Zip(places, (picture, at) => (picture, new SKPointI(at.X + bleed, at.Y + bleed)))], bleed);
        foreach (var (picture, at) in atlas.Places) atlas.Put(picture, at);
        return atlas;
    }

    private void Put(RenderedPicture picture, SKPointI at)
    {
        var source = MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan());
        var target = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan());
        for (var y = -bleed; y < picture.Height + bleed; y++)
        {
            var row = source.Slice(Math.Clamp(y, 0, picture.Height - 1) * picture.Width, picture.Width);
            var place = target.Slice((at.Y + y) * Width + at.X - bleed, picture.Width + bleed * 2);
            place[..bleed].Fill(row[0]);
            row.CopyTo(place[bleed..]);
            place[^bleed..].Fill(row[^1]);
        }
    }
}
