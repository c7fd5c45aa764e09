namespace Tivane.SampleServer;

/// <summary>Counts the days on which a player has visited the game.</summary>
internal sealed class Visits
{
    public int Days;

    /// <summary>The time of the last visit that was counted.</summary>
    public long LastAt;

    /// <summary>The numbers of all days that were counted. The device's clock may go back, and then no day must be counted twice.</summary>
    public List<long> Counted = [];

    /// <summary>
    /// Number of a visited day that lies before all counted ones, so the device's clock was wrong at one of the visits. The day is counted as soon as
    /// the player comes on another day before the counted ones. 0 for none.
    /// </summary>
    public long Doubtful;

    /// <summary>
    /// Whether the player is on their first day. Valid both before and after today's visit has been counted, because calls beside that of the home
    /// screen can arrive before it or after it.
    /// </summary>
    public bool IsFirstDay(long now) => Days == 0 || Days == 1 && Calendar.DayOf(LastAt) == Calendar.DayOf(now);

    /// <summary>
    /// Returns from which day on missions can expect a visit every day, at the earliest the given one. For a new player that is the day of their
    /// first visit. But the clock may have been wrong then: days between the first two visits aren't expected, and a player with a single visit
    /// before the given day still counts as new.
    /// </summary>
    public long FirstDayFrom(long day, long now)
    {
        if (Days - Counted.Count(counted => counted >= day) > 1) return day;
        var second = Counted.Skip(1).Append(Calendar.DayOf(now)).Where(counted => counted >= day).Min();
        return Counted.Count > 0 && Counted[0] >= day && Counted[0] < second ? second - 1 : second;
    }

    /// <returns>
    /// How many days were added: normally 1, but 0 if today was already counted or may be wrong, and 2 if <see cref="Doubtful"/> is counted as well.
    /// </returns>
    public int CountVisit(long now)
    {
        var day = Calendar.DayOf(now);
        if (Days > 0 && Counted.Count == 0) Counted.Add(Calendar.DayOf(LastAt));
        // A time after the latest one that the game knows comes from a wrong clock.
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
