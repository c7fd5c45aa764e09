namespace Tivane.SampleServer;

/// <summary>On how many days a player has come.</summary>
internal sealed class Visits
{
    private const long SecondsOfDay = 24 * 60 * 60;

    public int Days;

    /// <summary>When the last of them was counted.</summary>
    public long LastAt;

    public static long DayOf(long time) => time / SecondsOfDay;

    /// <summary>A week begins on Monday; the first of all days was a Thursday.</summary>
    public static long WeekOf(long time) => (DayOf(time) + 3) / 7;

    /// <summary>True for the first visit of a day. A clock that was put back gives no day twice.</summary>
    public bool Count(long now)
    {
        if (Days > 0 && DayOf(now) <= DayOf(LastAt)) return false;
        (Days, LastAt) = (Days + 1, now);
        return true;
    }
}
