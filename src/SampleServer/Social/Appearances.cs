namespace Tivane.SampleServer;

/// <summary>How often friends have taken the player's favourite card on stage.</summary>
internal sealed class Appearances : IBegins
{
    /// <summary>More than these bring nothing. Of a long absence only the last days count.</summary>
    private const int MostInADay = 10, MostDays = 3;

    /// <summary>When they were last counted.</summary>
    public Moments Counted = [];

    /// <summary>How many were counted for each day.</summary>
    public Turns<int> Days = [];

    /// <summary>How often players of this server have sung with her since the last count, by the day.</summary>
    public Turns<int> OnStage = [];

    public void Begin(Player player, Master master, long now) => Counted.Start(now);

    /// <param name="now">The end of the time that is counted; it begins with the last count.</param>
    /// <param name="countVisits">How often friends have come between two times: each time they play a song with her.</param>
    public int CountNew(long now, Func<long, long, int> countVisits)
    {
        var (last, today, count) = (Counted.Last(now), Calendar.DayOf(now), 0);
        Counted.Start(now);
        // The clock is behind all earlier counts: nothing can have happened since.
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
