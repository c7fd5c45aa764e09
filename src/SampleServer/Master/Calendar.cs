namespace Tivane.SampleServer;

/// <summary>Numbers the days, weeks and months by which things begin anew, and knows their first seconds. All times are in Unix seconds.</summary>
internal static class Calendar
{
    public const long SecondsOfDay = 24 * 60 * 60;

    public static long DayOf(long time) => time / SecondsOfDay;

    /// <summary>A week begins on Monday; the first of all days was a Thursday.</summary>
    public static long WeekOf(long time) => (DayOf(time) + 3) / 7;

    public static long MonthOf(long time)
    {
        var date = DateTime.UnixEpoch.AddSeconds(time);
        return date.Year * 12 + date.Month;
    }

    public static long BeginOfWeek(long week) => (week * 7 - 3) * SecondsOfDay;

    public static long BeginOfMonth(long month)
    {
        var (year, monthOfYear) = ((int)(month - 1) / 12, (int)(month - 1) % 12 + 1);
        return (long)(new DateTime(year, monthOfYear, 1) - DateTime.UnixEpoch).TotalSeconds;
    }
}
