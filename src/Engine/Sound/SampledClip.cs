namespace Tivane.Engine;

/// <summary>A sound whose samples are all in memory: effects, which must come at once, and the song of a live.</summary>
public sealed class SampledClip : AudioClip, IClipReader
{
    private readonly short[] samples;
    private readonly int channels;

    /// <param name="samples">Of the channels in turn.</param>
    /// <param name="channels">One or two.</param>
    public SampledClip(short[] samples, int channels = 2)
    {
        (this.samples, this.channels) = (samples, channels);
        Frames = samples.Length / channels;
    }

    /// <param name="samples">From -1 to 1, left and right in turn.</param>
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
