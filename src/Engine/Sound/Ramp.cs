namespace Tivane.Engine;

/// <summary>A value that moves evenly from one to another while a sound is being played.</summary>
internal readonly struct Ramp(float start, float end, long from, long length)
{
    public float At(long frame) => frame >= from + length ? end : frame <= from ? start : start + (end - start) * (frame - from) / length;

    public bool IsMovingAt(long frame) => frame < from + length;
}
