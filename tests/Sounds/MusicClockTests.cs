namespace Tivane.Tests.Sounds;

/// <summary>Compares the music clock in real time with the samples that are really output.</summary>
public sealed class MusicClockTests : GameTest
{
    public MusicClockTests() : base(TimeProvider.System) { }

    [Fact]
    public void The_music_clock_follows_the_sound_output_on_a_busy_machine_with_uneven_frames()
    {
        var report = ClockReport.Measure(Loop, 4);
        Assert.True(report is { Median: < 1, NineInTen: < 4, HasSteppedBack: false }, report.ToString());
    }
}
