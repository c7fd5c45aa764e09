namespace Tivane.Engine;

/// <summary>
/// Tells which sample of a sound is heard now. The output takes samples in portions, and tells only how many it has taken; in between the
/// system's timer runs on. A reading can come late but never early, so the highest of them are the true ones.
/// </summary>
internal sealed class MusicClock
{
    /// <summary>How fast the clock gives way to an output that is slower than the timer: far more than any device needs, far less than is heard.</summary>
    private const double Yielding = 0.01;

    /// <summary>An output that has fallen so far behind has stood still, and nobody wants to wait for the clock to give way.</summary>
    private const double Stall = 0.033;

    private double rate;
    private double position;
    private double time;
    private double shown;
    private bool isWaiting;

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
        position = frame;
        isWaiting = true;
    }

    /// <param name="taken">The frames that the output has taken so far.</param>
    /// <param name="now">In seconds.</param>
    /// <param name="portion">How many it takes at once; the last of them are not heard yet.</param>
    public void Read(long taken, double now, double portion)
    {
        var reading = taken - portion;
        if (isWaiting)
        {
            if (taken <= position) return;
            isWaiting = false;
            HasBegun = true;
            position = Math.Max(position, reading);
        }
        else
        {
            var passed = (now - time) * rate;
            var ahead = position + passed - reading;
            position = ahead <= 0 || ahead > portion + Stall * rate ? reading : position + passed - Math.Min(ahead, passed * Yielding);
        }
        time = now;
    }

    /// <summary>In frames. It never steps back.</summary>
    /// <param name="now">In seconds.</param>
    /// <param name="most">Nothing beyond this has been written: a held sound stands there, whatever the timer says.</param>
    public double At(double now, double most) => shown = Math.Max(shown, Math.Min(most, isWaiting ? position : position + (now - time) * rate));
}
