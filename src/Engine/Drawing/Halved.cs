namespace Tivane.Engine;

/// <summary>Pictures of half the size, and of half of that: the graphics card could make them too, but not without holding up a frame.</summary>
internal static class Halved
{
    /// <summary>What so many copies take together.</summary>
    public static long ByteCount(int width, int height, int bytesPerPixel, int count)
    {
        var sum = 0L;
        for (var i = 0; i < count; i++)
        {
            (width, height) = (Half(width), Half(height));
            sum += (long)width * height * bytesPerPixel;
        }
        return sum;
    }

    /// <summary>Writes each copy behind the picture of which it is the half.</summary>
    /// <param name="pixels">Begins with the whole picture, rows from the top.</param>
    public static void Fill(Span<byte> pixels, int width, int height, int bytesPerPixel, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var half = pixels[(width * height * bytesPerPixel)..];
            Halve(pixels, width, height, bytesPerPixel, half);
            (width, height) = (Half(width), Half(height));
            pixels = half;
        }
    }

    public static int Half(int size) => Math.Max(1, size / 2);

    private static void Halve(ReadOnlySpan<byte> pixels, int width, int height, int bytesPerPixel, Span<byte> half)
    {
        var (halfWidth, halfHeight) = (Half(width), Half(height));
        // A side of one pixel is halved no further.
        var (right, down) = (width > 1 ? bytesPerPixel : 0, height > 1 ? width * bytesPerPixel : 0);
        var next = 0;
        for (var y = 0; y < halfHeight; y++)
            for (var x = 0; x < halfWidth; x++)
            {
                var from = (y * 2 * width + x * 2) * bytesPerPixel;
                for (var part = 0; part < bytesPerPixel; part++, from++)
                    half[next++] = (byte)((pixels[from] + pixels[from + right] + pixels[from + down] + pixels[from + right + down] + 2) / 4);
            }
    }
}
