namespace Tivane.SampleServer;

/// <summary>Counts in how many lives other players have used the player's favourite card.</summary>
internal sealed class Appearances : IBegins
{
    /// <summary>How many lives count for a day, and how many days count at once if the player was away for longer.</summary>
    private const int MostInADay = 10, MostDays = 3;

    /// <summary>When the lives were last counted.</summary>
    public Moments Counted = [];

    /// <summary>How many lives were counted for each day.</summary>
    public Turns<int> Days = [];

    /// <summary>How many lives real players on this server have played with the card since the last count, by day.</summary>
    public Turns<int> OnStage = [];

    public void Begin(Player player, Master master, long now) => Counted.Start(now);

    /// <param name="now">The end of the time that is counted. It begins with the last count.</param>
    /// <param name="countVisits">
    /// Returns how often the player's invented friends have visited the game between two times. Each visit counts as one live with the card.
    /// </param>
    public int CountNew(long now, Func<long, long, int> countVisits)
    {
        var (last, today, count) = (Counted.Last(now), Calendar.DayOf(now), 0);
        Counted.Start(now);
        // The clock is behind all earlier counts, so nothing can have happened since.
        if (last == 0) return 0;
        for (var day = Math.Max(Calendar.DayOf(last), today - MostDays + 1); day <= today; day++)
        {
            var begin = day * Calendar.SecondsOfDay;
            OnStage.Remove(day, out var songs);
            songs += countVisits(Math.Max(last, begin), Math.Min(now, begin + Calendar.SecondsOfDay));
            var more = Math.Min(songs, MostInADay - Days.GetValueOrDefault(day));
            Days.Increase(day, more);
            count += more;
        }
        return count;
    }
}
