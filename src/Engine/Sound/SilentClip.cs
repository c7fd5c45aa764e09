namespace Tivane.Engine;

/// <summary>Nothing to be heard, in place of a sound by which something else keeps time.</summary>
public sealed class SilentClip : AudioClip, IClipReader
{
    public SilentClip(long milliseconds) => Frames = (int)(milliseconds * Sound.Rate / 1000);

    internal override IClipReader Open() => this;

    int IClipReader.Read(int from, Span<float> into)
    {
        var count = Math.Clamp(Frames - from, 0, into.Length / 2);
        into[..(count * 2)].Clear();
        return count;
    }

    void IDisposable.Dispose() { }
}
