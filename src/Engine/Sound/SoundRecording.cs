using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>A recording of everything that was output. Tests examine it; scripted runs of the game (<c>./play --run</c>) save it as a file.</summary>
public sealed class SoundRecording
{
    private readonly List<float> samples = [];
    private readonly List<(double Time, int Frame)> portions = [];

    /// <summary>
    /// Left and right alternating, 48,000 of each per second. Recordings of a real audio device contain its own format instead, which can be
    /// different.
    /// </summary>
    public ReadOnlySpan<float> Samples => CollectionsMarshal.AsSpan(samples);

    /// <summary>For each portion of samples: the time at which the output took it, and its first frame in this recording.</summary>
    public IReadOnlyList<(double Time, int Frame)> Portions => portions;

    public double Seconds => samples.Count / 2.0 / Sound.Rate;

    /// <summary>Saves the recording as a WAV file with 16 bits per sample.</summary>
    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var writer = new BinaryWriter(File.Create(path));
        var size = samples.Count * 2;
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Sound.Rate);
        writer.Write(Sound.Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        foreach (var sample in samples) writer.Write((short)Math.Round(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }

    internal void Add(ReadOnlySpan<float> portion, double time)
    {
        portions.Add((time, samples.Count / 2));
        samples.AddRange(portion);
    }
}
