namespace QIR.CORVANTE;

/// <summary>
/// Converts between Unix seconds and <see cref="DateTime"/>. Uses the time zone of the game's clock, which tests replace, so that their results don't
/// depend on the computer.
/// </summary>
public static class TimeHelper
{
    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    public static long GetUnixTime(DateTime targetTime) => (long)(ToUniversal(targetTime) - UnixEpoch).TotalSeconds;

    /// <summary>Converts Unix seconds to the device's local time.</summary>
    public static DateTime GetDateTime(long time)
    {
        var universal = UnixEpoch.AddSeconds(time);
        return DateTime.SpecifyKind(universal + Zone.GetUtcOffset(universal), DateTimeKind.Local);
    }

    private static TimeZoneInfo Zone => Game.Time.Source.LocalTimeZone;

    private static DateTime ToUniversal(DateTime time) =>
        time.Kind == DateTimeKind.Utc ? time : time - Zone.GetUtcOffset(DateTime.SpecifyKind(time, DateTimeKind.Unspecified));
}
