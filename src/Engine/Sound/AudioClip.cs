namespace Tivane.Engine;

/// <summary>
/// A sound that can be played. All sounds have 48,000 frames a second; a frame is one sample for the left and one for the right channel.
/// </summary>
public abstract class AudioClip : Asset
{
    /// <summary>Length of the sound in frames (48,000 per second).</summary>
    public int Frames { get; protected init; }

    /// <summary>Opens a reader for playing the sound once. The caller disposes it.</summary>
    internal abstract IClipReader Open();

    /// <summary>Returns a copy of the sound with all samples in memory. Playing it allocates nothing, so it causes no garbage collection.</summary>
    internal virtual SampledClip Decode()
    {
        using var reader = Open();
        // Decodes second by second: the whole song as float samples would need twice the memory of the result, on top of it.
        var (samples, part) = (new short[Frames * 2], new float[Sound.Rate * 2]);
        for (int from = 0, count; from < Frames && (count = reader.Read(from, part)) > 0; from += count)
            Samples.Convert(part.AsSpan(0, count * 2), samples.AsSpan(from * 2));
        return new(samples) { Path = Path };
    }
}

internal interface IClipReader : IDisposable
{
    /// <summary>
    /// Reads samples from any position. Going back by no more than a <see cref="Voice"/> writes in advance (0.4 seconds) is fast. For other jumps, an
    /// Opus sound has to restart its decoder.
    /// </summary>
    /// <param name="from">First frame to read.</param>
    /// <param name="into">Buffer for the samples, left and right alternating.</param>
    /// <returns>Number of frames read; 0 at the end of the sound.</returns>
    int Read(int from, Span<float> into);
}
