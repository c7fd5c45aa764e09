using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What the server makes of a song.</summary>
public sealed class LiveResultTests : IDisposable
{
    private const string Cake = "10";

    private readonly TestServer server = new();

    private string Song => server.OrdinarySong;

    public void Dispose() => server.Dispose();

    [Fact]
    public void Every_combo_that_brings_something_can_be_sung_in_every_song()
    {
        using var player = new TestPlayer(server).Begin();
        foreach (var song in player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.SelectMany(static music => music.PlaymusicList.ListData))
            Assert.InRange(song.PlaymusicMissionList.ListData.Where(static mission => mission.MissionType == PlaymusicMissionType.Combo)
                .Max(static mission => mission.NeedValue), 1, server.Running.Master.NotesIn(server.Running.Master.Of<Playmusic>()[song.PlaymusicId]) * 0.9);
    }

    [Fact]
    public void A_song_counts_once_by_its_start_and_new_missions_pay_once()
    {
        using var player = new TestPlayer(server).Begin();
        var good = LiveCalls.RanksOf(server.Running.Master.Of<Playmusic>()[Song], server.Running.Master).Single(static rank => rank.Rank == RankType.B).Score;
        var stones = player.Call<UserMoneyStruct>("user/usermoney").FreeStone;
        player.Refused("live/livefinishstructnew", Played(good));
        var first = Sing(player, Played(good), LiveBoostType.TwoBoost);
        Assert.Equal((0, 0, 100, 10), (first.PreHighScore, first.PreAttainsCount, first.Exp, first.FriendPoint));
        player.Refused("live/livefinishstructnew", Played(good));
        Assert.Equal(stones + 5, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);

        // Worse, and the same missions as before.
        var second = Sing(player, Played(good / 2), LiveBoostType.None);
        Assert.Equal((good, 1, 50, 5), (second.PreHighScore, second.PreAttainsCount, second.Exp, second.FriendPoint));
        Assert.Equal(stones + 5, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        var record = player.Call<SelectMusicList>("music/selectmusiclistnew").ListData
            .SelectMany(static music => music.PlaymusicList.ListData).First(song => song.PlaymusicId == Song).UserPlaymusicRecord;
        Assert.Equal((good, 2, RankType.B, PlaymusicClearType.Clear), (record.MaxScore, record.AttainsCount, record.ScoreRank, record.ClearType));
    }

    [Theory]
    [InlineData(100, 0, 0, false, PlaymusicClearType.PerfectFullCombo)]
    [InlineData(100, 0, 0, true, PlaymusicClearType.PerfectFullCombo)]
    [InlineData(99, 1, 0, false, PlaymusicClearType.FullCombo)]
    [InlineData(99, 1, 0, true, PlaymusicClearType.Clear)]
    [InlineData(0, 0, 100, false, PlaymusicClearType.Clear)]
    public void Whoever_plays_to_the_end_has_cleared_the_song(int perfect, int good, int miss, bool isAuto, PlaymusicClearType expected)
    {
        using var player = new TestPlayer(server).Begin();
        var result = Sing(player, new(perfect, 0, good, miss, 0, 0), LiveBoostType.None, isAuto);
        Assert.Equal((expected, RankType.None), (result.ClearType, result.Rank));
        // Whatever the client reads is there, if only empty.
        Assert.True(result is { Items: not null, UnLockMusicList: not null, UnLockMainScenario.ScenarioId: "", RankUp: { UnLockMusicList: not null, UnLockScenarioList: not null }, Supporter.PlayerId: "" });
    }

    [Fact]
    public void The_first_song_after_a_chapters_last_episode_opens_the_next_chapter()
    {
        using var player = new TestPlayer(server).Begin();
        string[] chapter = ["350010101", "350010102", "350010103", "350010104", "350010105"];
        foreach (var id in chapter)
        {
            Assert.Equal("", Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario!.ScenarioId);
            var end = player.Call("scenario/finish", new ScenarioProgressStruct { ScenarioId = id, ScenarioStatus = ScenarioStatusType.End });
            Assert.Equal(chapter.SkipWhile(read => read != id).Skip(1).Take(1), end.UnLockScenarioList!.ListData.Select(static opened => opened.ScenarioId));
            Assert.Empty(end.UnLockMusicList!.ListData);
        }
        Assert.Equal(StatusCode.Error, player.Call("scenario/play", new ScenarioPlayStruct("350010201")).StatusCode);
        player.Call<ScenarioTopStruct>("scenario/collect");
        var heading = player.Last<MainScenarioList>().ListData.Find(static story => story is { PartNo: 1, ChapterNo: 2, ScenarioNo: 0 })!;
        Assert.False(heading.IsUnlocked);
        Assert.Equal(["Sing one more song."], heading.Description);

        Assert.Equal((heading.ScenarioId, heading.Title),
            Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario is { } opened ? (opened.ScenarioId, opened.Title) : default);
        player.Call("scenario/play", new ScenarioPlayStruct("350010201"));
        Assert.Equal("", Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario!.ScenarioId);
    }

    [Fact]
    public void A_start_whose_answer_was_lost_costs_nothing_and_one_that_was_left_does()
    {
        using var player = new TestPlayer(server).Begin();
        var (stamina, cakes) = Owned();
        Start();
        player.Call<EmptyStruct>("data/update");
        Assert.Equal((stamina, cakes), Owned());
        player.Refused("live/livefinishstructnew", Played(110_000));
        Start();
        player.Call("event/collectEventMusic", new EventMusicList());
        player.Call<EmptyStruct>("data/update");
        Assert.Equal((stamina - 5, cakes - 1), Owned());

        void Start() =>
            player.Call("live/livestartstructnew",
                new LiveStartStruct(Song, new(1), new() { ListData = [new() { ItemId = Cake }] }, isAuto: false, LiveBoostType.None));

        (int, int) Owned() =>
            (player.Call<UserParameterStruct>("user/userparameter").Stamina,
                player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == Cake)?.Quantity ?? 0);
    }

    private static LiveFinishStruct Played(int score) => new(80, 10, 5, 5, score, 30);

    private LiveFinishStruct Sing(TestPlayer player, LiveFinishStruct played, LiveBoostType boost, bool isAuto = false)
    {
        player.Call("live/livestartstructnew", new LiveStartStruct(Song, new(1), new(), isAuto, boost));
        return player.Call("live/livefinishstructnew", played);
    }
}
