/*
 * Checks how the server starts, ends, repeats and drops lives, and what their results do to
 * records, missions, story chapters and belongings. Each test begins with a new player, who is
 * disposed at the end of the test, before the server. A finish request is accepted only while a
 * live is running, so Sing and the other callers send the start first. The state carries over from
 * live to live within a test, which makes the order of the calls part of what is tested.
 */
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>The server's result of a live.</summary>
public sealed class LiveResultTests : IDisposable
{
    private const string Cake = "10", Song = TestServer.OrdinarySong;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Every_songs_combo_missions_need_at_most_nine_tenths_of_its_notes()
    {
        using var player = new TestPlayer(server).Begin();
        // Checks the hardest combo mission of each song: with 200 notes it may need at most 180.
        // Max throws on an empty sequence, so a song without any combo mission fails as well.
        foreach (var song in player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.SelectMany(static music => music.PlaymusicList.ListData))
            Assert.InRange(song.PlaymusicMissionList.ListData.Where(static mission => mission.MissionType == PlaymusicMissionType.Combo)
                .Max(static mission => mission.NeedValue), 1, server.Running.Master.NotesIn(server.Running.Master.Of<Playmusic>()[song.PlaymusicId]) * 0.9);
    }

    [Fact]
    public void A_live_has_only_one_result_and_each_mission_of_a_song_pays_only_once()
    {
        using var player = new TestPlayer(server).Begin();
        // The lowest score that reaches rank B, so half of it is certain to be worse in the second
        // live.
        var good = LiveCalls.RanksOf(server.Running.Master.Of<Playmusic>()[Song], server.Running.Master).Single(static rank => rank.Rank == RankType.B).Score;
        var stones = player.Call<UserMoneyStruct>("user/usermoney").FreeStone;
        // No live has been started yet, so there is nothing to finish.
        player.Refused("live/livefinishstructnew", Played(good));
        var first = Sing(player, Played(good), LiveBoostType.TwoBoost);
        // The boost doubles the plain 50 experience and 5 friend points that the second live
        // brings. The Pre values describe the record before this live, so both are still 0.
        Assert.Equal(new { PreHighScore = 0, PreAttainsCount = 0, Exp = 100, FriendPoint = 10 },
            new { first.PreHighScore, first.PreAttainsCount, first.Exp, first.FriendPoint });
        // The first live is over, and this is a new request, not the earlier one sent again, so it
        // gets no stored reply.
        player.Refused("live/livefinishstructnew", Played(good));
        Assert.Equal(stones + 5, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);

        // The score is lower, and the same missions of the song are completed as before.
        var second = Sing(player, Played(good / 2), LiveBoostType.None);
        Assert.Equal(new { PreHighScore = good, PreAttainsCount = 1, Exp = 50, FriendPoint = 5 },
            new { second.PreHighScore, second.PreAttainsCount, second.Exp, second.FriendPoint });
        // Still only 5 more than at the beginning: the missions completed again in the second live
        // pay nothing.
        Assert.Equal(stones + 5, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        var record = player.Call<SelectMusicList>("music/selectmusiclistnew").ListData
            .SelectMany(static music => music.PlaymusicList.ListData).First(song => song.PlaymusicId == Song).UserPlaymusicRecord;
        // The best score and rank remain from the first live, while the number of attempts counts
        // both.
        Assert.Equal(new { MaxScore = good, AttainsCount = 2, ScoreRank = RankType.B, ClearType = PlaymusicClearType.Clear },
            new { record.MaxScore, record.AttainsCount, record.ScoreRank, record.ClearType });
    }

    [Fact]
    public void A_result_that_arrives_again_gets_the_same_reply_and_changes_nothing()
    {
        using var player = new TestPlayer(server).Begin();
        var running = player.Call("event/collectEventMusic", new EventMusicList()).EventId;
        // A song of the running event is needed so that the reply also contains the record of
        // event rewards, which makes it a reply of several records.
        var song = server.Running.Master.Of<EventMusic>().First(row => row.EventIds.Contains(running)).PlaymusicId;
        player.Call("live/livestartstructnew", new LiveStartStruct(song, new(1), new(), isAuto: false, LiveBoostType.TwoBoost));
        player.Call("live/livefinishstructnew", Played(500_000));
        // Kept as text, because player.Records changes with each later call.
        var (request, reply) = (player.Request, Written());
        Assert.Contains(player.Records, static record => record is EventEarnRewardStruct);
        var gold = player.Call<UserMoneyStruct>("user/usermoney").Gold;
        // The reply must outlast a restart, so it isn't enough for the server to keep it in
        // memory.
        server.Restart();
        player.Repeat(request);
        Assert.Equal(reply, Written());
        // Even a very late one doesn't end the next live.
        player.Call("live/livestartstructnew", new LiveStartStruct(Song, new(1), new(), isAuto: false, LiveBoostType.None));
        player.Repeat(request);
        Assert.Equal(reply, Written());
        Assert.Equal(gold, player.Call<UserMoneyStruct>("user/usermoney").Gold);
        // The live started above can still be finished and has its own score of 0, not the 500,000
        // of the repeated request.
        Assert.Equal(0, player.Call("live/livefinishstructnew", Played(0)).Score);

        // Writes all records with their fields in order, so that the comparison notices any
        // difference in the whole reply.
        string Written() => string.Join('\n', player.Records.Select(FieldJson.WriteObject));
    }

    /// <summary>
    /// One good among 99 perfect notes still makes a full combo when the player plays, but only a
    /// plain clear in an automatic live. With nothing but perfect notes, both get the best type. A
    /// live with 100 misses counts as cleared too. The score is 0 in each case, so the rank is
    /// None.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 0, false, PlaymusicClearType.PerfectFullCombo)]
    [InlineData(100, 0, 0, true, PlaymusicClearType.PerfectFullCombo)]
    [InlineData(99, 1, 0, false, PlaymusicClearType.FullCombo)]
    [InlineData(99, 1, 0, true, PlaymusicClearType.Clear)]
    [InlineData(0, 0, 100, false, PlaymusicClearType.Clear)]
    public void A_finished_live_is_cleared_and_is_a_full_combo_without_misses(int perfect, int good, int miss, bool isAuto, PlaymusicClearType expected)
    {
        using var player = new TestPlayer(server).Begin();
        var result = Sing(player, new(perfect, 0, good, miss, 0, 0), LiveBoostType.None, isAuto);
        Assert.Equal((expected, RankType.None), (result.ClearType, result.Rank));
        // The client reads these fields in every result, so they must be there even if they are empty.
        Assert.True(result is { Items: not null, UnLockMusicList: not null, UnLockMainScenario.ScenarioId: "", RankUp: { UnLockMusicList: not null, UnLockScenarioList: not null }, Supporter.PlayerId: "" });
    }

    [Fact]
    public void The_first_song_after_a_chapters_last_episode_opens_the_next_chapter()
    {
        using var player = new TestPlayer(server).Begin();
        string[] chapter = ["350010101", "350010102", "350010103", "350010104", "350010105"];
        foreach (var id in chapter)
        {
            // A live sung before the chapter's last episode has been read opens nothing, and it
            // doesn't count in advance for the song needed later.
            Assert.Equal("", Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario!.ScenarioId);
            var end = player.Call("scenario/finish", new ScenarioProgressStruct { ScenarioId = id, ScenarioStatus = ScenarioStatusType.End });
            // The expected value is the episode after the one just read: 350010102 opens
            // 350010103. After the last one nothing is left, so the list must be empty.
            Assert.Equal(chapter.SkipWhile(read => read != id).Skip(1).Take(1), end.UnLockScenarioList!.ListData.Select(static opened => opened.ScenarioId));
            Assert.Empty(end.UnLockMusicList!.ListData);
        }
        // The next chapter stays closed although all episodes are read, because the song is still
        // missing.
        Assert.Equal(StatusCode.Error, player.Call("scenario/play", new ScenarioPlayStruct("350010201")).StatusCode);
        player.Call<ScenarioTopStruct>("scenario/collect");
        var heading = player.Last<MainScenarioList>().ListData.Find(static story => story is { PartNo: 1, ChapterNo: 2, ScenarioNo: 0 })!;
        Assert.False(heading.IsUnlocked);
        Assert.Equal(["Sing one more song."], heading.Description);

        // The result must name the chapter's heading, not its first episode. If it names nothing,
        // the default pair makes the comparison fail.
        Assert.Equal((heading.ScenarioId, heading.Title),
            Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario is { } opened ? (opened.ScenarioId, opened.Title) : default);
        player.Call("scenario/play", new ScenarioPlayStruct("350010201"));
        // The chapter is announced only once, so another live must not show it again.
        Assert.Equal("", Sing(player, Played(0), LiveBoostType.None).UnLockMainScenario!.ScenarioId);
    }

    [Fact]
    public void A_live_whose_start_reply_was_lost_costs_nothing_but_an_abandoned_live_does()
    {
        using var player = new TestPlayer(server).Begin();
        var before = Owned();
        Start();
        // An update directly after the start is taken as a sign that the client never got the
        // reply. The live is dropped without cost, so the finish below is refused.
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(before, Owned());
        player.Refused("live/livefinishstructnew", Played(110_000));
        Start();
        // This request between start and update is the difference from the first attempt: the
        // client went on after the start, so the live counts as abandoned, and stamina and cake
        // are lost.
        player.Call("event/collectEventMusic", new EventMusicList());
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(new(before.Stamina - server.Running.Master.Of<Playmusic>()[Song].Stamina, before.Cakes - 1), Owned());

        void Start() =>
            player.Call("live/livestartstructnew",
                new LiveStartStruct(Song, new(1), new() { ListData = [new() { ItemId = Cake }] }, isAuto: false, LiveBoostType.None));

        // The item list may have no entry for the cake, which counts as 0.
        Belongings Owned() =>
            new(player.Call<UserParameterStruct>("user/userparameter").Stamina,
                player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == Cake)?.Quantity ?? 0);
    }

    /// <summary>
    /// The score is the only figure that varies, so results differ by it alone. The fourth number
    /// is the misses, so these lives are never full combos.
    /// </summary>
    private static LiveFinishStruct Played(int score) => new(80, 10, 5, 5, score, 30);

    private LiveFinishStruct Sing(TestPlayer player, LiveFinishStruct played, LiveBoostType boost, bool isAuto = false)
    {
        player.Call("live/livestartstructnew", new LiveStartStruct(Song, new(1), new(), isAuto, boost));
        return player.Call("live/livefinishstructnew", played);
    }

    /// <summary>
    /// As a record it is compared by value, so one assertion checks both figures.
    /// </summary>
    private sealed record Belongings(int Stamina, int Cakes);
}
