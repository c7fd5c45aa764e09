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
    /// Pixels around each picture that repeat its edge. The game keeps copies down to a quarter of the size, in which this is one pixel, and so is
    /// the grid on which pictures lie: no pixel of any copy mixes two of them.
    /// </summary>
    public const int Bleed = 4;

    private Atlas(SKSizeI size, IReadOnlyList<(RenderedPicture, SKPointI)> places) =>
        (Width, Height, Places, Pixels) = (size.Width, size.Height, places, new byte[size.Width * size.Height * 4]);

    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>Each picture with its upper left corner.</summary>
    public IReadOnlyList<(RenderedPicture Picture, SKPointI At)> Places { get; }

    public static Atlas Of(IReadOnlyList<Picture> pictures)
    {
        var rendered = new RenderedPicture[pictures.Count];
        Parallel.For(0, rendered.Length, i => rendered[i] = RenderedPicture.Of(pictures[i], trimmed: true));
        var (page, places) = Packer.Pack([.. rendered.Select(picture => new SKSizeI(WithBleed(picture.Width), WithBleed(picture.Height)))], Largest)
            ?? throw new InvalidOperationException($"{pictures.Count} pictures are more than fits into {Largest} × {Largest} pixels. Give some of them another atlas, or a smaller scale.");
        var atlas = new Atlas(page, [.. rendered.Zip(places, (picture, at) => (picture, new SKPointI(at.X + Bleed, at.Y + Bleed)))]);
        foreach (var (picture, at) in atlas.Places) atlas.Put(picture, at);
        return atlas;
    }

    /// <summary>On both sides, and up to the next line of the grid.</summary>
    private static int WithBleed(int size) => (size + Bleed * 3 - 1) / Bleed * Bleed;

    private void Put(RenderedPicture picture, SKPointI at)
    {
        var source = MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan());
        var target = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan());
        for (var y = 0; y < WithBleed(picture.Height); y++)
        {
            var row = source.Slice(Math.Clamp(y - Bleed, 0, picture.Height - 1) * picture.Width, picture.Width);
            var place = target.Slice((at.Y - Bleed + y) * Width + at.X - Bleed, WithBleed(picture.Width));
            place[..Bleed].Fill(row[0]);
            row.CopyTo(place[Bleed..]);
            place[(Bleed + row.Length)..].Fill(row[^1]);
        }
    }
}
