using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>Copies of a picture at half its size, and half of that: the graphics card could make them too, but not without holding up a frame.</summary>
internal static class Halved
{
    /// <summary>The pixels of so many copies together.</summary>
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

    /// <summary>Writes each copy behind the picture of which it is the half.</summary>
    /// <param name="bytes">Begins with the whole picture, four bytes a pixel.</param>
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

    public static int Half(int size) => Math.Max(1, size / 2);

    private static void Halve(ReadOnlySpan<uint> pixels, int width, int height, Span<uint> half)
    {
        var (halfWidth, halfHeight) = (Half(width), Half(height));
        // A side of one pixel is halved no further.
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            var upper = pixels.Slice(y * 2 * width, width);
            var lower = pixels.Slice(y * 2 * width + down, width);
            var row = half.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < row.Length; x++) row[x] = Mean(upper[x * 2], upper[x * 2 + right], lower[x * 2], lower[x * 2 + right]);
        }
    }

    /// <summary>Adds two of a pixel's bytes at a time, each with room for the sum of four.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint everyOther = 0x00FF00FF, half = 0x00020002;
        var first = (a & everyOther) + (b & everyOther) + (c & everyOther) + (d & everyOther) + half;
        var second = (a >> 8 & everyOther) + (b >> 8 & everyOther) + (c >> 8 & everyOther) + (d >> 8 & everyOther) + half;
        return first >> 2 & everyOther | (second >> 2 & everyOther) << 8;
    }
}
