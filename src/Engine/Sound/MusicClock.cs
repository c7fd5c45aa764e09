namespace Tivane.Engine;

/// <summary>
/// Computes which frame of a sound is being heard now. The output only reports how many frames it has taken, in large portions, so the system timer
/// is used between these reports. A report that is read late gives a position that is too low; none can be too high. Therefore all reports are
/// extrapolated to the same time, and the highest one of the last second is used.
/// </summary>
internal sealed class MusicClock
{
    /// <summary>Seconds. The clock uses the highest report within the current and the previous window of this length.</summary>
    private const double Window = 0.5;

    /// <summary>If the output is slower than the timer, the clock is slowed down by at most this factor (2 %), which can't be heard or seen.</summary>
    private const double MaxSlowdown = 0.02;

    /// <summary>
    /// Seconds. If the output is further behind the clock than this and one portion, it must have stopped for a moment. The clock then continues from
    /// the output's position at once instead of slowing down.
    /// </summary>
    private const double Stall = 0.033;

    private double rate;
    private double held;
    private double time;
    private double shown;
    private bool isWaiting;

    // Positions in sound frames, extrapolated back to the time 0 of the system timer: the current position is this value plus time * rate.
    private double zero;
    private double highest;
    private double highestBefore;
    private double windowStart;

    /// <summary>Whether the output has taken any frame of the sound.</summary>
    public bool HasBegun { get; private set; }

    public void Restart(double ratio)
    {
        rate = Sound.Rate * ratio;
        shown = 0;
        HasBegun = false;
        Resume(0);
    }

    /// <summary>Holds the clock at a position (in sound frames) until the output has taken frames beyond it.</summary>
    public void Resume(double frame)
    {
        held = frame;
        isWaiting = true;
    }

    /// <param name="taken">Number of frames that the output has taken so far.</param>
    /// <param name="now">Seconds.</param>
    /// <param name="portion">Number of frames that the output takes at once. It is assumed that the last portion taken is not heard yet.</param>
    public void Read(long taken, double now, double portion)
    {
        var reading = taken - portion - now * rate;
        if (isWaiting)
        {
            if (taken <= held) return;
            isWaiting = false;
            HasBegun = true;
            Begin(Math.Max(reading, held - now * rate), now);
        }
        else if (zero - reading > portion + Stall * rate) Begin(reading, now);
        else Follow(reading, now);
        time = now;
    }

    /// <summary>Returns the position in the sound that is heard at a time, in sound frames. The result never decreases.</summary>
    /// <param name="now">Seconds.</param>
    /// <param name="most">
    /// Number of frames written to the output. The result is never greater. This stops the clock during a pause, when no more frames are written.
    /// </param>
    public double At(double now, double most) => shown = Math.Max(shown, Math.Min(most, isWaiting ? held : zero + now * rate));

    private void Begin(double reading, double now)
    {
        zero = highest = highestBefore = reading;
        windowStart = now;
    }

    private void Follow(double reading, double now)
    {
        if (now - windowStart > Window) (highestBefore, highest, windowStart) = (highest, reading, now);
        highest = Math.Max(highest, reading);
        var wanted = Math.Max(highest, highestBefore);
        zero = Math.Max(wanted, zero - (now - time) * rate * MaxSlowdown);
    }
}
