namespace Tivane.SampleServer;

/// <summary>
/// Numbers the days, weeks and months after which things restart in the game, and returns when a week or month begins. All times are Unix seconds,
/// all days are those of UTC.
/// </summary>
internal static class Calendar
{
    public const long SecondsOfDay = 24 * 60 * 60;

    public static long DayOf(long time) => time / SecondsOfDay;

    /// <summary>Weeks begin on Monday. Day 0, 1 January 1970, was a Thursday, hence the 3.</summary>
    public static long WeekOf(long time) => (DayOf(time) + 3) / 7;

    public static long MonthOf(long time) => MonthOf(DateTime.UnixEpoch.AddSeconds(time));

    public static long MonthOf(DateTime date) => date.Year * 12 + date.Month;

    public static long BeginOfWeek(long week) => (week * 7 - 3) * SecondsOfDay;

    public static long BeginOfMonth(long month)
    {
        var (year, monthOfYear) = ((int)(month - 1) / 12, (int)(month - 1) % 12 + 1);
        return (long)(new DateTime(year, monthOfYear, 1) - DateTime.UnixEpoch).TotalSeconds;
    }

    /// <summary>Returns the first and the last second of a month, as clients get them.</summary>
    public static (string StartAt, string EndAt) DatesOfMonth(long month) => ($"{BeginOfMonth(month)}", $"{BeginOfMonth(month + 1) - 1}");
}
