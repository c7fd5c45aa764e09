namespace QIR.CORVANTE;

/// <summary>
/// Between Unix seconds and date-times. The clock's own time zone counts as the device's, so that a run on the manual clock repeats.
/// </summary>
public static class TimeHelper
{
    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    public static long GetUnixTime(DateTime targetTime) => (long)(ToUniversal(targetTime) - UnixEpoch).TotalSeconds;

    /// <summary>The device's local time.</summary>
    public static DateTime GetDateTime(long time)
    {
        var universal = UnixEpoch.AddSeconds(time);
        return DateTime.SpecifyKind(universal + Zone.GetUtcOffset(universal), DateTimeKind.Local);
    }

    private static TimeZoneInfo Zone => Game.Time.Source.LocalTimeZone;

    private static DateTime ToUniversal(DateTime time) =>
        time.Kind == DateTimeKind.Utc ? time : time - Zone.GetUtcOffset(DateTime.SpecifyKind(time, DateTimeKind.Unspecified));
}
