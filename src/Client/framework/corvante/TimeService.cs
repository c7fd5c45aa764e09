using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// The game server's time, carried on by the time that the game has run since the server last told it. Until the first reply the device's
/// clock counts; from then on nobody gains anything by changing it.
/// </summary>
public sealed class TimeService : SingletonComponent<TimeService>
{
    private long baseUnixTime;
    private double baseTimeSetupSecond;

    /// <summary>The last time that the server told, in Unix seconds. A reply that carries none leaves the clock as it is.</summary>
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

    /// <summary>What <see cref="NowTime"/> adds, in seconds.</summary>
    public long TimeZoneSecond { get; set; } = 9 * 60 * 60;

    public long NowUnixTime => baseUnixTime + (long)Math.Floor(Game.Time.RealNow - baseTimeSetupSecond);

    public long NowTime => NowUnixTime + TimeZoneSecond;

    /// <summary>Now by the server's clock, as the device's local time.</summary>
    public DateTime NowDateTime => TimeHelper.GetDateTime(NowUnixTime);

    public DateTime NowUtcDateTime => TimeHelper.GetDateTime(NowTime);

    /// <summary>The device's own clock in Unix seconds.</summary>
    public long RealUnixTime => Game.Time.Source.GetUtcNow().ToUnixTimeSeconds();

    public long RealTime => RealUnixTime;

    protected override IEnumerator OnInitialize()
    {
        BaseUnixTime = RealUnixTime;
        yield break;
    }
}
