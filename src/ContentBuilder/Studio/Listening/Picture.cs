/*
 * Renders a stretch of a wave into an RGB pixel array and writes it as a PNG file. Save handles
 * the columns in parallel, which needs no lock because each column sets only its own pixels. The
 * time ticks follow afterwards, since they overwrite the top of the frequency area. Encode then
 * compresses the finished rows and wraps them in PNG chunks.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Tivane.Studio.Listening;

/// <summary>
/// Draws a sound, so that it can be judged without listening: the waveform at the top, and below it the strength of each frequency over time.
/// </summary>
public static class Picture
{
    private const int Width = 1600;
    private const int WaveHeight = 120;
    private const int Height = 760;
    /// <summary>
    /// Has to be a power of two, because Fourier.Power needs that.
    /// </summary>
    private const int WindowSize = 4096;
    private const double Lowest = 40;
    private const double Highest = 16000;
    private const double Floor = -75;

    public static void Save(Wave wave, string path, double from = 0, double to = double.MaxValue)
    {
        var start = Wave.Samples(from);
        var length = Wave.Samples(Math.Min(to, wave.Seconds)) - start;
        var pixels = new byte[Width * Height * 3];
        Parallel.For(0, Width, x =>
        {
            // The product is calculated as long: with x near 1600, an int would overflow from
            // about 1.3 million samples.
            DrawWave(wave, start + (int)((long)length * x / Width), Math.Max(1, length / Width), pixels, x);
            DrawPitches(wave, start + (int)((long)length * x / Width), pixels, x);
        });
        for (var second = Math.Ceiling(from); second < from + (double)length / Wave.Rate; second++)
            DrawTick((int)((second - from) * Wave.Rate / length * Width), second % 10 == 0 ? 14 : 6, pixels);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, Encode(pixels));
    }

    private static void DrawWave(Wave wave, int start, int length, byte[] pixels, int x)
    {
        // Both start at 0, so silence still draws a line at y = 60. A sample of 1 reaches row 0;
        // louder ones are cut off at the edges.
        float lowest = 0, highest = 0;
        for (var i = start; i < Math.Min(start + length, wave.Length); i++)
        {
            lowest = Math.Min(lowest, Math.Min(wave.Left[i], wave.Right[i]));
            highest = Math.Max(highest, Math.Max(wave.Left[i], wave.Right[i]));
        }
        for (var y = (int)((1 - highest) * WaveHeight / 2); y <= (int)((1 - lowest) * WaveHeight / 2) && y < WaveHeight; y++)
            Set(pixels, x, Math.Max(0, y), 90, 190, 230);
    }

    private static void DrawPitches(Wave wave, int middle, byte[] pixels, int x)
    {
        var window = new float[WindowSize];
        for (var i = 0; i < WindowSize; i++)
        {
            var at = middle + i - WindowSize / 2;
            // Samples before the start or after the end of the wave stay 0.
            if (at >= 0 && at < wave.Length) window[i] = (wave.Left[at] + wave.Right[at]) / 2;
        }
        var power = Fourier.Power(window);
        for (var y = WaveHeight; y < Height; y++)
        {
            // Rows are spaced by equal ratios, so each octave is about 74 rows high, from 40 Hz in
            // the bottom row to almost 16000 Hz.
            var frequency = Lowest * Math.Pow(Highest / Lowest, (double)(Height - 1 - y) / (Height - WaveHeight));
            var bin = frequency * WindowSize / Wave.Rate;
            var index = (int)bin;
            var value = power[index] + (power[index + 1] - power[index]) * (bin - index);
            // High frequencies are weak in all music. They are drawn brighter, because they would be black otherwise.
            var level = 10 * Math.Log10(value + 1e-12) + 4.5 * Math.Log2(frequency / 1000);
            // A level of -55 dB or less gives 0 (black), and 20 dB or more gives 1 (yellow).
            var light = Math.Clamp((level - Floor - 20) / -Floor, 0, 1);
            Set(pixels, x, y, (byte)(255 * Math.Pow(light, 0.8)), (byte)(255 * Math.Pow(light, 2)), (byte)(120 * Math.Sin(light * Math.PI) + 60 * light));
        }
    }

    private static void DrawTick(int x, int height, byte[] pixels)
    {
        for (var y = WaveHeight; y < WaveHeight + height && x < Width; y++) Set(pixels, x, y, 255, 255, 255);
    }

    private static void Set(byte[] pixels, int x, int y, byte red, byte green, byte blue)
    {
        // Rows follow each other with three bytes per pixel. An x beyond the width would land in
        // the next row, so callers have to check it.
        var at = (y * Width + x) * 3;
        (pixels[at], pixels[at + 1], pixels[at + 2]) = (red, green, blue);
    }

    private static byte[] Encode(byte[] pixels)
    {
        using var packed = new MemoryStream();
        // The inner block closes the compressor before packed is read, because only then is all
        // data written. The argument true keeps packed open.
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, true))
            for (var y = 0; y < Height; y++)
            {
                // PNG expects a filter type before each row; 0 means that the bytes are stored
                // unchanged.
                zip.WriteByte(0);
                zip.Write(pixels, y * Width * 3, Width * 3);
            }
        // After the size come 8 bits per channel and colour type 2 (RGB). The last three bytes
        // stay 0: standard compression and filters, no interlacing.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), Height);
        (header[8], header[9]) = (8, 2);
        return [0x89, .. "PNG\r\n\x1a\n"u8, .. Chunk("IHDR"u8, header), .. Chunk("IDAT"u8, packed.ToArray()), .. Chunk("IEND"u8, [])];
    }

    private static byte[] Chunk(ReadOnlySpan<byte> name, byte[] data)
    {
        byte[] body = [.. name, .. data];
        // The 8 extra bytes hold the length in front, which counts only the data, and the checksum
        // at the end, which covers name and data.
        var chunk = new byte[body.Length + 8];
        BinaryPrimitives.WriteInt32BigEndian(chunk, data.Length);
        body.CopyTo(chunk, 4);
        BinaryPrimitives.WriteUInt32BigEndian(chunk.AsSpan(body.Length + 4), Checksum(body));
        return chunk;
    }

    private static uint Checksum(byte[] data)
    {
        // This is the CRC-32 that PNG demands: it starts with all bits set, takes the lowest bit
        // first, and is inverted at the end.
        var sum = uint.MaxValue;
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++) sum = (sum & 1) == 1 ? (sum >> 1) ^ 0xEDB88320 : sum >> 1;
        }
        return ~sum;
    }
}
