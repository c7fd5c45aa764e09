using SDL;

namespace Tivane.Tests.Sounds;

/// <summary>The way to the loudspeakers, as far as a driver without any can show it.</summary>
public sealed class DeviceTests : GameTest
{
    public DeviceTests() : base(TimeProvider.System, static options =>
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        return options with { HasSound = true };
    }) => AtEnd(static () => SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER));

    [Fact]
    public void Sounds_reach_the_device_and_their_clock_follows_it()
    {
        var recording = Loop.Sound.Record();
        var song = Loop.Sound.Play(Tone.Make(480, 0.6), new() { Volume = 0.5f, IsTimed = true });
        var last = 0.0;
        for (var end = Loop.Time.RealMoment + 10; song.IsOn && Loop.Time.RealMoment < end; Thread.Sleep(3))
        {
            var position = song.Position;
            Assert.True(position >= last || !song.IsOn, $"{position} after {last}");
            last = position;
        }
        Assert.InRange(last, 500, 600);
        Loop.Sound.StopRecording();
        var samples = recording.Samples;
        var begin = 0;
        while (samples[2 * begin] == 0) begin++;
        Assert.Equal(0.25, Tone.Level(samples, 480, (double)begin / Sound.Rate, 0.5), 0.01);
        Assert.True(Tone.Click(samples) < 0.02);
    }
}
