/*
 * Builds a whole WAV file in memory, a header followed by the samples, and writes it at once. Save
 * sizes the buffer from the wave's length, so WriteHeader can derive both size fields from the
 * buffer alone. A change to the sample format must reach the header, the frame length and the
 * offsets in Save.
 */
using System.Buffers.Binary;

namespace Tivane.Studio;

/// <summary>Writes sounds as 16-bit stereo WAV files.</summary>
public static class WaveFile
{
    private const int HeaderLength = 44;
    private const int FrameLength = 4;

    public static void Save(Wave wave, string path)
    {
        var bytes = new byte[HeaderLength + wave.Length * FrameLength];
        WriteHeader(bytes);
        // The fixed seed gives the same bytes for the same sound at every run.
        var dither = new Random(1);
        for (var i = 0; i < wave.Length; i++)
        {
            WriteSample(bytes, HeaderLength + i * FrameLength, wave.Left[i], dither);
            WriteSample(bytes, HeaderLength + i * FrameLength + 2, wave.Right[i], dither);
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, bytes);
    }

    private static void WriteSample(byte[] bytes, int at, float value, Random dither)
    {
        // Adds noise of up to one step before the value is rounded (dithering). Without it, fading reverberation would turn into a buzz. Silence
        // stays silent.
        var noise = value == 0 ? 0 : dither.NextSingle() - dither.NextSingle();
        // Clamps after adding the noise: 1.0 becomes 32767, and noise of 0.7 would round it up to
        // 32768, which a short can't hold.
        var sample = (short)Math.Clamp(MathF.Round(value * 32767 + noise), short.MinValue, short.MaxValue);
        BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(at), sample);
    }

    private static void WriteHeader(Span<byte> bytes)
    {
        "RIFF"u8.CopyTo(bytes);
        // Leaves out this field and the four letters before it: 48,000 frames take 192,000 bytes,
        // so it holds 192,036 and the last field 192,000.
        BinaryPrimitives.WriteInt32LittleEndian(bytes[4..], bytes.Length - 8);
        "WAVEfmt "u8.CopyTo(bytes[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[22..], 2);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[24..], Wave.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[28..], Wave.Rate * FrameLength);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[32..], FrameLength);
        BinaryPrimitives.WriteInt16LittleEndian(bytes[34..], 16);
        "data"u8.CopyTo(bytes[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[40..], bytes.Length - HeaderLength);
    }
}
