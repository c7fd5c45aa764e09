using System.IO.Compression;
using SkiaSharp;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Compresses drawn pictures to a movie file, in the format that <see cref="MovieReader"/> reads.</summary>
internal static class MovieWriter
{
    /// <summary>
    /// Size of Brotli's compression window, as a power of two: 64 KB, more than a compressed frame needs. With larger windows, the encoder allocates
    /// 32 MB for each frame and takes sixty times as long.
    /// </summary>
    private const int Window = 16;

    /// <param name="draw">Draws the frame for a time, given in seconds.</param>
    public static byte[] Write(int width, int height, float rate, float seconds, Action<SKCanvas, float> draw)
    {
        var count = (int)MathF.Round(seconds * rate);
        var packed = SideBySide.Do([.. Enumerable.Range(0, (count + MovieReader.GroupLength - 1) / MovieReader.GroupLength)], group =>
        {
            var (first, held) = (group * MovieReader.GroupLength, new byte[MovieReader.PlanesOf(width, height)]);
            // The first frame of each group is stored as the difference from a grey picture, so that it can be shown without the frames before it.
            held.AsSpan().Fill(128);
            return Enumerable.Range(first, Math.Min(MovieReader.GroupLength, count - first))
                .Select(picture => Pack(Planes(width, height, canvas => draw(canvas, picture / rate)), held, width, height)).ToArray();
        }).SelectMany(static group => group).ToArray();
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

    /// <param name="planes">The frame to compress: its brightness values, followed by the two colour channels.</param>
    /// <param name="held">The previous frame as the reader decodes it. After the call it contains the decoded new frame.</param>
    private static byte[] Pack(byte[] planes, byte[] held, int width, int height)
    {
        var (skips, strengths, light) = (new List<byte>(), new List<byte>(), width * height);
        EncodeBlocks(planes.AsSpan(0, light), held.AsSpan(0, light), width, MovieBlock.LightSteps, skips, strengths);
        foreach (var start in (int[])[light, light / 4 * 5])
            EncodeBlocks(planes.AsSpan(start, light / 4), held.AsSpan(start, light / 4), width / 2, MovieBlock.ColorSteps, skips, strengths);
        byte[] tokens = [.. BitConverter.GetBytes(skips.Count), .. skips, .. strengths];
        MovieReader.Add(tokens, held, width, height);
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(tokens.Length)];
        return BrotliEncoder.TryCompress(tokens, packed, out var count, quality: 9, Window) ? packed[..count]
            : throw new InvalidOperationException("A frame of the movie couldn't be compressed.");
    }

    /// <summary>
    /// Encodes the difference between the new frame and the previous one in one channel, block by block. For each frequency whose strength isn't
    /// zero, adds the strength, and to <paramref name="skips"/> the number of zeros before it.
    /// </summary>
    private static void EncodeBlocks(ReadOnlySpan<byte> plane, ReadOnlySpan<byte> held, int width, float[] steps, List<byte> skips, List<byte> strengths)
    {
        Span<float> changes = stackalloc float[MovieBlock.Count], waves = stackalloc float[MovieBlock.Count];
        for (var top = 0; top < plane.Length; top += width * MovieBlock.Side)
            for (var left = 0; left < width; left += MovieBlock.Side)
            {
                for (var i = 0; i < MovieBlock.Count; i++)
                {
                    var at = top + i / MovieBlock.Side * width + left + i % MovieBlock.Side;
                    changes[i] = plane[at] - held[at];
                }
                MovieBlock.Analyse(changes, waves);
                byte skipped = 0;
                foreach (var place in MovieBlock.Order)
                {
                    // Very weak differences are rounded to zero, because they would only flicker.
                    var strength = waves[place] / steps[place];
                    var steady = MathF.CopySign(MathF.Floor(MathF.Abs(strength) + (place == 0 ? 0.5f : 0.36f)), strength);
                    if (steady == 0)
                    {
                        skipped++;
                        continue;
                    }
                    skips.Add(skipped);
                    strengths.Add((byte)(sbyte)Math.Clamp(steady, sbyte.MinValue, sbyte.MaxValue));
                    skipped = 0;
                }
                skips.Add(MovieReader.EndOfBlock);
            }
    }

    /// <summary>
    /// Converts a drawn frame to the movie format: the brightness of every pixel, then two colour values for each square of four pixels.
    /// </summary>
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
