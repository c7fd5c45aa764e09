namespace Tivane.SampleServer;

/// <summary>On how many days a player has come.</summary>
internal sealed class Visits
{
    public int Days;

    /// <summary>When the last of them was counted.</summary>
    public long LastAt;

    /// <summary>All of them, because a clock may go back: no day counts twice, and those before a wrong one still count.</summary>
    public List<long> Counted = [];

    /// <summary>A day before the first one of all. One of their clocks was wrong: his next visit tells which.</summary>
    public long Doubtful;

    /// <summary>Whether this visit has been counted already or not: what is asked for beside the home screen comes before it or after it.</summary>
    public bool IsFirstDay(long now) => Days == 0 || Days == 1 && Calendar.DayOf(LastAt) == Calendar.DayOf(now);

    /// <summary>
    /// The first day on which he could come since a given one: for a newcomer, that of his first visit. Who has a single earlier visit counts as
    /// a newcomer, because the clock may have been wrong then. For the same reason no day between his first two visits is asked for.
    /// </summary>
    public long FirstDayFrom(long day, long now)
    {
        if (Days - Counted.Count(counted => counted >= day) > 1) return day;
        var second = Counted.Skip(1).Append(Calendar.DayOf(now)).Where(counted => counted >= day).Min();
        return Counted.Count > 0 && Counted[0] >= day && Counted[0] < second ? second - 1 : second;
    }

    /// <returns>How many days count now: one with the first visit of a day.</returns>
    public int CountVisit(long now)
    {
        var day = Calendar.DayOf(now);
        if (Days > 0 && Counted.Count == 0) Counted.Add(Calendar.DayOf(LastAt));
        // A clock that shows a day beyond all calendars is wrong.
        if (Counted.Contains(day) || now >= ConstList.MAX_UNIX_TIME) return 0;
        List<long> days = [day];
        if (Counted.Count > 0 && day < Counted.Min())
        {
            if (Doubtful == 0 || Doubtful == day)
            {
                Doubtful = day;
                return 0;
            }
            days.Add(Doubtful);
            Doubtful = 0;
        }
        Counted.AddRange(days);
        (Days, LastAt) = (Days + days.Count, now);
        return days.Count;
    }
}
