using System.Globalization;

namespace Tivane;

/// <summary>Converts and formats the server's times, which are Unix seconds and often sent as text.</summary>
public static class TimeHelper
{
    /// <summary>Text ids of the weekdays' short names, from Sunday.</summary>
    private static readonly string[] weekIds = ["Event021", "Event022", "Event023", "Event024", "Event025", "Event026", "Event027"];

    // Both methods convert between Unix seconds and the device's local time.
    public static long ToUnixTime(DateTime dt) => QIR.CORVANTE.TimeHelper.GetUnixTime(dt);

    public static DateTime ToDateTime(long unixTime) => QIR.CORVANTE.TimeHelper.GetDateTime(unixTime);

    /// <summary>
    /// Returns null for a text that isn't a time, and for <see cref="ConstList.MAX_UNIX_TIME"/> or later, which means that a period has no end.
    /// </summary>
    public static DateTime? ToDateTime(string unixTime) =>
        long.TryParse(unixTime, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var time) && time is >= 0 and < ConstList.MAX_UNIX_TIME
            ? ToDateTime(time)
            : null;

    public static string GetUnixMaxTime() => ToDateTime((long)ConstList.MAX_UNIX_TIME).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static string GetRealTimeText(DateTime time) => time.ToString("yyyy/MM/dd/HH:mm:ss", CultureInfo.InvariantCulture);

    /// <param name="time">The time left, counted from <see cref="DateTime.MinValue"/>.</param>
    public static string GetStaminaRecoveryTime(DateTime time) =>
        LanguageService.Instance.Text("GlobalMenu006", time.ToString("m:ss", CultureInfo.InvariantCulture));

    public static string GetDateTimeString(DateTime time) =>
        LanguageService.Instance.Text("Time001", time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);

    /// <summary>Returns a time with its seconds, such as "2026/12/31 23:59:59".</summary>
    public static string GetExactTimeString(DateTime time) => time.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Returns a date in numbers, such as "2026/12/31".</summary>
    public static string GetDateString(DateTime date) => LanguageService.Instance.Text("Time003", date.Year, date.Month, date.Day);

    /// <summary>
    /// Returns a date with the names of its weekday and month, such as "Thursday, December 31, 2026". The text "Shop029" is the name of the culture
    /// that defines their order. That order is a text too, because the program runs without the system's data about cultures.
    /// </summary>
    public static string GetLongDateString(DateTime date)
    {
        var texts = LanguageService.Instance;
        return texts.Text($"LongDate.{texts.Text("Shop029")}", date.Year, texts.Text($"MonthName{date.Month}"), date.Day,
            texts.Text($"WeekdayName{date.DayOfWeek:D}"));
    }

    public static string GetShortWeekday(DateTime date) => LanguageService.Instance.Text(weekIds[(int)date.DayOfWeek]);

    public static string GetTimeString(DateTime time) => LanguageService.Instance.Text("Time002", time.Hour, time.Minute, time.Second);

    /// <summary>
    /// Returns how long ago another player logged in, such as "Within 3 h": below 23 hours in hours, then in days, both rounded up, and "Long ago"
    /// from 29 days on. Counts up to the server's newest reply, not up to now. Returns an empty text for an invalid time.
    /// </summary>
    /// <param name="lastLoginAt">The time of the login: Unix seconds, or a date as text.</param>
    public static string GetLastLoginDate(string lastLoginAt)
    {
        const long Hour = 60 * 60, Day = 24 * Hour;
        if (!long.TryParse(lastLoginAt, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var time))
        {
            if (!DateTime.TryParse(lastLoginAt, CultureInfo.InvariantCulture, out var date)) return "";
            time = (long)(date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;
        }
        return (QIR.CORVANTE.TimeService.Instance.BaseUnixTime - time) switch
        {
            < 23 * Hour and var passed => LanguageService.Instance.Text("Friend059", passed / Hour + 1),
            < 29 * Day and var passed => LanguageService.Instance.Text("Friend060", passed / Day + 1),
            _ => LanguageService.Instance.Text("Friend061"),
        };
    }
}
