using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What the troupe's notebook shows: songs, a weekly show, letters and posts.</summary>
public sealed class NotebookTests : IDisposable
{
    private const long Week = 7 * 24 * 60 * 60;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public NotebookTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Three_marks_go_one_after_the_other()
    {
        // The feed is also there while the game's content comes.
        player.Call<SnsTopStruct>("sns/collect");
        Assert.Equal((true, true, true), Marks());
        Assert.Equal(3, Badge());
        player.Call<SnsTopStruct>("sns/collect");
        Assert.Equal((true, true, false), Marks());

        var songs = Songs();
        Assert.All(songs, static song => Assert.True(song.IsNew));
        Assert.DoesNotContain(songs, static song => song.MusicId == "610000004");
        player.Call("jukebox/play", new JukeboxPlayStruct([.. songs.Skip(1).Select(static song => song.MusicId)]));
        Assert.Equal([songs[0].MusicId], Songs().Where(static song => song.IsNew).Select(static song => song.MusicId));
        player.Refused("jukebox/play", new JukeboxPlayStruct([songs[0].MusicId, "none"]));
        Assert.Equal((true, true, false), Marks());
        player.Call("jukebox/play", new JukeboxPlayStruct([songs[0].MusicId]));
        Assert.Equal((true, false, false), Marks());

        player.Call("radio/firstplay", new RadioFirstPlayStruct(Top().Radio.RadioId));
        Assert.Equal(0, player.Last<MenuNoticeList>().ListData.Find(static notice => notice.Type == MenuType.NotePc)!.Count);
        Assert.Equal((false, false, false), Marks());
        server.Running.Switches.Set($"skip {Week}");
        Assert.Equal((true, false, false), Marks());
    }

    [Fact]
    public void A_show_is_paid_once_and_better_for_whoever_has_written()
    {
        var first = Top();
        var show = Play(first.Radio.RadioId);
        Assert.Equal((true, false), (show.IsNew, show.IsAdopted));
        Assert.Equal(first.Radio.CharacterIdList, show.RadioTalkList.ListData.Select(static line => line.CharacterId).Distinct());
        Assert.All(show.RadioTalkList.ListData, static line => Assert.Equal(int.Parse(line.CharacterId), int.Parse(line.VoiceId[3..5])));
        Assert.Equal(100, Paid(first.Radio.RadioId).FriendPoint);
        Assert.Equal(0, Paid(first.Radio.RadioId).FriendPoint);
        Assert.False(Play(first.Radio.RadioId).IsNew);

        // The first letter counts; one for a show that is on, or for none, isn't taken.
        Write(first.Recruitment.RadioId, "Toast.");
        Write(first.Recruitment.RadioId, "No, soup!");
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/post", new RadioPostStruct(first.Radio.RadioId, "Too late", false)).ErrorCode);
        player.Refused("radio/post", new RadioPostStruct("none", "Where to?", false));
        player.Refused("radio/collectplay", new RadioPlayStruct(first.Recruitment.RadioId));
        Assert.True(Top().Recruitment.IsPosted);

        server.Running.Switches.Set($"skip {Week}");
        var second = Top();
        Assert.Equal((first.Recruitment.RadioId, first.Recruitment.Theme, first.Radio.RadioNo + 1),
            (second.Radio.RadioId, second.Radio.Theme, second.Radio.RadioNo));
        Assert.False(second.Recruitment.IsPosted);
        var answer = Play(second.Radio.RadioId);
        Assert.True(answer.IsAdopted);
        var prize = Assert.Single(answer.Present.PresentGoodsList.ListData);
        Assert.Equal(prize.Quantity, Paid(second.Radio.RadioId).FreeStone);
        Assert.Equal(0, Paid(second.Radio.RadioId).FreeStone);

        using (var other = new TestPlayer(server).Begin())
            Assert.Equal(answer.RadioTalkList.Count - 4, other.Call("radio/collectplay", new RadioPlayStruct(second.Radio.RadioId)).RadioTalkList.Count);

        // Last week's show may still be on the screen, but no older one.
        server.Running.Switches.Set($"skip {Week}");
        Assert.Equal(answer.RadioTalkList.Count, Play(second.Radio.RadioId).RadioTalkList.Count);
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/collectplay", new RadioPlayStruct(first.Radio.RadioId)).ErrorCode);
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/firstplay", new RadioFirstPlayStruct(first.Radio.RadioId)).ErrorCode);
    }

    [Fact]
    public void A_show_that_comes_again_is_paid_and_new_only_for_whoever_has_written()
    {
        var round = server.Running.Master.Of<RadioShow>().Count * Week;
        var first = Top().Radio;
        Paid(first.RadioId);
        server.Running.Switches.Set($"skip {round}");
        var again = Top().Radio;
        Assert.Equal((first.Theme, false, false), (again.Theme, again.IsNew, Marks().Radio));
        var show = Play(again.RadioId);
        Assert.Equal((true, false), (show.IsNew, show.IsAdopted));
        Assert.Equal(100, Paid(again.RadioId).FriendPoint);

        server.Running.Switches.Set($"skip {round - Week}");
        Write(Top().Recruitment.RadioId, "Toast.");
        server.Running.Switches.Set($"skip {Week}");
        var answer = Top().Radio;
        Assert.Equal((first.Theme, true), (answer.Theme, answer.IsNew));
        Paid(answer.RadioId);
        Assert.False(Top().Radio.IsNew);
    }

    [Fact]
    public void Letters_are_taken_from_Monday_to_Saturday()
    {
        var top = Top();
        var (start, end) = (DateTimeOffset.FromUnixTimeSeconds(long.Parse(top.Recruitment.StartDate)),
            DateTimeOffset.FromUnixTimeSeconds(long.Parse(top.Recruitment.EndDate)));
        Assert.Equal((DayOfWeek.Monday, 0, top.Radio.StartDate), (start.DayOfWeek, start.Hour, top.Recruitment.StartDate));
        Assert.Equal((DayOfWeek.Saturday, 23, 59), (end.DayOfWeek, end.Hour, end.Second));
        Assert.InRange(player.ServerTime, start.ToUnixTimeSeconds(), start.ToUnixTimeSeconds() + Week);
    }

    private (bool Radio, bool Jukebox, bool Feed) Marks() =>
        player.Call<NotePcStruct>("notepc/collect") is var marks ? (marks.IsNewRadio, marks.IsNewJukebox, marks.IsNewSns) : default;

    private int Badge() => player.NoticesOf(MenuType.NotePc);

    private List<JukeboxMusicStruct> Songs() => player.Call<JukeboxTopStruct>("jukebox/collect").MusicList.ListData;

    private RadioTopStruct Top() => player.Call<RadioTopStruct>("radio/collect");

    private RadioPlayStruct Play(string radioId) => player.Call("radio/collectplay", new RadioPlayStruct(radioId));

    private void Write(string radioId, string text) => player.Call("radio/post", new RadioPostStruct(radioId, text, false));

    /// <summary>What hearing a show has added to the player's money.</summary>
    private UserMoneyStruct Paid(string radioId)
    {
        var before = player.Call<UserMoneyStruct>("user/usermoney");
        player.Call("radio/firstplay", new RadioFirstPlayStruct(radioId));
        var after = player.Call<UserMoneyStruct>("user/usermoney");
        return new() { FriendPoint = after.FriendPoint - before.FriendPoint, FreeStone = after.FreeStone - before.FreeStone };
    }
}
