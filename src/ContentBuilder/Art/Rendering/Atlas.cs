using System.Runtime.InteropServices;
using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>A texture that contains several pictures.</summary>
public sealed class Atlas
{
    /// <summary>Largest width and height of a texture, in pixels, that all graphics cards support.</summary>
    public const int Largest = 4096;

    /// <summary>
    /// Width in pixels of the border around each picture, which repeats the picture's edge. Pictures are placed at multiples of this width. The game
    /// also uses copies of the texture at a half and a quarter of its size: there, the border is still one pixel wide, and no pixel mixes two
    /// pictures.
    /// </summary>
    public const int Bleed = 4;

    private Atlas(SKSizeI size, IReadOnlyList<(RenderedPicture, SKPointI)> places) =>
        (Width, Height, Places, Pixels) = (size.Width, size.Height, places, new byte[size.Width * size.Height * 4]);

    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>All pictures with the position of their upper left corner in the texture, in pixels.</summary>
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

    /// <summary>
    /// Returns the width or height that a picture needs in the texture: with the border on both sides, rounded up to a multiple of
    /// <see cref="Bleed"/>.
    /// </summary>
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
