using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A month in a table, written like 2027-02.</summary>
/// <param name="Number">The month's number, as <see cref="Calendar.MonthOf"/> counts them.</param>
internal sealed record CalendarMonth(long Number)
{
    /// <exception cref="FormatException">The text is not a valid month.</exception>
    public static CalendarMonth Read(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM", CultureInfo.InvariantCulture, DateTimeStyles.None, out var month)
            ? new(Calendar.MonthOf(month))
            : throw new FormatException($"'{text}' is no month. Write year and month, such as 2027-02.");
}
