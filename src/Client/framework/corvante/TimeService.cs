using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// The game server's clock: the newest time that the server has sent, plus the time that has passed since. Until the first reply it is based on the
/// device's clock; after that, changing the device's clock has no effect.
/// </summary>
public sealed class TimeService : SingletonComponent<TimeService>
{
    private long baseUnixTime;

    /// <summary>When <see cref="baseUnixTime"/> was set, on the clock of <see cref="Time.RealNow"/>.</summary>
    private double baseTimeSetupSecond;

    /// <summary>The newest time that the server has sent, in Unix seconds. Setting 0, for a reply without a time, changes nothing.</summary>
    public long BaseUnixTime
    {
        get => baseUnixTime;
        set
        {
            if (value == 0) return;
            baseUnixTime = value;
            baseTimeSetupSecond = Game.Time.RealNow;
        }
    }

    /// <summary>The offset from UTC, in seconds, that <see cref="NowTime"/> adds to the server's time. The game's start-up sets it to 0.</summary>
    public long TimeZoneSecond { get; set; } = 9 * 60 * 60;

    public long NowUnixTime => baseUnixTime + (long)Math.Floor(Game.Time.RealNow - baseTimeSetupSecond);

    public long NowTime => NowUnixTime + TimeZoneSecond;

    /// <summary>The server's current time, converted to the device's local time.</summary>
    public DateTime NowDateTime => TimeHelper.GetDateTime(NowUnixTime);

    /// <summary>Despite its name not the time in UTC, but <see cref="NowDateTime"/> plus <see cref="TimeZoneSecond"/>.</summary>
    public DateTime NowUtcDateTime => TimeHelper.GetDateTime(NowTime);

    /// <summary>The current time of the device's clock, in Unix seconds.</summary>
    public long RealUnixTime => Game.Time.Source.GetUtcNow().ToUnixTimeSeconds();

    public long RealTime => RealUnixTime;

    protected override IEnumerator OnInitialize()
    {
        BaseUnixTime = RealUnixTime;
        yield break;
    }
}
