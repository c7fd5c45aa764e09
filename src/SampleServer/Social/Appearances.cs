namespace Tivane.SampleServer;

/// <summary>How often friends have taken the player's favourite card on stage.</summary>
internal sealed class Appearances : IBegins, IAges
{
    /// <summary>More than these bring nothing.</summary>
    private const int MostInADay = 10;

    /// <summary>Up to when they are counted, and how many there were on that day.</summary>
    public long CountedAt;
    public int Today;

    /// <summary>When players of this server have sung with her and it hasn't been counted yet.</summary>
    public List<long> OnStage = [];

    public void Begin(Player player, Master master, long now) => CountedAt = now;

    public void Revise(Player player, Master master, long now) => CountedAt = Math.Min(CountedAt, now);

    public void Add(long now)
    {
        if (OnStage.Count(at => Calendar.DayOf(at) == Calendar.DayOf(now)) < MostInADay) OnStage.Add(now);
    }

    /// <param name="countVisits">How often friends have come between two times: each time they play a song with her.</param>
    /// <returns>What has come since the last count.</returns>
    public int Count(long now, Func<long, long, int> countVisits)
    {
        var count = 0;
        while (CountedAt < now)
        {
            if (CountedAt % Calendar.SecondsOfDay == 0) Today = 0;
            var until = Math.Min(now, (Calendar.DayOf(CountedAt) + 1) * Calendar.SecondsOfDay);
            var more = Math.Min(MostInADay - Today, countVisits(CountedAt, until) + OnStage.RemoveAll(at => at < until));
            (CountedAt, Today, count) = (until, Today + more, count + more);
        }
        return count;
    }
}
