namespace Tivane.SampleServer;

/// <summary>On how many days a player has come.</summary>
internal sealed class Visits
{
    public int Days;

    /// <summary>When the last of them was counted.</summary>
    public long LastAt;

    /// <summary>All of them, because a clock may go back: no day counts twice, and those before a wrong one still count.</summary>
    public List<long> Counted = [];

    /// <summary>True for the first visit of a day.</summary>
    public bool Count(long now)
    {
        var day = Calendar.DayOf(now);
        if (Counted.Contains(day) || Days > 0 && day == Calendar.DayOf(LastAt)) return false;
        Counted.Add(day);
        (Days, LastAt) = (Days + 1, now);
        return true;
    }
}
