using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>A picture rendered to pixels: four bytes each (RGBA), colours premultiplied by alpha, rows from the top down.</summary>
public sealed class RenderedPicture
{
    private RenderedPicture(Picture picture, SKBitmap bitmap, SKRectI area)
    {
        (Picture, Width, Height) = (picture, area.Width, area.Height);
        Pixels = new byte[Width * Height * 4];
        var source = bitmap.GetPixelSpan();
        for (var row = 0; row < Height; row++)
            source.Slice((area.Top + row) * bitmap.RowBytes + area.Left * 4, Width * 4).CopyTo(Pixels.AsSpan(row * Width * 4));
        Trim = new Vector4(area.Left, bitmap.Height - area.Bottom, bitmap.Width - area.Right, area.Top) / picture.Scale - new Vector4(picture.Reach);
    }

    public Picture Picture { get; }
    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>
    /// Distances from the edges of the picture's rectangle to the edges of the rendered pixels, in units: left, bottom, right, top. Negative where
    /// the pixels extend beyond the rectangle.
    /// </summary>
    public Vector4 Trim { get; }

    /// <param name="trimmed">Whether empty margins are cut off.</param>
    public static RenderedPicture Of(Picture picture, bool trimmed)
    {
        var size = new SKSizeI((int)MathF.Ceiling((picture.Width + picture.Reach * 2) * picture.Scale),
            (int)MathF.Ceiling((picture.Height + picture.Reach * 2) * picture.Scale));
        using var bitmap = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Scale(picture.Scale);
            canvas.Translate(picture.Reach, picture.Reach);
            picture.Draw(canvas);
        }
        return new(picture, bitmap, trimmed ? Drawn(bitmap) : SKRectI.Create(size));
    }

    /// <summary>
    /// Returns the area with visible pixels, plus one transparent pixel on each side, so that the picture's edge stays smooth when the game scales
    /// it.
    /// </summary>
    private static SKRectI Drawn(SKBitmap bitmap)
    {
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, -1, -1);
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (var y = 0; y < bitmap.Height; y++)
        {
            var row = pixels.Slice(y * bitmap.RowBytes / 4, bitmap.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u)));
            (top, bottom) = (Math.Min(top, y), y);
        }
        if (right < 0) return SKRectI.Create(1, 1);
        return new(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(bitmap.Width, right + 2), Math.Min(bitmap.Height, bottom + 2));
    }
}
