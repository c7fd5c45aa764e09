namespace Tivane.Engine;

/// <summary>Pictures of half the size, and of half of that: the graphics card could make them too, but not without holding up a frame.</summary>
internal static class Halved
{
    /// <summary>Each copy with rows from the top, the largest first.</summary>
    public static byte[][] Copies(byte[] pixels, int width, int height, int bytesPerPixel, int count)
    {
        var copies = new byte[count][];
        for (var i = 0; i < count; i++)
        {
            pixels = copies[i] = Halve(pixels, width, height, bytesPerPixel);
            (width, height) = (Half(width), Half(height));
        }
        return copies;
    }

    public static int Half(int size) => Math.Max(1, size / 2);

    private static byte[] Halve(byte[] pixels, int width, int height, int bytesPerPixel)
    {
        var (halfWidth, halfHeight) = (Half(width), Half(height));
        var half = GC.AllocateUninitializedArray<byte>(halfWidth * halfHeight * bytesPerPixel);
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
        return half;
    }
}
