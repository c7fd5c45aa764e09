namespace Tivane.Engine;

/// <summary>
/// Silence of a given length, optionally after a sound. Its <see cref="Playback.Position"/> serves as a clock, for example where a song's file is
/// missing.
/// </summary>
public sealed class SilentClip : AudioClip
{
    private readonly AudioClip? sound;

    /// <param name="milliseconds">Length of the silence.</param>
    /// <param name="sound">Sound that is played before the silence. Null: silence only.</param>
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
