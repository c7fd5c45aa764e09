namespace Tivane.Engine;

/// <summary>A value, such as a volume, that changes linearly from one frame of a sound to a later one.</summary>
internal readonly struct Ramp(float start, float end, long from, long length)
{
    public float At(long frame) => frame >= from + length ? end : frame <= from ? start : start + (end - start) * (frame - from) / length;

    public bool IsMovingAt(long frame) => frame < from + length;
}
