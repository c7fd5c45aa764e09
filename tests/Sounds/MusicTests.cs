namespace Tivane.Tests.Sounds;

/// <summary>The one channel of background music, by what is heard of it.</summary>
public sealed class MusicTests : SoundServiceTest
{
    [Fact]
    public void Music_crosses_into_the_next_and_lets_go_of_the_old()
    {
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.Equal(2000, Bgm.Player.GetMaxTime());
        var change = Recording.Seconds;
        Bgm.Play("Bgm/2", true, 500);
        Frames(90);
        Assert.Equal([2], Heard());
        // The player's volume is a half until a setting says otherwise, and 1 is 400 Hz, 2 is 480 Hz.
        var fade = CrossFade.Find(Recording.Samples, 400, 480, change - 0.1);
        Assert.InRange(fade.Seconds, 0.49, 0.51);
        Assert.Equal((1, "Bgm/2"), (Loop.Sound.Sheets.Count, Bgm.CuePathName));
        Assert.Equal(["bgm-2"], Packs.LoadedVerdoNames());
    }

    [Fact]
    public void The_same_music_begins_anew_and_an_unknown_one_changes_nothing()
    {
        Bgm.Play("Bgm/3", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        Bgm.Play("Bgm/none", true, 500);
        Frames(30);
        Assert.True(Bgm is { IsPlaying: true, CueName: "3", Player.Time: > 1.4f });
        Bgm.Play("Bgm/3", false, 500);
        Frames(30);
        Assert.InRange(Bgm.Player.Time, 0.4f, 0.5f);
        Assert.False(Bgm.IsLoop);
        Frames(120);
        Assert.False(Bgm.IsPlaying);
        Assert.Equal(1, Loop.Sound.Sheets.Count);
    }

    [Fact]
    public void Stopping_fades_also_what_is_still_being_loaded()
    {
        Bgm.Play("Bgm/1", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Bgm.Play("Bgm/2", true, 500);
        Bgm.Stop(100);
        Frames(60);
        Assert.Empty(Heard());
        Assert.Equal((0, 0, 0), (Loop.Sound.Sheets.Count, Loop.Sound.PlayingCount, Packs.LoadedVerdoNames().Length));
        // Stopped and wanted again within the fade, its sheet stays.
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Bgm.Stop(500);
        Frames(6);
        Bgm.Play("Bgm/1", true, 500);
        Frames(90);
        Assert.Equal([1], Heard());
        Assert.Equal(1, Loop.Sound.Sheets.Count);
    }

    [Fact]
    public void A_song_prepared_ahead_takes_the_place_of_the_one_that_sounds()
    {
        Bgm.Play("Bgm/1", true, 500);
        FramesUntil(() => Bgm.IsPlaying);
        Run(Bgm.SetupCueSheet("Bgm/2"));
        Frames(60);
        Assert.Equal([1], Heard());
        Bgm.Play("Bgm/2", false, 500);
        Frames(60);
        Assert.Equal([2], Heard());
        Assert.Equal((1, 1), (Loop.Sound.Sheets.Count, Packs.LoadedVerdoNames().Length));
        // A song and the music of a screen may have one name in two folders.
        Bgm.Play("Bgm/6", true, 0);
        Frames(30);
        Assert.False(Bgm.Keep("LiveMusic/6"));
        Run(Bgm.SetupCueSheet("LiveMusic/7"));
        Assert.Equal("Bgm/6", Bgm.WantedPathName);
        Run(Bgm.SetupCueSheet("LiveMusic/8"));
        Frames(30);
        Assert.Equal(["bgm-6", "livemusic-8"], Packs.LoadedVerdoNames().Order());
        Assert.True(Bgm.Keep("Bgm/6"));
    }

    [Fact]
    public void A_screen_gets_its_music_whatever_the_one_before_has_begun()
    {
        var screen = new SceneObject("Screen", Scene).Add<BgmHandler>();
        screen.PlayBgm("Bgm/1");
        FramesUntil(() => Bgm.IsPlaying);
        Frames(60);
        // Back before the other screen's music was loaded: what plays goes on, and nothing takes its place.
        screen.PlayBgm("Bgm/2");
        screen.PlayBgm("Bgm/1");
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.True(Bgm.Player.Time > 1.9f, $"{Bgm.Player.Time} s");
        // Back from a silent screen before the music has faded out.
        screen.PlayBgm("");
        Frames(6);
        screen.PlayBgm("Bgm/1");
        Frames(90);
        Assert.Equal([1], Heard());
        Assert.Equal((1, 1), (Loop.Sound.Sheets.Count, Loop.Sound.PlayingCount));
    }

    [Fact]
    public void Paused_music_goes_on_or_makes_way()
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
        Bgm.Play("Bgm/2", true, 500);
        Frames(60);
        Assert.Equal([2], Heard());
        Assert.False(Bgm.IsPaused);
        // Paused in the middle of a change, both wait.
        Bgm.Play("Bgm/3", true, 500);
        FramesUntil(() => Bgm.CueName == "3");
        Frames(6);
        Bgm.Player.Pause();
        Frames(60);
        Assert.Empty(Heard());
        Bgm.Player.UnPause();
        Frames(60);
        Assert.Equal([3], Heard());
        Bgm.Player.Pause();
        Bgm.Stop(500);
        Frames(60);
        Assert.Equal((0, 0, 0), (Loop.Sound.Sheets.Count, Loop.Sound.PlayingCount, Packs.LoadedVerdoNames().Length));
    }

    [Fact]
    public void Fifty_quick_changes_leave_one_song_and_one_sheet()
    {
        var random = new Random(5);
        for (var change = 0; change < 50; change++)
        {
            if (random.Next(8) == 0) Bgm.Stop(random.Next(3) * 100);
            else Bgm.Play($"Bgm/{random.Next(1, 10)}", true, random.Next(3) * 250);
            Frames(random.Next(0, 12));
        }
        Bgm.Play("Bgm/4", true, 500);
        Frames(90);
        Assert.Equal([4], Heard());
        Assert.Equal((1, 1), (Loop.Sound.Sheets.Count, Loop.Sound.PlayingCount));
        Assert.Equal(["bgm-4"], Packs.LoadedVerdoNames());
        Assert.True(Tone.Click(Recording.Samples) < 0.05, $"a click of {Tone.Click(Recording.Samples)}");
    }
}
