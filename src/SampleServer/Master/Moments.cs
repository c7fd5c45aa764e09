namespace Tivane.SampleServer;

/// <summary>
/// Since when something runs. A clock that is behind gets a moment of its own, beside the right one: that is found again with the right time.
/// </summary>
internal sealed class Moments : List<long>
{
    private const int Most = 8;

    /// <summary>The last one up to now; 0 for none.</summary>
    public long Last(long now) => this.Where(moment => moment <= now).DefaultIfEmpty().Max();

    /// <summary>From now on it runs anew.</summary>
    public void Start(long now)
    {
        Remove(Last(now));
        Add(now);
        if (Count > Most) RemoveAt(0);
    }

    /// <summary>A clock that was put back may be behind all moments. Then what runs already counts from now.</summary>
    public void StartIfClockIsBehind(long now)
    {
        if (Count > 0 && Last(now) == 0) Start(now);
    }
}
