/*
 * Drives the sound output frame by frame and compares positions, states and recorded samples with
 * values worked out from the clock. One frame is 1/60 s, so 6 frames are 0.1 s, and the tests use
 * such steps to know where in the recording each change lies. Measured windows begin a few
 * milliseconds after a change, since a sound fades briefly rather than breaking off.
 */
namespace Tivane.Tests.Sounds;

/// <summary>Checks the sound output with a manual clock, where every sample has a fixed position.</summary>
public sealed class SoundTests : GameTest
{
    [Fact]
    public void A_sound_is_output_from_its_start_to_its_end_at_its_volume()
    {
        var recording = Loop.Sound.Record();
        Frames(6);
        var playback = Loop.Sound.Play(Tone.Make(480, 0.5), new() { Volume = 0.5f });
        Assert.Equal(PlaybackStatus.Preparing, playback.Status);
        Assert.Equal(0, playback.Position);
        // Playback begins with the next frame, so the position is then one frame, or 16.7 ms.
        Frames();
        Assert.Equal(PlaybackStatus.Playing, playback.Status);
        Assert.Equal(1000 / 60.0, playback.Position, 0.05);
        Frames(40);
        Assert.Equal(PlaybackStatus.Removed, playback.Status);
        Assert.Equal(0, playback.Position);
        Assert.Equal(0, Tone.Peak(recording.Samples, 0, 0.1));
        // The tone's amplitude of 0.5 times the volume of 0.5. It starts after 6 silent frames, at
        // 0.1 s, and ends at 0.6 s.
        Assert.Equal(0.25, Tone.Level(recording.Samples, 480, 0.1, 0.5), 0.001);
        Assert.Equal(0, Tone.Peak(recording.Samples, 0.601, 0.1));
        Assert.Equal(47 / 60.0, recording.Seconds, 0.001);
    }

    [Fact]
    public void Changes_of_a_playing_sound_are_heard_at_once_and_without_a_click()
    {
        var recording = Loop.Sound.Record();
        var playback = Loop.Sound.Play(Tone.Make(480, 5), new() { StartFrame = Sound.Rate });
        Frames(6);
        playback.SetVolume(0.25f);
        Frames(6);
        // The position counts from the start of the clip, 1000 ms in, and the time only from the
        // start of playback.
        Assert.Equal(1200, playback.Position, 0.1);
        Assert.Equal(200, playback.Time);
        playback.Pause();
        Frames(6);
        Assert.True(playback is { IsPaused: true, IsOn: true });
        // The sound runs on for 5 ms while it fades out, and resumes from there: 1205 + 100 =
        // 1305.
        Assert.Equal(1205, playback.Position, 0.1);
        playback.Resume();
        Frames(6);
        Assert.Equal(1305, playback.Position, 0.1);
        playback.Stop();
        // The status changes at once, although the output still fades out for some milliseconds.
        Assert.Equal(PlaybackStatus.Removed, playback.Status);
        Frames(6);
        var samples = recording.Samples;
        Assert.Equal(0.5, Tone.Level(samples, 480, 0.01, 0.08), 0.01);
        Assert.Equal(0.125, Tone.Level(samples, 480, 0.11, 0.08), 0.01);
        Assert.Equal(0, Tone.Peak(samples, 0.206, 0.09));
        Assert.Equal(0.125, Tone.Level(samples, 480, 0.31, 0.08), 0.01);
        Assert.Equal(0, Tone.Peak(samples, 0.406, 0.09));
        Assert.True(Tone.Click(samples) < 0.05, $"The sound has a click of {Tone.Click(samples)}");
    }

    [Fact]
    public void A_higher_pitch_shortens_a_sound_and_a_loop_repeats_without_a_click()
    {
        var recording = Loop.Sound.Record();
        // A pitch of 1200 is one octave: 480 Hz becomes 960 Hz, and 0.5 s becomes 0.25 s.
        var octave = Loop.Sound.Play(Tone.Make(480, 0.5), new() { Pitch = 1200 });
        Frames(60);
        Assert.False(octave.IsOn);
        Assert.Equal(0.5, Tone.Level(recording.Samples, 960, 0.01, 0.2), 0.01);
        Assert.Equal(0, Tone.Peak(recording.Samples, 0.26, 0.7));
        var loop = Loop.Sound.Play(Tone.Make(480, 0.5), new() { Loop = true });
        Frames(111);
        // 111 frames are 1850 ms. Three full rounds of 500 ms leave a position of 350 ms.
        Assert.Equal(1850, loop.Time);
        Assert.Equal(350, loop.Position, 0.1);
        Assert.Equal(0.5, Tone.Level(recording.Samples, 480, 1, 1.8), 0.001);
        // Each frame has two samples, so this skips the first second, in which the octave was
        // played.
        Assert.True(Tone.Click(recording.Samples[(2 * Sound.Rate)..]) < 0.05);
    }

    [Fact]
    public void Changing_the_music_cross_fades_in_the_given_time_at_constant_loudness()
    {
        var recording = Loop.Sound.Record();
        var player = new CuePlayer { FadeInTime = 500, FadeOutTime = 500, Loop = true };
        player.AttachFader();
        player.SetCue(Tone.Make(480, 1));
        player.Start();
        Frames(60);
        Assert.False(player.IsFading);
        player.SetCue(Tone.Make(800, 1));
        player.Start();
        // 29 frames are 483 ms, just short of the fade of 500 ms. The next 31 complete it, and the
        // old sound must then be gone.
        Frames(29);
        Assert.True(player.IsFading);
        Frames(31);
        Assert.False(player.IsFading);
        Assert.Equal(1, Loop.Sound.PlayingCount);
        var fade = CrossFade.Find(recording.Samples, 480, 800, 0.9);
        Assert.InRange(fade.Seconds, 0.495, 0.505);
        Assert.InRange(fade.Quietest, 0.97, 1.03);
        player.Stop();
        Frames(31);
        Assert.Equal(0, Loop.Sound.PlayingCount);
        Assert.Equal(0, Tone.Peak(recording.Samples, 2.51, 1));
    }

    [Fact]
    public void Playing_sounds_allocates_no_memory()
    {
        var clip = Tone.Make(480, 0.4);
        void Play()
        {
            for (var i = 0; i < 32; i++) Loop.Sound.Play(clip, new() { Volume = 0.01f });
            Clock.Advance(0.5);
            Loop.Sound.Update();
        }
        // The first round is not measured, as it may allocate what later rounds reuse. Each round
        // moves on 0.5 s, longer than the clip of 0.4 s, so its 32 sounds end within it.
        Play();
        Assert.Equal(0, Garbage.BytesAllocatedBy(Play));
        Assert.Equal(0, Loop.Sound.PlayingCount);
    }
}
