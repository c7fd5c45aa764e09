/*
 * Plays, replaces, stops and pauses background music, and checks after each step what is heard and
 * what is still loaded. Play only asks for music: loading takes some frames, so the tests wait for
 * IsPlaying before they rely on the sound. Fades are given in milliseconds, while 60 frames are
 * one second. Beside the tones, the tests count cue sheets, playing sounds and packs, since music
 * that is no longer wanted must release all three.
 */
namespace Tivane.Tests.Sounds;

/// <summary>Checks the single channel of background music by the tones that are heard.</summary>
public sealed class MusicTests : SoundServiceTest
{
    [Fact]
    public void A_change_of_background_music_cross_fades_and_unloads_the_old_music()
    {
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.Equal(2000, Bgm.Player.GetMaxTime());
        // The moment of the change is kept so that the search for the cross-fade can begin just
        // before it.
        var change = Recording.Seconds;
        Bgm.Play("Bgm/2", true, 500);
        Frames(90);
        Assert.Equal([2], Heard());
        // Music 1 is a tone of 400 Hz, music 2 one of 480 Hz.
        var fade = CrossFade.Find(Recording.Samples, 400, 480, change - 0.1);
        // The fade must last the requested 500 ms, give or take 10.
        Assert.InRange(fade.Seconds, 0.49, 0.51);
        Assert.Equal(new { Sheets = 1, CuePathName = "Bgm/2" }, new { Sheets = Loop.Sound.Sheets.Count, Bgm.CuePathName });
        Assert.Equal(["bgm-2"], Packs.LoadedVerdoNames());
    }

