namespace Tivane.SampleServer;

/// <summary>
/// The time since which something has been running, such as a friend request: <see cref="Start"/> sets it, and <see cref="Last"/> returns it. It is a
/// list, because the device's clock may be set back: then a second start time is stored for that clock, and the original one is found again when the
/// clock is right.
/// </summary>
internal sealed class StartTimes : List<long>
{
    private const int Most = 8;

    /// <summary>Returns the latest start time that isn't in the future, or 0 if there is none.</summary>
    public long Last(long now) => this.Where(moment => moment <= now).DefaultIfEmpty().Max();

    /// <summary>Restarts the time: the latest start time is replaced by <paramref name="now"/>.</summary>
    public void Start(long now)
    {
        Remove(Last(now));
        Add(now);
        if (Count > Most) RemoveAt(0);
    }

    /// <summary>
    /// If the clock was set back to before all start times, adds the present time as one. Otherwise what is already running would have no start time.
    /// </summary>
    public void StartIfClockIsBehind(long now)
    {
        if (Count > 0 && Last(now) == 0) Start(now);
    }
}
