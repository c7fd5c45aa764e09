namespace Tivane.Engine;

/// <summary>
/// A sound with all samples in memory. Used for effects, which must start without delay, and for the song that the player is playing.
/// </summary>
public sealed class SampledClip : AudioClip, IClipReader
{
    private readonly short[] samples;
    private readonly int channels;

    /// <param name="samples">With two channels: left and right alternating.</param>
    /// <param name="channels">1 or 2.</param>
    public SampledClip(short[] samples, int channels = 2)
    {
        (this.samples, this.channels) = (samples, channels);
        Frames = samples.Length / channels;
    }

    /// <param name="samples">From -1 to 1, left and right alternating.</param>
    public SampledClip(ReadOnlySpan<float> samples) : this(ToShort(samples)) { }

    internal ReadOnlySpan<short> Samples => samples;

    internal override IClipReader Open() => this;

    internal override SampledClip Decode() => this;

    int IClipReader.Read(int from, Span<float> into)
    {
        const float scale = 1f / short.MaxValue;
        var count = Math.Min(into.Length / 2, Frames - from);
        if (count <= 0) return 0;
        var source = samples.AsSpan(from * channels, count * channels);
        if (channels == 2) Engine.Samples.Convert(source, into);
        else
            for (var i = 0; i < source.Length; i++) into[2 * i] = into[2 * i + 1] = source[i] * scale;
        return count;
    }

    void IDisposable.Dispose() { }

    private static short[] ToShort(ReadOnlySpan<float> samples)
    {
        var result = new short[samples.Length];
        Engine.Samples.Convert(samples, result);
        return result;
    }
}
