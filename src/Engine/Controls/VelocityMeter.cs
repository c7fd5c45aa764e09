using System.Numerics;

namespace Tivane.Engine;

/// <summary>Measures the speed of something that a finger is moving, from its recent positions.</summary>
internal sealed class VelocityMeter
{
    /// <summary>
    /// Seconds over which the speed is averaged: long enough to even out the jitter of a touch screen, short enough to ignore how the movement began.
    /// </summary>
    private const double Window = 0.1;

    private readonly List<(double Time, Vector2 Place)> samples = [];

    /// <summary>Units a second, averaged over the last tenth of a second. Zero if the finger has been still for so long before its release.</summary>
    public Vector2 Velocity
    {
        get
        {
            if (samples.Count < 2) return Vector2.Zero;
            var seconds = (float)(samples[^1].Time - samples[0].Time);
            return seconds > 0 ? (samples[^1].Place - samples[0].Place) / seconds : Vector2.Zero;
        }
    }

    public void Restart(Vector2 place, double time)
    {
        samples.Clear();
        samples.Add((time, place));
    }

    public void Add(Vector2 place, double time)
    {
        samples.Add((time, place));
        var old = 0;
        while (samples[old].Time < time - Window) old++;
        samples.RemoveRange(0, old);
    }
}
