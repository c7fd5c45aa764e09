/*
 * Plays cue sheets, effects, voices and a live song through the services that SoundServiceTest
 * sets up, and judges them by the state of their players and by the tones in the recording. Tests
 * move time on by running frames, 60 to a second, so 30 frames put a change exactly half a second
 * later. A test loads its sounds first and only then notes Recording.Seconds, because loading may
 * run frames too and would shift the measured times.
 */
namespace Tivane.Tests.Sounds;

/// <summary>Tests of cue sheets, of the sound players in each group, and of voices.</summary>
public sealed class SoundPlayerTests : SoundServiceTest
{
    [Fact]
    public void A_cue_sheet_requested_twice_is_loaded_once_and_removed_with_one_call()
    {
        // The second request and the removal are made before a frame is run, so they can meet a
        // load that is still under way. The sheet must be out of reach at once, yet both requests
        // must still end.
        var (first, second) = (Start(Service.LoadCueSheet("Se/Se.acb", false, false)), Start(Service.LoadCueSheet("Se/Se.acb", false, false)));
        var removal = Start(Service.RemoveCueSheet("Se/Se.acb"));
        Assert.Null(Service.GetCueSheet("Se/Se.acb"));
        FramesUntil(() => removal.HasEnded);
        Assert.True(first.IsCompleted && second.IsCompleted);
        Assert.False(Service.IsLoadedCue("660000002"));
        Run(Service.LoadCue("660000002", false));
        Assert.True(Service.IsLoadedCue("660000002"));
        // No frame runs between the start and the check, so a request for a loaded sheet has to
        // end immediately.
        Assert.True(Start(Service.LoadCueSheet("Se/Se.acb", false, false)).HasEnded);
    }

    [Fact]
    public void A_cue_sheet_is_loaded_even_if_the_object_that_requested_it_is_destroyed()
    {
        var passing = new SceneObject("Passing", Scene).Add<Passing>();
        // This step runs on the passing object, the next one on the service. If the load depended
        // on the first step, the second would wait for ever.
        passing.StartStep(Service.LoadCueSheet("Se/Se.acb", false, false));
        var other = Start(Service.LoadCueSheet("Se/Se.acb", false, false));
        passing.Object.Destroy();
        FramesUntil(() => other.HasEnded);
        Assert.NotNull(Service.GetCueSheet("Se/Se.acb"));
    }

    [Fact]
    public void A_sound_effect_plays_once_at_the_volume_of_its_group_and_removes_its_player()
    {
        Run(Service.LoadCueSheet("Se/Se.acb", false, false));
        LocalDataService.Instance.Data!.SeVolume = 10;
        var start = Recording.Seconds;
        var player = SoundHelper.PlaySeOneShot(Service, (int)SeId.SeOk);
        Assert.Equal(new { Name = "660000002", Volume = 1f, Parent = Service.Object }, new { player.Name, player.Volume, Parent = player.Object.Parent! });
        Assert.Same(player, Assert.Single(Service.GetSoundPlayers("Se")));
        Frames(3);
        LocalDataService.Instance.Data.IsMuteSe = true;
        OptionHelper.SetApplyVolume();
        // The effect lasts 0.2 s. 63 frames after its start the player has ended but still exists,
        // and after 83 it is gone.
        Frames(60);
        Assert.False(player.IsPlaying);
        Assert.True(player.Exists());
        Frames(20);
        Assert.False(player.Exists());
        Assert.Empty(Service.GetSoundPlayers("Se"));
        // The tone is made with an amplitude of 0.5, so the same level in the output shows that a
        // volume of 10 doesn't weaken it.
        Assert.Equal(0.5, Tone.Level(Recording.Samples, 2000, start, 0.05), 0.01);
        Assert.Equal(0, Tone.Peak(Recording.Samples, start + 0.06, 0.5));
    }

    [Fact]
    public void The_same_sound_effect_started_several_times_in_a_frame_plays_once()
    {
        Run(Service.LoadCueSheet("Se/Se.acb", false, false));
        SoundFunction[] rows = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Row", Scene).Add<SoundFunction>())];
        foreach (var row in rows) row.PlaySe((int)SeId.SeOk);
        Assert.Single(Service.GetSoundPlayers("Se"));
        Frames();
        rows[0].PlaySe((int)SeId.SeOk);
        Assert.Equal(2, Service.GetSoundPlayers("Se").Count());
    }

    [Fact]
    public void A_new_spoken_line_of_an_idol_stops_only_her_own_previous_line()
    {
        Assert.Null(CharacterVoiceService.Instance.Play("long", 1));
        Run(SoundHelper.LoadCueAndLipSync("long", false, false));
        var start = Recording.Seconds;
        var player = CharacterVoiceService.Instance.Play("long", 1);
        Frames(30);
        Assert.Same(player, CharacterVoiceService.Instance.Play("other", 1));
        Frames(30);
        Assert.True(Tone.Level(Recording.Samples, 1000, start + 0.4, 0.1) > 0.2);
        // The second line starts after 30 frames, at 0.5 s. The first gets 6 ms to fade out.
        Assert.Equal(0, Tone.Level(Recording.Samples, 1000, start + 0.506, 0.4), 0.001);
        Assert.True(Tone.Level(Recording.Samples, 1400, start + 0.51, 0.4) > 0.2);
        // The other line lasts 1 s and is only about 0.67 s old at the check, so two voices sound
        // together.
        CharacterVoiceService.Instance.Play("long", 2);
        Frames(10);
        Assert.Equal(2, Loop.Sound.PlayingCount);
        Assert.NotSame(player, CharacterVoiceService.Instance.Play("long", 7));
    }

    [Fact]
    public void The_song_of_a_live_can_be_restarted_at_any_position_and_reports_its_time()
    {
        Run(Service.LoadCueSheet("Bgm/1.acb", true, false));
        var song = new SceneObject("Song", Scene).Add<SoundUlvoLiveBgmPlayer>();
        song.SetupCueSheet("Bgm/1.acb", "1");
        Assert.Equal(new { MaxTime = 2000L, AudioTime = 0L }, new { MaxTime = song.GetMaxTime(), song.AudioTime });
        song.CueName = "1";
        song.Play();
        Assert.Equal(0, song.AudioTime);
        Frames(60);
        Assert.InRange(song.AudioTime, 999, 1001);
        song.SetStartTime(500);
        Frames(15);
        Assert.InRange(song.AudioTime, 749, 751);
        song.Pause();
        Frames(15);
        // A pause takes effect a few milliseconds late, hence the wider range here and after the
        // pause.
        Assert.InRange(song.AudioTime, 749, 756);
        song.UnPause();
        Frames(15);
        Assert.InRange(song.AudioTime, 999, 1006);
        // This position is beyond the 2000 ms of the song, so playback ends instead of wrapping
        // round.
        song.SetStartTime(9999);
        Frames(3);
        Assert.Equal(new { AudioTime = 0L, IsPlaying = false }, new { song.AudioTime, song.IsPlaying });
    }

    private sealed class Passing : Component;
}
