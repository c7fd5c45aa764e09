using SDL;

namespace Tivane.Engine;

/// <summary>
/// An output that nobody hears. It takes sound as fast as a device would, by the clock of the game: so songs go on where there is no device,
/// and where time is moved by hand, every sample has its place in it.
/// </summary>
internal sealed unsafe class SilentOutput(bool isManual) : SoundOutput
{
    private const int Most = Sound.Rate / 50;

    private readonly List<SoundStream> streams = [];
    private readonly float[] mix = new float[Most * 2];
    private readonly float[] part = new float[Most * 2];
    private long taken;
    private double start = -1;

    /// <summary>A manual clock is only looked at between frames, and by then everything up to it has been output.</summary>
    public override double Portion => isManual ? 0 : Most;

    public override void Add(SoundStream stream)
    {
        lock (streams) streams.Add(stream);
    }

    public override bool Take(double now)
    {
        if (start < 0) start = now;
        var due = (long)Math.Round((now - start) * Sound.Rate) - taken;
        // As a device does, it takes a portion when the first sample of it is due.
        var count = isManual ? (int)Math.Min(due, Most) : due >= 0 ? Most : 0;
        if (count <= 0) return false;
        Mix(mix.AsSpan(0, count * 2));
        taken += count;
        Recording?.Add(mix.AsSpan(0, count * 2), now);
        return true;
    }

    public override void Rest()
    {
        if (!isManual) (start, taken) = (-1, 0);
    }

    public override void Dispose() { }

    private void Mix(Span<float> into)
    {
        into.Clear();
        lock (streams)
            foreach (var stream in streams)
                fixed (float* first = part)
                {
                    var count = SDL3.SDL_GetAudioStreamData(stream.Handle, (nint)first, into.Length * sizeof(float)) / sizeof(float);
                    Samples.Add(into, part.AsSpan(0, count));
                }
    }
}
