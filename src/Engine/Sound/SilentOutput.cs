using SDL;

namespace Tivane.Engine;

/// <summary>
/// Replaces the audio device if there is none, or if the game has a manual clock (in tests, and with the option <c>--fast</c>). It takes samples at the
/// speed of a real device and discards them, so that songs advance as usual. With a manual clock it takes exactly the samples of the time that has
/// passed, which makes recordings reproducible.
/// </summary>
internal sealed unsafe class SilentOutput(bool isManual) : SoundOutput
{
    private const int Most = Sound.Rate / 50;

    private readonly List<SoundStream> streams = [];
    private readonly float[] mix = new float[Most * 2];
    private readonly float[] part = new float[Most * 2];
    private long taken;
    private double start = -1;

    /// <summary>
    /// Number of sound frames taken at once. 0 with a manual clock: the time then changes only between two updates of the game, and all samples up to
    /// that time have been taken.
    /// </summary>
    public override double Portion => isManual ? 0 : Most;

    public override void Add(SoundStream stream)
    {
        lock (streams) streams.Add(stream);
    }

    public override bool Take(double now)
    {
        if (start < 0) start = now;
        var due = (long)Math.Round((now - start) * Sound.Rate) - taken;
        // Like a device, the output takes a whole portion as soon as its first sample is due. With a manual clock it takes only the samples that are
        // due.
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
