/*
 * Asks a test server for the pages of the notebook and moves its clock by weeks, to see how marks,
 * radio shows and letters change. At a given time there is one show on air and one that takes
 * letters, and a week later the second is on air. The methods at the end wrap the requests; Paid
 * also measures what a report pays, by reading the player's money before and after it. xUnit gives
 * each test its own server and player, so a test starts with unread marks.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>The notebook: the jukebox, the weekly radio show with the players' letters, and the feed.</summary>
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
    public void The_marks_for_new_posts_songs_and_radio_shows_disappear_when_the_player_has_seen_them()
    {
        // The feed is also shown during the first download. That doesn't count as reading it in the notebook, so its mark stays.
        player.Call<SnsTopStruct>("sns/collect");
        Assert.Equal(new(Radio: true, Jukebox: true, Feed: true), Marks());
        Assert.Equal(3, Badge());
        // The same request as before, but Marks has asked for the notebook in the meantime, and
        // this time the feed counts as read.
        player.Call<SnsTopStruct>("sns/collect");
        Assert.Equal(new(Radio: true, Jukebox: true, Feed: false), Marks());

        var songs = Songs();
        Assert.All(songs, static song => Assert.True(song.IsNew));
        Assert.DoesNotContain(songs, static song => song.MusicId == "610000004");
        // Leaves out the first song, so that one song is still new and keeps the mark of the
        // jukebox alive.
        player.Call("jukebox/play", new JukeboxPlayStruct([.. songs.Skip(1).Select(static song => song.MusicId)]));
        Assert.Equal([songs[0].MusicId], Songs().Where(static song => song.IsNew).Select(static song => song.MusicId));
        // One unknown song makes the whole request fail. If the first song were counted as played
        // anyway, the mark checked next would be gone.
        player.Refused("jukebox/play", new JukeboxPlayStruct([songs[0].MusicId, "none"]));
        Assert.Equal(new(Radio: true, Jukebox: true, Feed: false), Marks());
        player.Call("jukebox/play", new JukeboxPlayStruct([songs[0].MusicId]));
        Assert.Equal(new(Radio: true, Jukebox: false, Feed: false), Marks());

        player.Call("radio/firstplay", new RadioFirstPlayStruct(Top().Radio.RadioId));
        // The new count comes along with the reply to radio/firstplay, so the badge goes out
        // without a further request.
        Assert.Equal(0, player.Last<MenuNoticeList>().ListData.Find(static notice => notice.Type == MenuType.NotePc)!.Count);
        Assert.Equal(new(Radio: false, Jukebox: false, Feed: false), Marks());
        server.Running.Switches.Set($"skip {Week}");
        Assert.Equal(new(Radio: true, Jukebox: false, Feed: false), Marks());
    }

    [Fact]
    public void A_radio_show_pays_once_and_gives_a_prize_if_the_players_letter_is_read()
    {
        var first = Top();
        var show = Play(first.Radio.RadioId);
        Assert.True(show.IsNew);
        Assert.False(show.IsAdopted);
        // Distinct yields the idols in the order in which they first speak, so the list must name
        // them in that order too.
        Assert.Equal(first.Radio.CharacterIdList, show.RadioTalkList.ListData.Select(static line => line.CharacterId).Distinct());
        // The characters 3 and 4 of a voice id, counted from 0, are the idol's number with two
        // digits. Parsing makes "07" equal to "7".
        Assert.All(show.RadioTalkList.ListData, static line => Assert.Equal(int.Parse(line.CharacterId), int.Parse(line.VoiceId[3..5])));
        Assert.Equal(100, Paid(first.Radio.RadioId).FriendPoint);
        Assert.Equal(0, Paid(first.Radio.RadioId).FriendPoint);
        Assert.False(Play(first.Radio.RadioId).IsNew);

        // Only the first letter to a show counts. Empty letters, and letters to the current show or to an unknown one, are refused.
        player.Refused("radio/post", new RadioPostStruct(first.Recruitment.RadioId, "", false));
        Assert.False(Top().Recruitment.IsPosted);
        Write(first.Recruitment.RadioId, "Toast.");
        Write(first.Recruitment.RadioId, "No, soup!");
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/post", new RadioPostStruct(first.Radio.RadioId, "Too late", false)).ErrorCode);
        player.Refused("radio/post", new RadioPostStruct("none", "Where to?", false));
        player.Refused("radio/collectplay", new RadioPlayStruct(first.Recruitment.RadioId));
        Assert.True(Top().Recruitment.IsPosted);

        server.Running.Switches.Set($"skip {Week}");
        var second = Top();
        Assert.Equal(first.Recruitment.RadioId, second.Radio.RadioId);
        Assert.Equal(first.Recruitment.Theme, second.Radio.Theme);
        Assert.Equal(first.Radio.RadioNo + 1, second.Radio.RadioNo);
        Assert.False(second.Recruitment.IsPosted);
        var answer = Play(second.Radio.RadioId);
        Assert.True(answer.IsAdopted);
        var prize = Assert.Single(answer.Present.PresentGoodsList.ListData);
        Assert.Equal(prize.Quantity, Paid(second.Radio.RadioId).FreeStone);
        Assert.Equal(0, Paid(second.Radio.RadioId).FreeStone);

        // A player who wrote no letter hears the same show without the four lines that the letter
        // adds.
        using (var other = new TestPlayer(server).Begin())
            Assert.Equal(answer.RadioTalkList.Count - 4, other.Call("radio/collectplay", new RadioPlayStruct(second.Radio.RadioId)).RadioTalkList.Count);

        // The client may still show last week's show, so that one can be played. Older ones can't.
        server.Running.Switches.Set($"skip {Week}");
        Assert.Equal(answer.RadioTalkList.Count, Play(second.Radio.RadioId).RadioTalkList.Count);
        // This is the third week: the second show is last week's by now, and the first one is two
        // weeks old.
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/collectplay", new RadioPlayStruct(first.Radio.RadioId)).ErrorCode);
        Assert.Equal(ErrorCode.Outdated, player.Refused("radio/firstplay", new RadioFirstPlayStruct(first.Radio.RadioId)).ErrorCode);
    }

    [Fact]
    public void A_repeated_radio_show_pays_again_but_is_marked_as_new_only_with_a_letter_of_the_player()
    {
        // The shows start again after the last one. With 4 shows, for example, a round would take
        // 4 * 604800 = 2419200 seconds.
        var round = server.Running.Master.Of<RadioShow>().Count * Week;
        var first = Top().Radio;
        Paid(first.RadioId);
        server.Running.Switches.Set($"skip {round}");
        var again = Top().Radio;
        Assert.Equal(first.Theme, again.Theme);
        Assert.False(again.IsNew);
        Assert.False(Marks().Radio);
        var show = Play(again.RadioId);
        // The two replies differ for a repeat: radio/collect doesn't call it new, but
        // radio/collectplay does until the player has reported this broadcast as heard.
        Assert.True(show.IsNew);
        Assert.False(show.IsAdopted);
        Assert.Equal(100, Paid(again.RadioId).FriendPoint);

        // Stops one week before the third broadcast of the show, which is the week in which it
        // takes letters.
        server.Running.Switches.Set($"skip {round - Week}");
        // A letter of spaces is read out like any other.
        Write(Top().Recruitment.RadioId, "  ");
        server.Running.Switches.Set($"skip {Week}");
        var answer = Top().Radio;
        Assert.Equal(first.Theme, answer.Theme);
        // The repeat without a letter wasn't new. With one it is, until it has been reported as
        // heard.
        Assert.True(answer.IsNew);
        Paid(answer.RadioId);
        Assert.False(Top().Radio.IsNew);
    }

    [Fact]
    public void Letters_to_the_radio_are_accepted_from_Monday_to_Saturday()
    {
        var top = Top();
        // The dates are strings of Unix seconds. FromUnixTimeSeconds returns them with an offset
        // of zero, so the days and hours below are those of UTC.
        var (start, end) = (DateTimeOffset.FromUnixTimeSeconds(long.Parse(top.Recruitment.StartDate)),
            DateTimeOffset.FromUnixTimeSeconds(long.Parse(top.Recruitment.EndDate)));
        Assert.Equal(top.Radio.StartDate, top.Recruitment.StartDate);
        Assert.Equal(new { DayOfWeek = DayOfWeek.Monday, Hour = 0 }, new { start.DayOfWeek, start.Hour });
        Assert.Equal(new { DayOfWeek = DayOfWeek.Saturday, Hour = 23, Second = 59 }, new { end.DayOfWeek, end.Hour, end.Second });
        // The range is the full week and not the time until the end date, because on a Sunday the
        // letters are closed while the week still runs.
        Assert.InRange(player.ServerTime, start.ToUnixTimeSeconds(), start.ToUnixTimeSeconds() + Week);
    }

    private NewMarks Marks()
    {
        // Reading the marks is itself a request for the notebook, so a call of this method can
        // affect what a later request does to the feed's mark.
        var marks = player.Call<NotePcStruct>("notepc/collect");
        return new(marks.IsNewRadio, marks.IsNewJukebox, marks.IsNewSns);
    }

    private int Badge() => player.NoticesOf(MenuType.NotePc);

    private List<JukeboxMusicStruct> Songs() => player.Call<JukeboxTopStruct>("jukebox/collect").MusicList.ListData;

    private RadioTopStruct Top() => player.Call<RadioTopStruct>("radio/collect");

    private RadioPlayStruct Play(string radioId) => player.Call("radio/collectplay", new RadioPlayStruct(radioId));

    private void Write(string radioId, string text) => player.Call("radio/post", new RadioPostStruct(radioId, text, false));

    /// <summary>Reports a show as heard, and returns the friend points and stars that the player gets for it.</summary>
    private UserMoneyStruct Paid(string radioId)
    {
        // The result is a difference, so a repeated report gives 0 although the player still has
        // what the first one paid.
        var before = player.Call<UserMoneyStruct>("user/usermoney");
        player.Call("radio/firstplay", new RadioFirstPlayStruct(radioId));
        var after = player.Call<UserMoneyStruct>("user/usermoney");
        return new() { FriendPoint = after.FriendPoint - before.FriendPoint, FreeStone = after.FreeStone - before.FreeStone };
    }

    /// <summary>Which parts of the notebook are marked as having something new.</summary>
    private sealed record NewMarks(bool Radio, bool Jukebox, bool Feed);
}