    [Fact]
    public void Playing_the_same_music_again_restarts_it_and_unknown_music_changes_nothing()
    {
        Bgm.Play("Bgm/3", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        Bgm.Play("Bgm/none", true, 500);
        Frames(30);
        // The 90 frames since the start make 1.5 s, so a time above 1.4 shows that the unknown
        // music neither stopped nor restarted music 3.
        Assert.True(Bgm is { IsPlaying: true, CueName: "3", Player.Time: > 1.4f });
        // The same music is asked for again, now without a loop. It begins anew, so 30 frames
        // later its time is just under 0.5 s, and later it ends by itself.
        Bgm.Play("Bgm/3", false, 500);
        Frames(30);
        Assert.InRange(Bgm.Player.Time, 0.4f, 0.5f);
        Assert.False(Bgm.IsLoop);
        Frames(120);
        Assert.False(Bgm.IsPlaying);
        // Music that has ended by itself keeps its cue sheet, unlike music that is stopped.
        Assert.Equal(1, Loop.Sound.Sheets.Count);
    }

    [Fact]
    public void Stopping_the_music_also_cancels_music_that_is_still_loading()
    {
        Bgm.Play("Bgm/1", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Bgm.Play("Bgm/2", true, 500);
        // Music 2 is still loading here, so Stop has to end music 1 and also keep music 2 from
        // starting once it has loaded.
        Bgm.Stop(100);
        Frames(60);
        Assert.Empty(Heard());
        Assert.Equal(new { Sheets = 0, Playing = 0, Packs = 0 },
            new { Sheets = Loop.Sound.Sheets.Count, Playing = Loop.Sound.PlayingCount, Packs = Packs.LoadedVerdoNames().Length });
        // If the same music starts again while it fades out, its cue sheet stays loaded.
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Bgm.Stop(500);
        // Six frames are 0.1 s of a fade-out of 0.5 s, so the old sound is still audible when the
        // music is asked for again.
        Frames(6);
        Bgm.Play("Bgm/1", true, 500);
        Frames(90);
        Assert.Equal([1], Heard());
        Assert.Equal(1, Loop.Sound.Sheets.Count);
    }

    [Fact]
    public void Music_prepared_in_advance_replaces_the_current_music_only_when_it_is_played()
    {
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        // SetupCueSheet loads the music without playing it, so music 1 is still heard a second
        // later.
        Run(Bgm.SetupCueSheet("Bgm/2"));
        Frames(60);
        Assert.Equal([1], Heard());
        Bgm.Play("Bgm/2", false, 500);
        Frames(60);
        Assert.Equal([2], Heard());
        Assert.Equal(new { Sheets = 1, Packs = 1 }, new { Sheets = Loop.Sound.Sheets.Count, Packs = Packs.LoadedVerdoNames().Length });
        // A song and the music of a screen may have the same name in different folders.
        Bgm.Play("Bgm/6", true, 0);
        Frames(30);
        // Keep compares the whole path: the name 6 alone isn't enough, as the folder differs.
        Assert.False(Bgm.Keep("LiveMusic/6"));
        Run(Bgm.SetupCueSheet("LiveMusic/7"));
        Assert.Equal("Bgm/6", Bgm.WantedPathName);
        // Preparing song 8 replaces the prepared song 7, whose pack is unloaded. The music that is
        // playing keeps its own.
        Run(Bgm.SetupCueSheet("LiveMusic/8"));
        Frames(30);
        Assert.Equal(["bgm-6", "livemusic-8"], Packs.LoadedVerdoNames().Order());
        Assert.True(Bgm.Keep("Bgm/6"));
    }

    [Fact]
    public void A_screen_gets_its_own_music_whatever_the_previous_screen_has_started()
    {
        var screen = new SceneObject("Screen", Scene).Add<BgmHandler>();
        screen.PlayBgm("Bgm/1");
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        // The player returns before the other screen's music has loaded: the current music continues, and the other one is not played.
        screen.PlayBgm("Bgm/2");
        screen.PlayBgm("Bgm/1");
        Frames(60);
        Assert.Equal([1], Heard());
        // The two waits of 60 frames make about 2 s, so a time above 1.9 proves that music 1 ran
        // on without a restart.
        Assert.True(Bgm.Player.Time > 1.9f, $"The music restarted {Bgm.Player.Time} s ago.");
        // The player returns from a screen without music before the current music has faded out.
        screen.PlayBgm("");
        Frames(6);
        screen.PlayBgm("Bgm/1");
        Frames(90);
        Assert.Equal([1], Heard());
        Assert.Equal(new { Sheets = 1, Playing = 1 }, new { Sheets = Loop.Sound.Sheets.Count, Playing = Loop.Sound.PlayingCount });
    }

    [Fact]
    public void Paused_music_can_be_resumed_or_replaced()
    {
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(6);
        Bgm.Player.Pause();
        Frames(60);
        Assert.Empty(Heard());
        Bgm.Player.UnPause();
        Frames(60);
        Assert.Equal([1], Heard());
        Bgm.Player.Pause();
        Frames(6);
        // Playing other music while paused also ends the pause; otherwise music 2 would stay
        // silent.
        Bgm.Play("Bgm/2", true, 500);
        Frames(60);
        Assert.Equal([2], Heard());
        Assert.False(Bgm.IsPaused);
        // If the music is paused during a cross-fade, the old and the new music both pause.
        Bgm.Play("Bgm/3", true, 500);
        // CueName changes when the new music takes over, so six frames later the cross-fade of 0.5
        // s is still under way.
        FramesUntil(() => Bgm.CueName == "3");
        Frames(6);
        Bgm.Player.Pause();
        Frames(60);
        Assert.Empty(Heard());
        Bgm.Player.UnPause();
        Frames(60);
        Assert.Equal([3], Heard());
        Bgm.Player.Pause();
        // A fade-out that begins during a pause must still come to its end and release everything.
        Bgm.Stop(500);
        Frames(60);
        Assert.Equal(new { Sheets = 0, Playing = 0, Packs = 0 },
            new { Sheets = Loop.Sound.Sheets.Count, Playing = Loop.Sound.PlayingCount, Packs = Packs.LoadedVerdoNames().Length });
    }

    [Fact]
    public void Fifty_quick_changes_of_music_leave_one_song_and_one_cue_sheet()
    {
        // The fixed seed gives the same series of changes in each run, so a failure can be
        // repeated.
        var random = new Random(5);
        for (var change = 0; change < 50; change++)
        {
            if (random.Next(8) == 0) Bgm.Stop(random.Next(3) * 100);
            else Bgm.Play($"Bgm/{random.Next(1, 10)}", true, random.Next(3) * 250);
            // At most 11 frames, less than 0.2 s, lie between two changes, so many of them arrive
            // while earlier music is still loading or fading.
            Frames(random.Next(0, 12));
        }
        Bgm.Play("Bgm/4", true, 500);
        Frames(90);
        Assert.Equal([4], Heard());
        Assert.Equal(new { Sheets = 1, Playing = 1 }, new { Sheets = Loop.Sound.Sheets.Count, Playing = Loop.Sound.PlayingCount });
        Assert.Equal(["bgm-4"], Packs.LoadedVerdoNames());
        // The whole recording is searched, so a sudden jump at any of the fifty changes would
        // show.
        Assert.True(Tone.Click(Recording.Samples) < 0.05, $"The music has a click of {Tone.Click(Recording.Samples)}");
    }
}
