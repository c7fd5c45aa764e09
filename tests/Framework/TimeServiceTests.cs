/*
 * Checks how the game reads the current time and converts between Unix time, text and local time.
 * TimeServiceTests moves a manual clock forward by exact amounts through Frames, so each expected
 * second can be calculated. TimeZoneTests passes its own clock to the base class to repeat the
 * conversions with an offset from UTC and a change to summer time.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

public sealed class TimeServiceTests : GameTest
{
    /// <summary>The Unix time at which the manual clock starts.</summary>
    private const long Beginning = 1775044800;

    /// <summary>
    /// Fractions of a second are cut off, not rounded. The device's clock advances by 5 and 2.5
    /// seconds, which gives 7.5 and is read as 7. Once the server's time is set, counting goes on
    /// from there, and 2.9 seconds later the result ends in 2, not 3.
    /// </summary>
    [Fact]
    public void The_time_service_uses_the_clock_of_the_device_until_the_server_sends_its_time()
    {
        var service = new SceneObject("Time", Scene).Add<TimeService>();
        Frames(1, 5);
        Assert.Equal(Beginning + 5, service.NowUnixTime);
        Frames(1, 2.5);
        Assert.Equal(Beginning + 7, service.NowUnixTime);
        service.BaseUnixTime = 1_700_000_000;
        Frames(1, 2.9);
        Assert.Equal(1_700_000_002, service.NowUnixTime);
        // A base of 0 is ignored, and the time set before stays in force.
        service.BaseUnixTime = 0;
        Assert.Equal(1_700_000_002, service.NowUnixTime);

        // Without a setting, the service's local time is 9 hours ahead of UTC. An offset of 0
        // makes both equal.
        Assert.Equal(9 * 3600, service.NowTime - service.NowUnixTime);
        service.TimeZoneSecond = 0;
        Assert.Equal(service.NowDateTime, service.NowUtcDateTime);
        Assert.Equal(new DateTime(2023, 11, 14, 22, 13, 22), service.NowDateTime);
        // The real times ignore the server's time. They show the 5 + 2.5 + 2.9 = 10.4 seconds that
        // have passed on the device, cut to 10.
        Assert.Equal(new { RealUnixTime = Beginning + 10, RealTime = Beginning + 10 }, new { service.RealUnixTime, service.RealTime });
    }

    /// <summary>
    /// The limit is exclusive: 2145884399 is the last accepted second, and 2145884400 is the time
    /// that GetUnixMaxTime returns as text. The expected value is parsed only if hasEnd is true, so
    /// "soon" and the empty text never reach long.Parse.
    /// </summary>
    [Theory]
    [InlineData("2145884399", true)]
    [InlineData("0", true)]
    [InlineData("2145884400", false)]
    [InlineData("-1", false)]
    [InlineData("soon", false)]
    [InlineData("", false)]
    public void Times_that_are_too_late_negative_or_unreadable_mean_a_period_without_end(string text, bool hasEnd) =>
        Assert.Equal(hasEnd ? TimeHelper.ToDateTime(long.Parse(text)) : null, TimeHelper.ToDateTime(text));

    /// <summary>
    /// The device has no offset from UTC here, so 22:13:20 is the time in both. Marking the same
    /// value as UTC must not change the result.
    /// </summary>
    [Fact]
    public void Times_are_converted_between_Unix_time_and_local_time()
    {
        var local = TimeHelper.ToDateTime(1_700_000_000);
        Assert.Equal(DateTimeKind.Local, local.Kind);
        Assert.Equal("2023/11/14/22:13:20", TimeHelper.GetRealTimeText(local));
        Assert.Equal("2023/11/14 22:13:20", TimeHelper.GetExactTimeString(local));
        Assert.Equal(1_700_000_000, TimeHelper.ToUnixTime(local));
        Assert.Equal(1_700_000_000, TimeHelper.ToUnixTime(DateTime.SpecifyKind(local, DateTimeKind.Utc)));
        Assert.Equal("2037-12-31 15:00:00", TimeHelper.GetUnixMaxTime());
    }
}

/// <summary>A device in the time zone of Paris, also in the night in which summer time begins.</summary>
public sealed class TimeZoneTests() : GameTest(new ParisClock())
{
    /// <summary>
    /// In November, Paris is one hour ahead of UTC, so 22:13:20 becomes 23:13:20. The skipped time
    /// 2:30 is converted with the winter offset, which gives 1:30 UTC.
    /// </summary>
    [Fact]
    public void Local_times_use_the_time_zone_of_the_device()
    {
        Assert.Equal(new DateTime(2023, 11, 14, 23, 13, 20), TimeHelper.ToDateTime(1_700_000_000));
        Assert.Equal(1_700_000_000, TimeHelper.ToUnixTime(new DateTime(2023, 11, 14, 23, 13, 20)));
        // In that night the clock jumps from 2:00 to 3:00, so the time 2:30 doesn't exist.
        Assert.Equal(1774747800, TimeHelper.ToUnixTime(new DateTime(2026, 3, 29, 2, 30, 0)));
    }

    /// <summary>
    /// Summer time adds an hour from the last Sunday in March at 2:00 to the last Sunday in October
    /// at 3:00. Week 5 stands for the last such Sunday of a month.
    /// </summary>
    private sealed class ParisClock : TimeProvider
    {
        /// <summary>Defined here, because the time zone's name differs between operating systems.</summary>
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("Paris", TimeSpan.FromHours(1), null, null, null,
        [
            TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
                TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, 2, 0, 0), month: 3, week: 5, DayOfWeek.Sunday),
                TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, 3, 0, 0), month: 10, week: 5, DayOfWeek.Sunday)),
        ]);
    }
}
