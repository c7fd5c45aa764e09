using Repeat = Tivane.JukeBoxMusicDetailView.RepeatType;

namespace Tivane.Tests.Sounds;

/// <summary>The jukebox by what is heard of it. Its songs 6 to 9 last two seconds and a half more each; music 1 is that of the house.</summary>
public sealed class JukeboxPlayerTests : SoundServiceTest
{
    private readonly JukeboxPlayer player;
    private readonly List<JukeboxMusicObject> jackets;

    public JukeboxPlayerTests()
    {
        Files["UI/Jacket.prefab"] = """
            <Object name="Jacket"><Image /><JukeboxMusicObject image="#Jacket" newIcon="#New" playIcon="#Play" record="#Jacket" turning="#Jacket" /><TurningRecord />
              <Object name="New" /><Object name="Play" active="false" />
            </Object>
            """;
        player = Open("<Object name=\"Jukebox\"><JukeboxPlayer /></Object>").Get<JukeboxPlayer>()!;
        jackets = Put(6, 7, 8, 9, 6, 7, 8, 9);
        Bgm.Play("Bgm/1", true, 0);
        FramesUntil(() => Bgm.IsPlaying);
        Frames(30);
    }

    private JukeboxView.DetailParameter State => player.State;

    [Fact]
    public void One_song_follows_another_and_the_house_has_its_music_back_from_the_start()
    {
        State.RepeatType = Repeat.RepeatAll;
        player.Choose(1);
        // Until its own playback runs, the channel tells the time of the music before it.
        Assert.Equal((0f, false, true), (player.Position, State.IsStarted, jackets[1].IsNew));
        Frames(60);
        Assert.Equal([7], Heard());
        Assert.InRange(player.Position, 0.8f, 1);
        Assert.Equal(2.5f, player.Length);
        Assert.Equal([1], Marked());
        Assert.Equal([0, 2, 3, 4, 6, 7], New());
        Frames(120);
        Assert.Equal([8], Heard());
        Assert.Equal([2], Marked());
        Frames(180);
        Assert.Equal([9], Heard());
        Frames(240);
        Assert.Equal([6], Heard());
        Assert.Equal([4], Marked());
        player.GiveMusicBack();
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.InRange(Bgm.Player.Time, 0.8f, 1);
        Assert.True(Bgm.Keep("Bgm/1"));
        Frames(240);
        Assert.Equal([1], Heard());
        Assert.Equal(["bgm-1"], Packs.LoadedVerdoNames());
    }

    [Fact]
    public void After_a_song_it_ends_or_begins_anew()
    {
        player.Choose(0);
        Frames(150);
        Assert.Empty(Heard());
        Assert.Equal((false, false, 0f, 2f), (State.IsPlay, State.IsStarted, player.Position, player.Length));
        Assert.Empty(Marked());
        player.ChangeShuffle();
        player.ChangeRepeat();
        // One song has no order.
        Assert.Equal((Repeat.RepeatOne, false), (State.RepeatType, State.IsShuffle));
        player.PlayOrPause();
        Frames(150);
        Assert.Equal([6], Heard());
        Assert.InRange(player.Position, 0.3f, 0.5f);
        player.ChangeRepeat();
        player.ChangeRepeat();
        player.ChangeShuffle();
        Frames(150);
        // The next one of the order waits for the player.
        Assert.Empty(Heard());
        Assert.Equal((1, false), (State.ShuffleIndex, player.Shown!.Equals(jackets[0])));
        Assert.True(player.Length > 2);
    }

