using System.Globalization;

namespace Tivane;

/// <summary>Server times, which are Unix seconds and often come as text.</summary>
public static class TimeHelper
{
    /// <summary>2038-01-01 00:00:00 at UTC+9: the server's mark of a period without end.</summary>
    private const long UnixMaxTime = 2145884400;

    public static long ToUnixTime(DateTime dt) => QIR.CORVANTE.TimeHelper.GetUnixTime(dt);

    public static DateTime ToDateTime(long unixTime) => QIR.CORVANTE.TimeHelper.GetDateTime(unixTime);

    /// <summary>Empty for a period without end, and for a text that is no time.</summary>
    public static DateTime? ToDateTime(string unixTime) =>
        long.TryParse(unixTime, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var time) && time is >= 0 and < UnixMaxTime ? ToDateTime(time) : null;

    public static string GetUnixMaxTime() => ToDateTime(UnixMaxTime).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static string GetRealTimeText(DateTime time) => time.ToString("yyyy/MM/dd/HH:mm:ss", CultureInfo.InvariantCulture);
}
