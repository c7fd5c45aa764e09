using System.Numerics;

namespace Tivane.Engine;

/// <summary>The speed of something that a finger moves, from where it was at which time.</summary>
internal sealed class VelocityMeter
{
    /// <summary>Long enough to even out the jitter of a touch screen, short enough to forget how the movement began.</summary>
    private const double Window = 0.1;

    private readonly List<(double Time, Vector2 Place)> samples = [];

    /// <summary>In units a second, over the last tenth of a second. A finger that rests before it lets go has lost its speed.</summary>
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
