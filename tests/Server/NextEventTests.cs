/*
 * Copies the server's tables to a temporary folder, puts rows for a second event into the copy and
 * starts a server on it, so that the tests can move the clock across the change of events. A test
 * moves the clock with GoTo, acts through the player's requests, and reads the replies or the
 * records that came with them. xUnit creates a new instance for each test case, so the cases share
 * neither server nor files. Dispose also fails a test if the server has noted a failure.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>One event follows another: the server's tables contain a second event here, which begins in May 2026 and has no story.</summary>
public sealed class NextEventTests : IDisposable
{
    private const string First = "800000001", Next = "800000009", OldSong = "6100000021", NewSong = "6100000031", Medal = "4";
    private const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>Unix time of the first of May 2026.</summary>
    private const long May = 1_777_593_600;

    /// <summary>
    /// The first cell is the key of a row, and ids tie the rows together: goods 901 name shop 90,
    /// and shop 90 names the new event. The tests expect shop "90", so an id can't be changed in
    /// one place alone.
    /// </summary>
    private static readonly (string Table, string Row)[] rows =
    [
        ("PointEvent", $"{Next} | 2026-05"), ("EventMusic", $"{OldSong} | {First}"), ("EventMusic", $"{NewSong} | {Next}"),
        ("EventCard", $"100101 | {Next} | 2000"),
        ("EventReward", $"901 | {Next} | 10 | 101x7"), ("LiveDrop", $"90 | None | None | {Next} | {Medal}x5"),
        ("Lottery", $"90 | Ticket | 8 | Month | 0 | 77 | 15 | 6 | 2 | 0 | false | {Next}"), ("LotteryTheme", "90 | 90 | 8 1 6 |"),
        ("LotteryDraw", $"90 | 90 | 1 | {Medal}x1 | N |"), ("MedalShop", $"90 | Event | {Next}"), ("MedalGoods", "901 | 90 | 2x1 | 1 | 0 | 0"),
        ("BannerStruct", $"90 | 1 | Event | {Next}"), ("Announcement", $"90 | Event | 01..31 | {Next}"),
    ];

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-events-").FullName;
    private readonly GameServer server;
    private readonly TestPlayer player;

    public NextEventTests()
    {
        var tables = Path.Combine(Desktop.ProgramFolders.Content, "Server");
        foreach (var file in Directory.EnumerateFiles(tables, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, "Server", Path.GetRelativePath(tables, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        foreach (var (table, row) in rows)
        {
            // The game's own row may have the same key, such as that of a song which counts for its event.
            var file = Path.Combine(folder, "Server", table + ".txt");
            // Drops the line with the same key and appends the new row. ReadAllLines has closed
            // the file before it is written. EventMusic gets two rows, and the second pass keeps
            // the first one because its key differs.
            File.WriteAllLines(file, [.. File.ReadAllLines(file).Where(line => KeyOf(line) != KeyOf(row)), row]);
        }
        server = new(new()
        {
            Clock = new ManualClock(),
            IsClockManual = true,
            StateFolder = Path.Combine(folder, "state"),
            ContentFolder = folder,
            DownloadFolder = folder,
        });
        _ = server.Start();
        server.Switches.Set("player passenger EventPoints.Stories=380001002");
        player = new TestPlayer(() => server.Url).Begin();
    }

    /// <summary>
    /// The key is the text before the first bar: "901 | 90 | 2x1" gives "901". A line without a bar
    /// is its own key.
    /// </summary>
    private static string KeyOf(string row) => row.Split('|')[0].Trim();

    public void Dispose()
    {
        player.Dispose();
        // Reads the failures while the server still exists, but checks them last. An assertion
        // that throws earlier would leave the server running and the folder on the disk.
        var failures = server.Failures.All;
        server.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(failures);
    }

    /// <param name="running">Id of the event that must be the running one.</param>
    /// <param name="times">The times that the clock shows one after the other. Those before the last one were wrong.</param>
    [Theory]
    [InlineData(Next, May)]
    [InlineData(Next, May + 40 * Day)]
    [InlineData(First, May - 1)]
    [InlineData(First, May, May - 1)]
    [InlineData(First, 0L)]
    public void Only_what_belongs_to_the_running_event_is_shown(string running, params long[] times)
    {
        // Going to May and then back to May - 1 shows that the running event follows from the
        // clock at the time of a request, and that the later event isn't kept.
        foreach (var time in times) GoTo(time);
        Assert.Equal(running, Assert.Single(player.Call<EventList>("event/collect").ListData).Id);
        var songs = player.Call<EventMusicList>("event/collectEventMusic");
        // For the new event this expects (Next, false, true): the old song has left the list and
        // the new one is in it.
        Assert.Equal((running, running == First, running == Next), (songs.EventId, Counts(OldSong), Counts(NewSong)));
        var banners = player.Call<HomeStruct>("home/collect").BannerList!.ListData;
        Assert.Equal(running, $"{Assert.Single(banners, static banner => banner.Type == BannerType.Event).Value}");
        var lottery = Assert.Single(player.Call<GachaTopStruct>("gacha/lineup").GachaList.ListData, static open => open.ItemId == Medal);
        Assert.Equal(lottery.GachaId, player.Call("event/top", new EventTopStruct { Id = running }).EventGachaId);
        var shop = Assert.Single(player.Call<MedalShopList>("medalshop/collect").ListData, static open => open.Type == MedalShopType.Event);
        Assert.Equal(running == Next ? "90" : "3", shop.MedalShopId);
        Assert.All(player.Last<MedalShopGoodsList>().ListData, goods => Assert.True(goods.MedalShopId is "1" or "2" || goods.MedalShopId == shop.MedalShopId));

        bool Counts(string song) => songs.ListData.Exists(row => row.PlaymusicId == song);
    }

    [Fact]
    public void A_live_at_the_change_of_events_counts_for_the_new_one_and_the_points_of_the_old_one_stay()
    {
        GoTo(May - Minute);
        Assert.Equal(First, Sing(OldSong, meanwhile: 0));
        var points = PointsIn(First);
        // Starts about a minute before the change and ends about a minute after it. The time of
        // the finish decides, so even a song of the first event earns points for the new one.
        Assert.Equal(Next, Sing(OldSong, meanwhile: 2 * Minute));
        Assert.Equal(Next, Sing(NewSong, meanwhile: 2 * Hour));
        // More than two hours after the change, the old song earns nothing, which Sing reports as
        // an empty string.
        Assert.Equal("", Sing(OldSong, meanwhile: 0));
        Assert.Equal(0, PointsIn(First));
        GoTo(May - Minute);
        // While the new event ran, the total read as 0, but the points were kept and are back
        // before the change.
        Assert.Equal(points, PointsIn(First));

        int PointsIn(string id) => player.Call("event/totalPoint", new EventTotalPointStruct { EventId = id }).TotalPoint;
    }

    [Fact]
    public void Medals_pay_for_the_lottery_of_their_event_until_an_hour_after_the_next_one_has_begun()
    {
        GoTo(May - Minute);
        server.Switches.Set($"give {Medal} 20");
        var draw = player.Call<GachaTopStruct>("gacha/lineup").GachaList.ListData.Find(static open => open.ItemId == Medal)!;
        var request = new GachaPlayStruct(draw.GachaId, draw.PlayCountList.ListData[0].PlayCount, draw.PlayCountList.ListData[0].No);
        GoTo(May + Minute);
        Assert.Equal(request.PlayCount, player.Call("gacha/draw", request).CardList.Count);
        GoTo(May + 2 * Hour);
        // The same request was accepted one minute after the change and is refused two hours after
        // it, so the checks lie on either side of the hour.
        player.Refused("gacha/draw", request);
    }

    [Fact]
    public void Each_event_is_introduced_once_even_without_a_story_and_the_stories_of_the_last_one_are_open_to_all()
    {
        Assert.Contains(Stories(), static story => !story.IsUnlocked);
        GoTo(May);
        Assert.True(IsInitial());
        var top = player.Call("event/top", new EventTopStruct { Id = Next });
        Assert.Equal((true, ""), (top.IsInitial, top.EventScenarioStruct?.ScenarioId ?? ""));
        // Asking for the total points ends the introduction, so event/top must be called before
        // this to still report IsInitial as true.
        player.Call("event/totalPoint", new EventTotalPointStruct { EventId = Next });
        Assert.False(IsInitial());
        Assert.All(Stories(), static story => Assert.Equal((true, $"{May - 1}"), (story.IsUnlocked, story.EndDate)));
        // The screen of the ended event returns to the home screen, because its end is over.
        Assert.Equal(($"{May - 1}", false), (Of(First).EndAt, Of(First).IsInitial));
        GoTo(May - Day);
        Assert.False(IsInitial());

        bool IsInitial() => player.Call<EventList>("event/collect").ListData[0].IsInitial;

        EventTopStruct Of(string id) => player.Call("event/top", new EventTopStruct { Id = id });

        List<EventScenarioStruct> Stories() => player.Call<EventScenarioList>("scenario/collect").ListData.FindAll(static story => story.EventId == First);
    }

    [Fact]
    public void The_first_reply_after_the_change_contains_the_cards_whose_event_bonus_has_begun_or_ended()
    {
        server.Switches.Set("give 100402 1");
        player.Call<UserCardList>("card/collect");
        GoTo(May);
        // GoTo logs in before it moves the clock, so this is the first request after the change.
        // It asks for the user, and the changed cards come along as records.
        player.Call<UserStruct>("user/user");
        // The added row gives 100101 its 2000, and the other two have lost their bonus: an empty
        // list sums to 0. Distinct merges copies of a card, and Order removes the influence of the
        // reply's order.
        Assert.Equal([("100101", 2000), ("100402", 0), ("100601", 0)], player.Records.OfType<UserCardStruct>()
            .Select(static card => (card.BaseCardId, card.EventBonusList.ListData.Sum(static bonus => bonus.Magnification))).Distinct().Order());
    }

    private void GoTo(long time)
    {
        // The login comes before the skip, so that the next request is the first one at the new
        // time. The skip is a difference in seconds and may be negative: from May to May - 1 it is
        // "skip -1".
        player.LogIn();
        server.Switches.Set($"skip {time - player.ServerTime}");
    }

    /// <summary>Plays a song, and returns the event for which it counts.</summary>
    private string Sing(string song, long meanwhile)
    {
        player.Call("live/livestartstructnew", new LiveStartStruct(song, new(1), new(), false, LiveBoostType.None));
        server.Switches.Set($"skip {meanwhile}");
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        return player.Records.OfType<EventEarnRewardStruct>().LastOrDefault()?.EventId ?? "";
    }
}
