using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>
/// The days from one date to another, both included. Tables leave out the year, or the year and the month, if the period repeats:
/// 2026-04-01..2026-05-15 happens once, 12-01..12-24 every year, 01..15 every month.
/// </summary>
internal sealed record Period(string From, string Until)
{
    private const string Form = "yyyy-MM-dd";

    public static readonly Period Always = new("01", "31");

    /// <exception cref="FormatException">The text is not a valid period.</exception>
    public static Period Read(string text) =>
        text.Split("..") is [var from, var until]
            && IsDay(from) && IsDay(until)
            && from.Length == until.Length
            && string.CompareOrdinal(from, until) <= 0
            ? new(from, until)
            : throw new FormatException($"'{text}' is no period. Write its first and its last day: 2026-04-01..2026-05-15, every year 12-01..12-24, or every month 01..15.");

    public bool Contains(long time)
    {
        var day = DayOf(time)[^From.Length..];
        return string.CompareOrdinal(From, day) <= 0 && string.CompareOrdinal(day, Until) <= 0;
    }

    /// <summary>
    /// Returns the year or month by which one repetition of the period differs from the next. Empty for a period that happens only once.
    /// </summary>
    public string TurnOf(long time) => DayOf(time)[..^From.Length];

    /// <summary>
    /// Returns the first and the last second of the repetition to which the given time belongs, in Unix seconds. A period of all days has no end.
    /// </summary>
    public (string StartAt, string EndAt) DatesAt(long time)
    {
        if (this == Always) return ("0", $"{ConstList.MAX_UNIX_TIME}");
        return ($"{BeginOf(From)}", $"{BeginOf(Until) + Calendar.SecondsOfDay - 1}");

        long BeginOf(string day)
        {
            var parts = Array.ConvertAll((TurnOf(time) + day).Split('-'), static part => int.Parse(part, CultureInfo.InvariantCulture));
            var (year, month) = (parts[0], parts[1]);
            // A period may end on day 31 in months that have no such day.
            var dayOfMonth = Math.Min(parts[2], DateTime.DaysInMonth(year, month));
            return new DateTimeOffset(year, month, dayOfMonth, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        }
    }

    private static string DayOf(long time) => DateTime.UnixEpoch.AddSeconds(time).ToString(Form, CultureInfo.InvariantCulture);

    private static bool IsDay(string text) =>
        text.Length is 2 or 5 or 10
            && DateTime.TryParseExact("2000-01-"[..(Form.Length - text.Length)] + text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);
}
