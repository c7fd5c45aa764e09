/*
 * Plays through the song selection screen of the running game and compares what is heard, shown
 * and requested with what is expected. Two tests reach the screen by GoToSongs. The scrolling test
 * goes there by itself, because it must put its own hundred songs into the user cache between the
 * home screen and the song list. TakeRequests is called before a step to discard earlier requests,
 * and after it to see the new ones.
 */
using System.Diagnostics;
using System.Numerics;
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Live;

/// <summary>Tests the screen on which the player chooses a song.</summary>
public sealed class SongChoiceTests : PlayedGame
{
    /// <summary>
    /// A missing service and a silent one both give the empty string.
    /// </summary>
    private static string Preview => BgmService.Instance is { IsPlaying: true } bgm ? bgm.CuePathName : "";

    [Fact]
    public void A_song_is_previewed_when_the_list_stops_at_it_and_a_locked_song_is_silent()
    {
        GoToSongs();
        Assert.Equal("MusicShort/610000001", Preview);
        Driver.Tap("Middle/Down");
        Driver.Wait(1.5);
        Assert.Equal("MusicShort/610000002", Preview);
        // After a short drag the list returns to the same song. Its preview must go on, and its title must be shown again.
        Driver.Drag("520,360", "520,376", 0.5);
        Driver.Wait(1.5);
        Driver.Expect("Selected");
        Assert.Equal("MusicShort/610000002", Preview);
        Driver.Tap("Middle/Up");
        Driver.Wait(0.6);
        Driver.Tap("Middle/Up");
        Driver.Wait(1.5);
        // One step down and two up lead to the place before the first song, where a locked song is
        // expected.
        Driver.Expect($"\"Opens at player rank {Server.Master.Of<Music>().Last(static song => song.UnlockRank > 1).UnlockRank}!\"");
        Assert.Equal("", Preview);
        TakeRequests();
        // Neither pressing the start button nor holding a point of the screen may send a request
        // while the locked song is chosen.
        Driver.Rest("Information/Start");
        Driver.Lift();
        Driver.Hold("140,360", 0.8);
        Driver.Wait(1);
        Assert.Empty(TakeRequests());
    }

    [Fact]
    public void A_ranking_is_requested_once_per_tab_and_shows_ties_and_the_player_at_the_end()
    {
        // Two of the best other players get the same cards and rank, so that the ranking contains a tie.
        var others = Server.Master.Of<OtherPlayer>();
        (others[1].Cards, others[1].Rank, others[1].Leader) = (others[0].Cards, others[0].Rank, others[0].Leader);
        GoToSongs();
        TakeRequests();
        Driver.Tap("Records/More/Ranking");
        Driver.View(nameof(LiveRankingPopupView));
        Driver.Tap("Tabs/TabEasy");
        Driver.Wait(0.5);
        Driver.Tap("Tabs/TabNormal");
        Driver.Wait(0.5);
        // The opening and two taps show a ranking three times, but only two requests are allowed,
        // so a tab shown before must not ask again.
        Assert.Equal(2, TakeRequests().Count(static path => path == "/api/ranking/collect"));
        var rows = ViewService.Instance.GetView<LiveRankingPopupView>()!.Object.GetAllBelow<LiveRankingObject>();
        // The tied players share place 1, and the next place is 2, not 3.
        Assert.Equal(["1", "1", "2", "3", "4."], rows.Take(5).Select(PlaceOf));
        Assert.Equal("Not Cleared", PlaceOf(rows[^1]));
        Assert.Contains(rows[^1].Object.GetAllBelow<StandardText>(), static text => text.Text == "Songbird");

        // Uses the key of the medal if one is selected, and otherwise the text of the place.
        static string? PlaceOf(LiveRankingObject row) =>
            row.Object.GetAllBelow<ImageSelector>().FirstOrDefault(static medal => medal.Name == "Medal")?.SelectedKey
                ?? row.Object.GetAllBelow<StandardText>().First(static text => text.Name == "Place").Text;
    }

    [Fact]
    public void Scrolling_a_list_of_a_hundred_songs_allocates_nothing_and_takes_at_most_a_millisecond()
    {
        var songs = new SelectMusicList { ListData = [.. Enumerable.Range(100, 100).Select(Song)] };
        Server.Switches.Set("player trained");
        GoHome();
        UserService.Instance.StructCache.Set(songs);
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1);
        var list = ViewService.Instance.GetView<LiveSelectView>()!.Object.GetBelow<LiveSelectScroller>()!.Get<ScrollView>()!;
        var times = new double[300];
        // These runs also warm up the code before its allocations are measured.
        for (var i = 0; i < times.Length; i++) times[i] = Scroll();
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Scroll()));
        // Sorting puts the median in the middle, so a few slow runs cannot fail the test.
        Array.Sort(times);
        Assert.InRange(times[times.Length / 2], 0, 1);

        double Scroll()
        {
            var start = Stopwatch.GetTimestamp();
            list.Content.Position += new Vector3(0, 53, 0);
            list.LateUpdate();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        static SelectMusicStruct Song(int number) => new()
        {
            MusicId = $"{number}",
            Title = $"Song {number}",
            Icon = "610000001",
            SoundSource = "610000001",
            Attribute = AttributeType.Pops,
            PlaymusicList = new() { ListData = [.. Enum.GetValues<DifficultyType>()
                .Select(difficulty => new PlaymusicStruct { PlaymusicId = $"{number}{difficulty}", Difficulty = difficulty })] },
        };
    }

    private void GoToSongs()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        // The preview must have begun by the end of this wait, as the first test checks it at
        // once.
        Driver.Wait(1.5);
    }
}
