using SDL;

namespace Tivane.Tests.Sounds;

/// <summary>Sound output through an audio device. The driver "dummy" needs no real one.</summary>
public sealed class DeviceTests : GameTest
{
    public DeviceTests() : base(TimeProvider.System, static options =>
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        return options with { HasSound = true };
    }) => AtEnd(static () =>
    {
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES);
    });

    /// <param name="graphics">
    /// Name of the graphics device. With llvmpipe the processor does the drawing: then the audio device takes larger portions, and the music clock
    /// must allow for that.
    /// </param>
    /// <param name="portion">Expected number of frames (one sample for each side) that the audio device takes at once.</param>
    [Theory]
    [InlineData("AMD Radeon Graphics (radeonsi)", 1024)]
    [InlineData("llvmpipe (LLVM 19.1.7, 256 bits)", 2048)]
    public void Sounds_reach_the_audio_device_and_the_music_clock_follows_it(string graphics, int portion)
    {
        Loop.Device.Graphics = graphics;
        var recording = Loop.Sound.Record();
        var song = Loop.Sound.Play(Tone.Make(480, 0.6), new() { Volume = 0.5f, IsTimed = true });
        var last = 0.0;
        for (var end = Loop.Time.RealMoment + 10; song.IsOn && Loop.Time.RealMoment < end; Thread.Sleep(3))
        {
            var position = song.Position;
            Assert.True(position >= last || !song.IsOn, $"The music clock went back from {last} to {position} ms.");
            last = position;
        }
        Assert.InRange(last, 500, 600);
        Loop.Sound.StopRecording();
        Assert.Equal(portion, recording.Portions[1].Frame - recording.Portions[0].Frame);
        var samples = recording.Samples;
        var begin = 0;
        while (samples[2 * begin] == 0) begin++;
        Assert.Equal(0.25, Tone.Level(samples, 480, (double)begin / Sound.Rate, 0.5), 0.01);
        Assert.True(Tone.Click(samples) < 0.02);
    }
}
