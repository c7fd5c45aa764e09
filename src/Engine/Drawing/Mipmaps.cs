using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Makes mipmaps: copies of a picture, each half the size of the one before. The graphics card could make them too, but that would delay a frame.
/// </summary>
internal static class Mipmaps
{
    /// <summary>
    /// A picture that is reduced by more than this factor needs mipmaps. The graphics card takes the first one at a slightly higher factor, which
    /// follows from <see cref="GraphicsDevice.MipmapBias"/>.
    /// </summary>
    private const float MostReduction = 2.1f;

    /// <summary>Returns how many pixels the given number of mipmaps has in total, without the full-size picture.</summary>
    public static long PixelCount(int width, int height, int count)
    {
        var sum = 0L;
        for (var i = 0; i < count; i++)
        {
            (width, height) = (Half(width), Half(height));
            sum += (long)width * height;
        }
        return sum;
    }

    /// <summary>Writes the mipmaps one after another behind the full-size picture.</summary>
    /// <param name="bytes">The full-size picture, four bytes a pixel, followed by space for the mipmaps.</param>
    public static void Fill(Span<byte> bytes, int width, int height, int count)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bytes);
        for (var i = 0; i < count; i++)
        {
            var half = pixels[(width * height)..];
            Halve(pixels, width, height, half);
            (width, height) = (Half(width), Half(height));
            pixels = half;
        }
    }

    /// <summary>Whether any of the quads shows the texture so small that its mipmaps are needed.</summary>
    /// <param name="corners">Four for each quad.</param>
    /// <param name="view">Size of the area that is drawn to, in pixels.</param>
    public static bool AreNeeded(Texture texture, ReadOnlySpan<Vertex> corners, Vector2 view)
    {
        if (texture.MipmapCount == 0) return false;
        var size = new Vector2(texture.Width, texture.Height);
        for (var i = 0; i < corners.Length; i += 4)
            if (IsSmall(corners[i], corners[i + 1], corners[i + 2], size, view) || IsSmall(corners[i], corners[i + 2], corners[i + 3], size, view)) return true;
        return false;
    }

    public static int Half(int size) => Math.Max(1, size / 2);

    /// <summary>Whether a triangle shows its texture, which has the given size in pixels, reduced by more than <see cref="MostReduction"/>.</summary>
    private static bool IsSmall(in Vertex a, in Vertex b, in Vertex c, Vector2 size, Vector2 view)
    {
        // In perspective, a part of the triangle may be small. The graphics card finds out which.
        var distance = a.Position.W;
        if (b.Position.W != distance || c.Position.W != distance) return true;
        // The sides from a to b and from a to c, in pixels of the view and in pixels of the texture.
        var toPixels = view / (2 * distance);
        var (toB, toC) = ((b.Position - a.Position).AsVector2() * toPixels, (c.Position - a.Position).AsVector2() * toPixels);
        var (textureToB, textureToC) = ((b.Uv - a.Uv) * size, (c.Uv - a.Uv) * size);
        // How far apart neighbouring pixels of a row, and of a column, are in the texture. Both are left multiplied by the area, because a division
        // could be by 0.
        var inRow = textureToB * toC.Y - textureToC * toB.Y;
        var inColumn = textureToC * toB.X - textureToB * toC.X;
        var area = toB.X * toC.Y - toB.Y * toC.X;
        return MathF.Abs(area) > 1 && MathF.Max(inRow.LengthSquared(), inColumn.LengthSquared()) > MostReduction * MostReduction * area * area;
    }

    private static void Halve(ReadOnlySpan<uint> pixels, int width, int height, Span<uint> half)
    {
        var (halfWidth, halfHeight) = (Half(width), Half(height));
        // Offsets to the next pixel and row. They are 0 for a side of one pixel, which can't be halved.
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            var upper = pixels.Slice(y * 2 * width, width);
            var lower = pixels.Slice(y * 2 * width + down, width);
            var row = half.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < row.Length; x++) row[x] = Mean(upper[x * 2], upper[x * 2 + right], lower[x * 2], lower[x * 2 + right]);
        }
    }

    /// <summary>
    /// Returns the average of four pixels. Sums two of the four colour bytes at a time, each in 16 bits so that it can't overflow. Adding 2 to each
    /// sum makes the division by 4 round to the nearest value.
    /// </summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint everyOther = 0x00FF00FF, half = 0x00020002;
        var first = (a & everyOther) + (b & everyOther) + (c & everyOther) + (d & everyOther) + half;
        var second = (a >> 8 & everyOther) + (b >> 8 & everyOther) + (c >> 8 & everyOther) + (d >> 8 & everyOther) + half;
        return first >> 2 & everyOther | (second >> 2 & everyOther) << 8;
    }
}
