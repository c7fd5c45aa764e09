namespace Tivane.Tests.Sounds;

/// <summary>The music clock in real time, against the samples that were really output.</summary>
public sealed class MusicClockTests : GameTest
{
    public MusicClockTests() : base(TimeProvider.System) { }

    [Fact]
    public void The_clock_keeps_to_the_output_on_a_busy_machine_with_uneven_frames()
    {
        var report = ClockReport.Measure(Loop, 4);
        Assert.True(report is { Median: < 1, NineInTen: < 4, HasSteppedBack: false }, report.ToString());
    }
}
