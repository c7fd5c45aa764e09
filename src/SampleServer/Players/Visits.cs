namespace Tivane.SampleServer;

/// <summary>On how many days a player has come.</summary>
internal sealed class Visits
{
    private const long SecondsOfDay = 24 * 60 * 60;

    public int Days;

    /// <summary>When the last of them was counted.</summary>
    public long LastAt;

    /// <summary>All of them, because a clock may go back: no day counts twice, and those before a wrong one still count.</summary>
    public List<long> Counted = [];

    public static long DayOf(long time) => time / SecondsOfDay;

    /// <summary>A week begins on Monday; the first of all days was a Thursday.</summary>
    public static long WeekOf(long time) => (DayOf(time) + 3) / 7;

    /// <summary>The day on which a week begins.</summary>
    public static long MondayOf(long week) => week * 7 - 3;

    public static long MonthOf(long time)
    {
        var date = DateTime.UnixEpoch.AddSeconds(time);
        return date.Year * 12 + date.Month;
    }

    /// <summary>Its last second.</summary>
    public static long EndOfMonth(long time)
    {
        var date = DateTime.UnixEpoch.AddSeconds(time).Date;
        return (long)(date.AddDays(1 - date.Day).AddMonths(1) - DateTime.UnixEpoch).TotalSeconds - 1;
    }

    /// <summary>True for the first visit of a day.</summary>
    public bool Count(long now)
    {
        var day = DayOf(now);
        if (Counted.Contains(day) || Days > 0 && day == DayOf(LastAt)) return false;
        Counted.Add(day);
        (Days, LastAt) = (Days + 1, now);
        return true;
    }
}
