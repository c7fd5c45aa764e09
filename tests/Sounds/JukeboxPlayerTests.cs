/*
 * Drives a jukebox with eight jackets through choosing, skipping, pausing, seeking, shuffling and
 * repeating. Each test starts with background music 1 playing, which the jukebox must replace and
 * RestoreMusic must bring back. After a number of frames, the tests compare the tones heard with
 * the jackets marked as playing, the jackets still marked as new and the loaded packs. Sixty
 * frames are one second, so the frame counts follow from the lengths of the songs.
 */
using Repeat = Tivane.JukeBoxMusicDetailView.RepeatType;

namespace Tivane.Tests.Sounds;

/// <summary>
/// Checks the jukebox by the tones that are heard. Its songs 6 to 9 last 2, 2.5, 3 and 3.5 seconds; music 1 is the background music outside of the
/// jukebox.
/// </summary>
public sealed class JukeboxPlayerTests : SoundServiceTest
{
    private readonly JukeboxPlayer player;
    private readonly List<JukeboxMusicObject> jackets;

    /// <summary>
    /// The jacket prefab must be in Files before Put loads it, and the player must be open because
    /// Put creates the jackets under its object. Waiting until music 1 plays gives each test a
    /// running song to replace.
    /// </summary>
    public JukeboxPlayerTests()
    {
        Files["UI/Jacket.prefab"] = """
            <Object name="Jacket"><Image /><JukeboxMusicObject image="#Jacket" newIcon="#New" playIcon="#Play" record="#Jacket" turning="#Jacket" /><TurningRecord />
              <Object name="New" /><Object name="Play" active="false" />
            </Object>
            """;
        player = Open("<Object name=\"Jukebox\"><JukeboxPlayer /></Object>").Get<JukeboxPlayer>()!;
        // Each song appears twice: index i holds song 6 + i % 4, so indexes 1 and 5 both hold song
        // 7.
        jackets = Put(6, 7, 8, 9, 6, 7, 8, 9);
        Bgm.Play("Bgm/1", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(30);
    }

    private JukeboxView.DetailParameter State => player.State;

    [Fact]
    public void Jukebox_songs_play_one_after_another_and_the_background_music_restarts_afterwards()
    {
        // The frames add up to moments in the playlist: song 7 is heard at 1 s and ends at about
        // 2.5 s, song 8 is heard at 3 s, song 9 at 6 s and song 6 at 10 s. The last one is the
        // second copy of song 6, at index 4.
        State.RepeatType = Repeat.RepeatAll;
        player.Choose(1);
        // Until the chosen song is heard, the music channel still has the position of the music before, which must not be shown.
        Assert.Equal(new { Position = 0f, IsStarted = false, IsNew = true }, new { player.Position, State.IsStarted, jackets[1].IsNew });
        Frames(60);
        Assert.Equal([7], Heard());
        Assert.InRange(player.Position, 0.8f, 1);
        Assert.Equal(2.5f, player.Length);
        Assert.Equal([1], Marked());
        // Hearing song 7 clears the new mark on both of its jackets, 1 and 5, while only the
        // chosen jacket 1 is marked as playing.
        Assert.Equal([0, 2, 3, 4, 6, 7], New());
        Frames(120);
        Assert.Equal([8], Heard());
        Assert.Equal([2], Marked());
        Frames(180);
        Assert.Equal([9], Heard());
        Frames(240);
        Assert.Equal([6], Heard());
        Assert.Equal([4], Marked());
        player.RestoreMusic();
        Frames(60);
        Assert.Equal([1], Heard());
        // The background music starts again from its beginning, so after one second its time is
        // just under 1 s.
        Assert.InRange(Bgm.Player.Time, 0.8f, 1);
        Assert.True(Bgm.Keep("Bgm/1"));
        // Music 1 lasts 2 seconds, so hearing it 4 seconds later shows that it loops.
        Frames(240);
        Assert.Equal([1], Heard());
        Assert.Equal(["bgm-1"], Packs.LoadedVerdoNames());
    }

    [Fact]
    public void At_the_end_of_a_song_the_jukebox_stops_or_repeats_the_song()
    {
        player.Choose(0);
        // Song 6 lasts 2 seconds and 150 frames are 2.5, so the song has ended. Its length stays
        // on display while the position returns to 0.
        Frames(150);
        Assert.Empty(Heard());
        Assert.Equal(new { IsPlay = false, IsStarted = false, Position = 0f, Length = 2f },
            new { State.IsPlay, State.IsStarted, player.Position, player.Length });
        Assert.Empty(Marked());
        player.ChangeShuffle();
        player.ChangeRepeat();
        // Repeating a single song turns shuffling off.
        Assert.Equal(new { RepeatType = Repeat.RepeatOne, IsShuffle = false }, new { State.RepeatType, State.IsShuffle });
        player.PlayOrPause();
        // The song has started over after 2 seconds, which puts the position just below 0.5 s in
        // its second round.
        Frames(150);
        Assert.Equal([6], Heard());
        Assert.InRange(player.Position, 0.3f, 0.5f);
        // Two more steps leave RepeatOne for a mode that stops at the end of a song. Shuffling is
        // turned on only after that, because RepeatOne turns it off.
        player.ChangeRepeat();
        player.ChangeRepeat();
        player.ChangeShuffle();
        Frames(150);
        // The next song of the shuffled order is shown, but doesn't play until the player starts it.
        Assert.Empty(Heard());
        Assert.Equal(new { ShuffleIndex = 1, IsFirstSongShown = false }, new { State.ShuffleIndex, IsFirstSongShown = player.Shown!.Equals(jackets[0]) });
        // Song 6 lasts exactly 2 seconds and is also at index 4, so a greater length shows that a
        // different song comes next, not its second copy.
        Assert.True(player.Length > 2);
    }

    [Fact]
    public void After_quick_taps_the_jukebox_plays_the_song_of_the_last_tap()
    {
        // Three steps from index 0 lead to index 3, song 9. One frame passes after the first tap,
        // so the later taps come while earlier work may still be going on.
        player.Choose(0);
        player.ChangeSong(isNext: true);
        Frames(1);
        player.ChangeSong(isNext: true);
        player.ChangeSong(isNext: true);
        Frames(60);
        Assert.Equal([9], Heard());
        Assert.Equal(new { Index = 3, IsPlay = true, IsStarted = true }, new { State.Index, State.IsPlay, State.IsStarted });
        Assert.Equal([3], Marked());
        // A song that was skipped before it was heard stays marked as new.
        Assert.DoesNotContain(3, New());
        Assert.Contains(2, New());
        // None of the skipped songs may go on sounding beside the chosen one.
        Assert.Equal(1, Loop.Sound.PlayingCount);
        // A song that is paused before it begins stays silent, and begins when the player resumes it.
        player.ChangeSong(isNext: false);
        player.PlayOrPause();
        Frames(60);
        Assert.Empty(Heard());
        player.PlayOrPause();
        Frames(60);
        Assert.Equal([8], Heard());
        // The packs of the songs passed on the way are unloaded too, not only silenced.
        Assert.Equal(["livemusic-8"], Packs.LoadedVerdoNames());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_jukebox_plays_the_song_that_is_shown(bool isShuffled)
    {
        player.Choose(2);
        if (isShuffled) player.ChangeShuffle();
        Frames(60);
        player.PlayOrPause();
        // The position at the pause is kept here to compare it after browsing away and back.
        var place = player.Position;
        Frames(30);
        Assert.Empty(Heard());
        player.ChangeSong(isNext: true);
        Frames(30);
        Assert.Equal(new { Position = 0f, IsPlay = false }, new { player.Position, State.IsPlay });
        // The paused song keeps its mark while another one is merely shown; the mark moves when
        // the shown song is played.
        Assert.Equal([2], Marked());
        // After the player has returned to the paused song, it still has its position.
        player.ChangeSong(isNext: false);
        Assert.Equal(place, player.Position, 0.05f);
        player.ChangeSong(isNext: true);
        player.PlayOrPause();
        Frames(60);
        // With shuffling, the next song isn't known in advance, so the expected tone and mark come
        // from the jacket that is shown.
        var shown = player.Shown!;
        Assert.Equal([int.Parse(shown.Id)], Heard());
        Assert.Equal([shown.Index], Marked());
        Assert.False(shown.IsNew);
    }

    [Fact]
    public void A_position_chosen_in_a_jukebox_song_does_not_apply_to_the_next_song()
    {
        player.Choose(3);
        Frames(30);
        // Song 9 lasts 3.5 seconds, so half a second after the seek to 2.5 s it is still playing,
        // near 3 s.
        player.Seek(2.5f);
        Frames(30);
        Assert.Equal([9], Heard());
        Assert.InRange(player.Position, 2.9f, 3);
        player.ChangeSong(isNext: true);
        Frames(30);
        // The next song is number 6, only 2 seconds long. It must begin at 0, as the 2.5 s chosen
        // before would lie beyond its end.
        Assert.InRange(player.Position, 0.3f, 0.5f);
        // Moving the position to the end of a song ends it.
        player.Seek(2);
        Frames(30);
        Assert.Equal(new { IsPlay = false, Position = 0f }, new { State.IsPlay, player.Position });
        // This position is chosen while the jukebox is stopped, and must not carry over to the
        // background music either. Playback.Position counts in milliseconds, so 800 to 1000 is the
        // first second from the start.
        player.Seek(1);
        player.RestoreMusic();
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.InRange(Bgm.Player.Playback.Position, 800, 1000);
    }

    [Fact]
    public void A_jukebox_song_without_a_sound_file_stays_silent_and_the_play_button_still_works()
    {
        player.Choose(0);
        Frames(30);
        // No sound file belongs to this name, so the song can be shown but not heard.
        jackets[1].JukeboxMusicStruct.SoundSource = "none";
        player.ChangeSong(isNext: true);
        Frames(60);
        Assert.Equal(new { IsPlay = false, IsStarted = false }, new { State.IsPlay, State.IsStarted });
        Assert.Empty(Heard());
        Assert.Empty(Marked());
        // Only a song that has been heard loses its new mark.
        Assert.True(jackets[1].IsNew);
        player.ChangeSong(isNext: true);
        player.PlayOrPause();
        Frames(60);
        Assert.Equal([8], Heard());
        // With no jackets, the buttons must do nothing and not throw, even though the index still
        // says 0.
        player.SetJackets([]);
        State.Index = 0;
        player.PlayOrPause();
        player.ChangeSong(isNext: true);
        player.ChangeShuffle();
        Assert.Null(player.Shown);
    }

    [Fact]
    public void The_jukebox_skips_songs_without_a_sound_file_when_all_songs_are_played()
    {
        jackets[1].JukeboxMusicStruct.SoundSource = jackets[2].JukeboxMusicStruct.SoundSource = "none";
        State.RepeatType = Repeat.RepeatAll;
        player.Choose(0);
        // Song 6 takes the first 2 seconds; the other 1.5 are enough to pass over indexes 1 and 2
        // and to hear song 9.
        Frames(150 + 60);
        Assert.Equal([9], Heard());
        Assert.Equal([3], Marked());
        // Songs 6 and 9 were heard, which clears indexes 0, 4, 3 and 7. The skipped songs 7 and 8
        // stay new on both of their jackets.
        Assert.Equal([1, 2, 5, 6], New());
        // When song 9 ends there is nothing left to play. The search for the next song must then
        // give up instead of going round the list forever.
        foreach (var jacket in jackets) jacket.JukeboxMusicStruct.SoundSource = "none";
        Frames(300);
        Assert.Equal(new { IsPlay = false, IsStarted = false }, new { State.IsPlay, State.IsStarted });
        Assert.Empty(Heard());
        Assert.Empty(Marked());
    }

    [Fact]
    public void Songs_that_are_only_browsed_in_the_jukebox_are_unloaded()
    {
        player.Choose(0);
        Frames(60);
        player.PlayOrPause();
        for (var i = 0; i < 7; i++)
        {
            player.ChangeSong(isNext: true);
            // The waits are 0, 10 and 20 frames in turn, so some songs are left at once and others
            // get time to load.
            Frames(i % 3 * 10);
        }
        Frames(60);
        // Seven steps from index 0 end at index 7, song 9. Only the paused song 6 and the shown
        // song 9 may stay loaded.
        Assert.Equal(["livemusic-6", "livemusic-9"], Packs.LoadedVerdoNames().Order());
        player.RestoreMusic();
        Frames(60);
        Assert.Equal(["bgm-1"], Packs.LoadedVerdoNames());
    }

    /// <summary>
    /// Makes a jacket for each song number, using the count so far as its index. The player gets
    /// the whole list only when it is complete, and the same list goes back to the test.
    /// </summary>
    private List<JukeboxMusicObject> Put(params int[] songs)
    {
        var template = Loop.Assets.Load<Template>("UI/Jacket.prefab");
        List<JukeboxMusicObject> put = [];
        foreach (var song in songs)
        {
            var jacket = template.Create<JukeboxMusicObject>(player.Object);
            jacket.StartStep(jacket.SetJacket(new() { MusicId = $"{song}", SoundSource = $"{song}", IsNew = true }, new(), put.Count, (_, _) => { }));
            put.Add(jacket);
        }
        player.SetJackets(put);
        return put;
    }

    private int[] Marked() => [.. jackets.Where(static jacket => jacket.IsPlay).Select(static jacket => jacket.Index)];

    private int[] New() => [.. jackets.Where(static jacket => jacket.IsNew).Select(static jacket => jacket.Index)];
}
