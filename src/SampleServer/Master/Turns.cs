namespace Tivane.SampleServer;

/// <summary>
/// What belongs to days, weeks, months or events, each under its number. The clock is that of the player's own machine, and may be wrong for
/// a while: nothing ends because another number is asked for, and all is found again when the clock is right.
/// </summary>
internal sealed class Turns<T> : OrderedDictionary<long, T>
{
    /// <summary>What was written last stays, wherever it lies in time: one look far ahead pushes nothing out.</summary>
    private const int Most = 12;

    /// <summary>What was kept for the last one of them; nothing when all are still to come.</summary>
    public T? LastUpTo(long turn) => this.Where(entry => entry.Key <= turn).DefaultIfEmpty().MaxBy(static entry => entry.Key).Value;

    public void Keep(long turn, T value)
    {
        Remove(turn);
        Add(turn, value);
        if (Count > Most) RemoveAt(0);
    }
}

internal static class CountedTurns
{
    public static void Increase(this Turns<int> turns, long turn, int times) => turns.Keep(turn, turns.GetValueOrDefault(turn) + times);
}
