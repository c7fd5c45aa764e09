namespace Tivane.SampleServer;

/// <summary>How often friends have taken the player's favourite card on stage.</summary>
internal sealed class Appearances : IBegins, IAges
{
    /// <summary>More than these bring nothing.</summary>
    private const int MostInADay = 10;

    /// <summary>How far beyond his last visit they are counted at once.</summary>
    private const int DaysAhead = 2;

    /// <summary>Nobody looks longer for a helper who isn't there any more. Otherwise a clock that was years behind would bring millions of points.</summary>
    private const int MostDays = 31;

    /// <summary>
    /// Up to when they are counted, by the moment from which on they are. What has been between two of these is counted only once, whichever clock did it.
    /// </summary>
    public Turns<long> Counted = [];

    /// <summary>When players of this server have sung with her and it hasn't been counted yet.</summary>
    public List<long> OnStage = [];

    /// <summary>How many there were on each day.</summary>
    public Turns<int> Days = [];

    public void Add(long now)
    {
        if (OnStage.Count < MostDays * MostInADay && OnStage.Count(at => Calendar.DayOf(at) == Calendar.DayOf(now)) < MostInADay) OnStage.Add(now);
    }

    public void Begin(Player player, Master master, long now) => Counted.Keep(now, now);

    public void Revise(Player player, Master master, long now)
    {
        if (Counted.Keys.All(since => since > now)) Counted.Keep(now, now);
    }

    /// <param name="now">This moment.</param>
    /// <param name="lastDay">
    /// The last day before this one on which he has come. What has been since then counts up to the next day; all else does when he comes
    /// on another day, for a clock that is far ahead will be right by then.
    /// </param>
    /// <param name="countVisits">How often friends have come between two times: each time they play a song with her.</param>
    /// <returns>What has come since the last count.</returns>
    public int Count(long now, long lastDay, Func<long, long, int> countVisits)
    {
        var (since, end, count) = (Counted.Keys.Where(since => since <= now).Max(), Math.Min(now, (lastDay + DaysAhead) * Calendar.SecondsOfDay), 0);
        var at = Counted[since];
        if (at >= end) return 0;
        if (end - at > MostDays * Calendar.SecondsOfDay) since = at = end - MostDays * Calendar.SecondsOfDay;
        while (at < end)
        {
            var day = Calendar.DayOf(at);
            var until = Math.Min(end, (day + 1) * Calendar.SecondsOfDay);
            var more = Math.Min(MostInADay - Days.GetValueOrDefault(day), countVisits(at, until) + OnStage.RemoveAll(sung => sung < until || sung > now));
            Days.Count(day, more);
            (at, count) = (until, count + more);
        }
        Counted.Keep(since, at);
        return count;
    }
}