    [Fact]
    public void Of_quick_taps_the_last_one_counts()
    {
        player.Choose(0);
        player.Turn(isNext: true);
        Frames(1);
        player.Turn(isNext: true);
        player.Turn(isNext: true);
        Frames(60);
        Assert.Equal([9], Heard());
        Assert.Equal((3, true, true), (State.Index, State.IsPlay, State.IsStarted));
        Assert.Equal([3], Marked());
        // What never sounded was not heard.
        Assert.DoesNotContain(3, New());
        Assert.Contains(2, New());
        Assert.Equal(1, Loop.Sound.PlayingCount);
        // Paused before it has begun, it is silent, and begins when it is wanted again.
        player.Turn(isNext: false);
        player.PlayOrPause();
        Frames(60);
        Assert.Empty(Heard());
        player.PlayOrPause();
        Frames(60);
        Assert.Equal([8], Heard());
        Assert.Equal(["livemusic-8"], Packs.LoadedVerdoNames());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_is_shown_is_what_plays(bool isShuffled)
    {
        player.Choose(2);
        if (isShuffled) player.ChangeShuffle();
        Frames(60);
        player.PlayOrPause();
        var place = player.Position;
        Frames(30);
        Assert.Empty(Heard());
        player.Turn(isNext: true);
        Frames(30);
        Assert.Equal((0f, false), (player.Position, State.IsPlay));
        Assert.Equal([2], Marked());
        // Leafed back, it is still there.
        player.Turn(isNext: false);
        Assert.Equal(place, player.Position, 0.05f);
        player.Turn(isNext: true);
        player.PlayOrPause();
        Frames(60);
        var shown = player.Shown!;
        Assert.Equal([int.Parse(shown.Id)], Heard());
        Assert.Equal([shown.Index], Marked());
        Assert.False(shown.IsNew);
    }

    [Fact]
    public void A_place_in_a_song_counts_for_that_start_alone()
    {
        player.Choose(3);
        Frames(30);
        player.Seek(2.5f);
        Frames(30);
        Assert.Equal([9], Heard());
        Assert.InRange(player.Position, 2.9f, 3);
        player.Turn(isNext: true);
        Frames(30);
        Assert.InRange(player.Position, 0.3f, 0.5f);
        // Dropped at its end, a song is over.
        player.Seek(2);
        Frames(30);
        Assert.Equal((false, 0f), (State.IsPlay, player.Position));
        player.Seek(1);
        player.GiveMusicBack();
        Frames(60);
        Assert.Equal([1], Heard());
        Assert.InRange(Bgm.Player.Playback.Position, 800, 1000);
    }

    [Fact]
    public void A_song_without_sound_leaves_silence_and_a_button_that_plays()
    {
        player.Choose(0);
        Frames(30);
        jackets[1].JukeboxMusicStruct.SoundSource = "none";
        player.Turn(isNext: true);
        Frames(60);
        Assert.Equal((false, false), (State.IsPlay, State.IsStarted));
        Assert.Empty(Heard());
        Assert.Empty(Marked());
        Assert.True(jackets[1].IsNew);
        player.Turn(isNext: true);
        player.PlayOrPause();
        Frames(60);
        Assert.Equal([8], Heard());
        player.SetJackets([]);
        State.Index = 0;
        player.PlayOrPause();
        player.Turn(isNext: true);
        player.ChangeShuffle();
        Assert.Null(player.Shown);
    }

    [Fact]
    public void Where_songs_follow_one_another_one_without_sound_is_passed_over()
    {
        jackets[1].JukeboxMusicStruct.SoundSource = jackets[2].JukeboxMusicStruct.SoundSource = "none";
        State.RepeatType = Repeat.RepeatAll;
        player.Choose(0);
        Frames(150 + 60);
        Assert.Equal([9], Heard());
        Assert.Equal([3], Marked());
        Assert.Equal([1, 2, 5, 6], New());
        foreach (var jacket in jackets) jacket.JukeboxMusicStruct.SoundSource = "none";
        Frames(300);
        Assert.Equal((false, false), (State.IsPlay, State.IsStarted));
        Assert.Empty(Heard());
        Assert.Empty(Marked());
    }

    [Fact]
    public void Songs_that_are_only_leafed_through_don_t_stay()
    {
        player.Choose(0);
        Frames(60);
        player.PlayOrPause();
        for (var i = 0; i < 7; i++)
        {
            player.Turn(isNext: true);
            Frames(i % 3 * 10);
        }
        Frames(60);
        Assert.Equal(["livemusic-6", "livemusic-9"], Packs.LoadedVerdoNames().Order());
        player.GiveMusicBack();
        Frames(60);
        Assert.Equal(["bgm-1"], Packs.LoadedVerdoNames());
    }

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
