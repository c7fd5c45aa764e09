using StbImageSharp;

namespace Tivane.Engine;

/// <summary>
/// An image from the player's device, such as a photograph or a camera frame. It is opaque, with four bytes per pixel and the top row first.
/// </summary>
public sealed class DevicePicture(int width, int height, byte[] pixels)
{
    /// <summary>Limit for the size of an image file. A larger one, when decoded, would use as much memory as the rest of the game.</summary>
    private const long MostPixels = 40_000_000;

    public int Width => width;

    public int Height => height;

    public byte[] Pixels => pixels;

    /// <summary>Reads an image file and scales it down if necessary. To be called on a background thread.</summary>
    /// <param name="longestSide">Largest width or height of the result, in pixels.</param>
    /// <returns>Null if the file is not an image, is damaged, or has too many pixels.</returns>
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
            // The decoder may throw any exception for a damaged file.
            return null;
        }
    }

    /// <param name="old">Texture of the previous image. It is reused if it has the same size, and disposed otherwise.</param>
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

    /// <summary>Blends transparent pixels with white.</summary>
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

    /// <summary>Scales an image down. Each new pixel is the mean of the old pixels that it covers.</summary>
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
