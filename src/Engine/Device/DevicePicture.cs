using StbImageSharp;

namespace Tivane.Engine;

/// <summary>A picture from the player's own device, such as a photograph: opaque, four bytes a pixel, rows from the top.</summary>
public sealed class DevicePicture(int width, int height, byte[] pixels)
{
    /// <summary>Unpacked, more would take as much memory as the rest of the game.</summary>
    private const long MostPixels = 40_000_000;

    public int Width => width;

    public int Height => height;

    public byte[] Pixels => pixels;

    /// <summary>Reads a file beside the main thread, smaller if need be.</summary>
    /// <param name="longestSide">In pixels.</param>
    /// <returns>None for what is no picture, a damaged one, or a huge one.</returns>
    /// <exception cref="IOException">The file can't be read.</exception>
    public static DevicePicture? Read(string path, int longestSide)
    {
        using var file = File.OpenRead(path);
        try
        {
            if (ImageInfo.FromStream(file) is not { } size || (long)size.Width * size.Height is <= 0 or > MostPixels) return null;
            file.Position = 0;
            var image = ImageResult.FromStream(file, ColorComponents.RedGreenBlueAlpha);
            MakeOpaque(image.Data);
            return Shrink(image.Width, image.Height, image.Data, longestSide);
        }
        catch (Exception exception) when (exception is not (IOException or UnauthorizedAccessException) || exception is EndOfStreamException)
        {
            // A damaged file makes the reader fail in any way.
            return null;
        }
    }

    /// <param name="old">Shows this picture from now on if it has the same size; else it is disposed.</param>
    public Texture ToTexture(Texture? old = null)
    {
        if (old is { IsDisposed: false } && (old.Width, old.Height) == (width, height))
        {
            old.Replace(pixels);
            return old;
        }
        old?.Dispose();
        return new(width, height, pixels: pixels);
    }

    /// <summary>What can be seen through lies on white paper.</summary>
    private static void MakeOpaque(byte[] pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var alpha = pixels[i + 3];
            if (alpha == 255) continue;
            for (var part = i; part < i + 3; part++) pixels[part] = (byte)((pixels[part] * alpha + 255 * (255 - alpha)) / 255);
            pixels[i + 3] = 255;
        }
    }

    /// <summary>Each pixel becomes the mean of those that it covers.</summary>
    private static DevicePicture Shrink(int width, int height, byte[] pixels, int longestSide)
    {
        var longest = Math.Max(width, height);
        if (longest <= longestSide) return new(width, height, pixels);
        var (newWidth, newHeight) = (Math.Max(1, (int)((long)width * longestSide / longest)), Math.Max(1, (int)((long)height * longestSide / longest)));
        var small = new byte[newWidth * newHeight * 4];
        for (var y = 0; y < newHeight; y++)
        {
            var (top, bottom) = ((int)((long)y * height / newHeight), (int)((y + 1L) * height / newHeight));
            for (var x = 0; x < newWidth; x++)
            {
                var (left, right) = ((int)((long)x * width / newWidth), (int)((x + 1L) * width / newWidth));
                var (red, green, blue) = (0, 0, 0);
                for (var row = top; row < bottom; row++)
                    for (var from = (row * width + left) * 4; from < (row * width + right) * 4; from += 4)
                    {
                        red += pixels[from];
                        green += pixels[from + 1];
                        blue += pixels[from + 2];
                    }
                var (count, to) = ((right - left) * (bottom - top), (y * newWidth + x) * 4);
                (small[to], small[to + 1], small[to + 2], small[to + 3]) = ((byte)(red / count), (byte)(green / count), (byte)(blue / count), (byte)255);
            }
        }
        return new(newWidth, newHeight, small);
    }
}
