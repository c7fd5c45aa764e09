namespace Tivane.Engine;

/// <summary>A sound that can be played. It has two channels of 48,000 samples a second, as everything here.</summary>
public abstract class AudioClip : Asset
{
    /// <summary>Its length in samples of each channel.</summary>
    public int Frames { get; protected init; }

    /// <summary>Reads for one playing of it. Who opens it closes it.</summary>
    internal abstract IClipReader Open();

    /// <summary>The same sound with every sample in memory, so that playing it makes no garbage.</summary>
    internal virtual SampledClip Decode()
    {
        using var reader = Open();
        // Part by part: the whole song as it is read would be twice the size of what is kept, and lie about as long.
        var (samples, part) = (new short[Frames * 2], new float[Sound.Rate * 2]);
        for (int from = 0, count; from < Frames && (count = reader.Read(from, part)) > 0; from += count)
            Samples.Convert(part.AsSpan(0, count * 2), samples.AsSpan(from * 2));
        return new(samples) { Path = Path };
    }
}

internal interface IClipReader : IDisposable
{
    /// <summary>Reads from any place on; it may go back by as much as the output holds in advance.</summary>
    /// <param name="from">The first frame.</param>
    /// <param name="into">Gets left and right in turn.</param>
    /// <returns>How many frames there were; 0 at the end.</returns>
    int Read(int from, Span<float> into);
}
