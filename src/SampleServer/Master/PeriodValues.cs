namespace Tivane.SampleServer;

/// <summary>
/// Values for days, weeks, months or events, stored by the number of that day, week, month or event. Nothing is reset when the next one begins,
/// because the device's clock may be wrong: when the clock is right again, so are the values.
/// </summary>
internal sealed class PeriodValues<T> : OrderedDictionary<long, T>
{
    /// <summary>
    /// Maximum number of values. The one that was changed least recently is removed first, so that a single change with a wrong clock removes nothing
    /// current.
    /// </summary>
    private const int Most = 12;

    /// <summary>Returns the value with the highest number up to the given one. If all numbers are higher, returns the default value of T.</summary>
    public T? LastUpTo(long period) => this.Where(entry => entry.Key <= period).DefaultIfEmpty().MaxBy(static entry => entry.Key).Value;

    /// <summary>Sets the value of a period. The values of other periods stay, except the one that is removed when there are too many.</summary>
    public void Set(long period, T value)
    {
        Remove(period);
        Add(period, value);
        if (Count > Most) RemoveAt(0);
    }
}

internal static class PeriodCounts
{
    public static void Increase(this PeriodValues<int> values, long period, int times) => values.Set(period, values.GetValueOrDefault(period) + times);
}
