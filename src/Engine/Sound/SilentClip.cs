namespace Tivane.Engine;

/// <summary>Silence by which something else keeps time, after a sound or in place of one.</summary>
public sealed class SilentClip : AudioClip
{
    private readonly AudioClip? sound;

    /// <param name="milliseconds">Of the silence.</param>
    /// <param name="sound">What is heard before it.</param>
    public SilentClip(long milliseconds, AudioClip? sound = null) =>
        (this.sound, Frames) = (sound, (sound?.Frames ?? 0) + (int)(milliseconds * Sound.Rate / 1000));

    internal override IClipReader Open() => new Reader(sound?.Open(), Frames);

    private sealed class Reader(IClipReader? sound, int frames) : IClipReader
    {
        public int Read(int from, Span<float> into)
        {
            if (sound?.Read(from, into) is > 0 and var heard) return heard;
            var count = Math.Clamp(frames - from, 0, into.Length / 2);
            into[..(count * 2)].Clear();
            return count;
        }

        public void Dispose() => sound?.Dispose();
    }
}
