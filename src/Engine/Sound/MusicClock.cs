namespace Tivane.Engine;

/// <summary>
/// Tells which sample of a sound is heard now. The output takes samples in portions, and tells only how many it has taken; in between the
/// system's timer runs on. A reading can come late but never early, so the highest of the last second is the true one.
/// </summary>
internal sealed class MusicClock
{
    /// <summary>Half of the time, in seconds, for which a reading counts.</summary>
    private const double Window = 0.5;

    /// <summary>How fast the clock gives way to an output that is slower than the timer: too slowly to be heard.</summary>
    private const double Yielding = 0.02;

    /// <summary>An output that has fallen so far behind has stood still, and nobody wants to wait for the clock to give way.</summary>
    private const double Stall = 0.033;

    private double rate;
    private double held;
    private double time;
    private double shown;
    private bool isWaiting;

    // All of these are frames at the timer's zero: what the timer has counted since comes on top.
    private double zero;
    private double highest;
    private double highestBefore;
    private double windowStart;

    /// <summary>Something of the sound has been output.</summary>
    public bool HasBegun { get; private set; }

    public void Restart(double ratio)
    {
        rate = Sound.Rate * ratio;
        shown = 0;
        HasBegun = false;
        Resume(0);
    }

    /// <summary>Holds at a frame until the output goes on from there.</summary>
    public void Resume(double frame)
    {
        held = frame;
        isWaiting = true;
    }

    /// <param name="taken">The frames that the output has taken so far.</param>
    /// <param name="now">In seconds.</param>
    /// <param name="portion">How many it takes at once; the last of them are not heard yet.</param>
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

    /// <summary>In frames. It never steps back.</summary>
    /// <param name="now">In seconds.</param>
    /// <param name="most">Nothing beyond this has been written: a held sound stands there, whatever the timer says.</param>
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
        zero = Math.Max(wanted, zero - (now - time) * rate * Yielding);
    }
}
