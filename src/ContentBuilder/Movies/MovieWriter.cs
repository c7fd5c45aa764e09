using System.IO.Compression;
using SkiaSharp;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Packs drawn pictures into a movie as <see cref="MovieReader"/> unpacks them.</summary>
internal static class MovieWriter
{
    /// <param name="draw">Draws the picture of a moment in seconds.</param>
    public static byte[] Write(int width, int height, float rate, float seconds, Action<SKCanvas, float> draw)
    {
        var count = (int)MathF.Round(seconds * rate);
        var packed = Enumerable.Range(0, count).AsParallel().AsOrdered().Select(picture => Pack(Planes(width, height, canvas => draw(canvas, picture / rate)), width, height)).ToArray();
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(MovieReader.Mark);
        writer.Write((ushort)width);
        writer.Write((ushort)height);
        writer.Write(rate);
        writer.Write(count);
        foreach (var picture in packed) writer.Write(picture.Length);
        foreach (var picture in packed) writer.Write(picture);
        return stream.ToArray();
    }

    private static byte[] Pack(byte[] planes, int width, int height)
    {
        var quarter = width * height / 4;
        Reduce(planes.AsSpan(0, quarter * 4), width);
        Reduce(planes.AsSpan(quarter * 4, quarter), width / 2);
        Reduce(planes.AsSpan(quarter * 5), width / 2);
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(planes.Length)];
        return BrotliEncoder.TryCompress(planes, packed, out var count, quality: 7, window: 18) ? packed[..count] : throw new InvalidOperationException("A picture can't be packed.");
    }

    /// <summary>Leaves of each value only how far it is from what the reader will expect by then.</summary>
    private static void Reduce(Span<byte> plane, int width)
    {
        var seen = new byte[plane.Length];
        for (var i = 0; i < plane.Length; i++)
        {
            var expected = MovieReader.Expect(seen, width, i);
            var steps = (int)MathF.Round((plane[i] - expected) / (float)MovieReader.Step);
            seen[i] = (byte)Math.Clamp(expected + steps * MovieReader.Step, 0, 255);
            plane[i] = (byte)steps;
        }
    }

    /// <summary>Brightness of every pixel, then the two colours of every fourth.</summary>
    private static byte[] Planes(int width, int height, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap)) draw(canvas);
        var pixels = bitmap.GetPixelSpan();
        var planes = new byte[width * height * 3 / 2];
        for (var i = 0; i < width * height; i++) planes[i] = Round(0.299f * pixels[4 * i] + 0.587f * pixels[4 * i + 1] + 0.114f * pixels[4 * i + 2]);
        var at = width * height;
        for (var y = 0; y < height; y += 2)
            for (var x = 0; x < width; x += 2, at++)
            {
                var (red, green, blue) = (0f, 0f, 0f);
                foreach (var corner in (ReadOnlySpan<int>)[y * width + x, y * width + x + 1, (y + 1) * width + x, (y + 1) * width + x + 1])
                {
                    red += pixels[4 * corner] / 4f;
                    green += pixels[4 * corner + 1] / 4f;
                    blue += pixels[4 * corner + 2] / 4f;
                }
                planes[at] = Round(128 + 0.5f * red - 0.4187f * green - 0.0813f * blue);
                planes[at + width * height / 4] = Round(128 - 0.1687f * red - 0.3313f * green + 0.5f * blue);
            }
        return planes;
    }

    private static byte Round(float value) => (byte)Math.Clamp(MathF.Round(value), 0, 255);
}
