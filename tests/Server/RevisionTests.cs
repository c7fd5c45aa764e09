using Microsoft.Data.Sqlite;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What was kept under another clock, or beside other tables, keeps nobody from playing.</summary>
public sealed class RevisionTests : IDisposable
{
    private const int Day = 86_400;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public RevisionTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Cards_items_and_songs_that_no_table_knows_are_passed_over_and_come_back_with_their_rows()
    {
        (string Id, string Unknown)[] changes = [("100101", "199999"), ("\"10\":", "\"9999\":"), ("6100000011", "6109999999"), ("\"OfferId\":\"1\"", "\"OfferId\":\"77\"")];
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "10" }] }, false, LiveBoostType.None));
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        Play();
        var (cards, items) = (Cards(), Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);

        Rewrite(changes);
        Begin();
        Assert.Equal(cards.Skip(1), Cards());
        Assert.Equal(items - 1, Items());
        Assert.Equal("2", player.Call<UserStruct>("user/user").UserCardId);
        Assert.Equal("0", player.Call<UserDeckList>("deck/collect").ListData[0].UserDeckSlotList.ListData[0].UserCardId);
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));

        Rewrite([.. changes.Select(static change => (change.Unknown, change.Id))]);
        Begin();
        Assert.Equal(cards.Order(), Cards().Order());
        Assert.Equal(items, Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);
    }

    /// <summary>Cards had levels and forms of their own before there were training boards, and event stories opened by the day.</summary>
    [Theory]
    [InlineData(""" "Level":40,"SkillLevel":2,"IsEnhanced":true,"ShowsFirstForm":true """, true, 2, true)]
    [InlineData(""" "Level":1,"SkillLevel":1,"IsEnhanced":true """, true, 1, false)]
    [InlineData(""" "Level":10,"SkillLevel":2,"IsEnhanced":false """, false, 2, true)]
    [InlineData(""" "Level":0,"SkillLevel":1,"IsEnhanced":false """, false, 1, false)]
    public void Cards_from_before_their_boards_keep_skill_form_and_story(string old, bool isEnhanced, int skillLevel, bool hasStory)
    {
        Begin();
        Rewrite([("\"CardId\":\"100101\",\"Squares\":[],\"ShowsFirstForm\":false", "\"CardId\":\"100101\"," + old)]);
        Begin();
        Check();
        // What was made of it is kept, and made once.
        server.Restart();
        Begin();
        Check();

        void Check()
        {
            var card = player.Call<UserCardList>("card/collect").ListData.Single(static card => card.UserCardId == "1");
            Assert.Equal(isEnhanced, card.EnhanceType == CardEnhanceType.Enhance);
            Assert.Equal(isEnhanced && !old.Contains("ShowsFirstForm"), card.DisplayEnhanceType == CardEnhanceType.Enhance);
            Assert.Equal(skillLevel, card.SkillLevel);
            Assert.Equal(old.Contains("\"Level\":0"), card.Level == 0);
            Assert.Equal(hasStory, player.Call<SecretScenarioList>("scenario/collect").ListData.Single(static story => story.ScenarioId == "371001012").IsUnlocked);
        }
    }

    [Fact]
    public void Event_points_from_before_they_brought_stories_bring_them_too()
    {
        player.Call("event/top", new EventTopStruct { Id = "800000001" });
        var points = server.Running.Master.Of<EventStory>()["380001002"].RequiredPoint;
        Rewrite([("\"Months\":{},\"Stories\"", $"\"Totals\":{{\"800000001\":{points}}},\"Stories\"")]);
        Begin();
        Assert.Equal([true, true, false], player.Call<EventScenarioList>("scenario/collect").ListData.Where(static story => story.EventId == "800000001").Select(static story => story.IsUnlocked));
    }

    /// <summary>Full scores were lower, an event's rewards came within days, and most stories were open from the start.</summary>
    [Fact]
    public void Who_has_played_since_before_it_took_longer_loses_nothing_and_gets_nothing_twice()
    {
        Sing();
        Begin();
        server.Restart(file =>
        {
            Run(file, "UPDATE documents SET text = replace(text, '\"ScoreRank\":0', '\"ScoreRank\":4') WHERE key LIKE 'player/%/MusicRecords'");
            Run(file, "UPDATE documents SET text = replace(text, ',\"OpenBefore\":[]', '') WHERE key LIKE 'player/%'");
            Run(file, $"INSERT OR REPLACE INTO documents VALUES ('player/{player.UserId}/EventPoints', $text)", ("$text", $$$"""{"Months":{"{{{Calendar.MonthOf(player.ServerTime)}}}":{"800000001":26000}},"Stories":[]}"""));
            Run(file, "DELETE FROM documents WHERE key LIKE 'player/%/GivenRewards'");
        });
        Begin();
        Assert.Equal(RankType.S, Record().ScoreRank);
        Assert.Equal("", player.Last<SelectMusicList>().ListData.Find(static song => song.MusicId == "610000006")!.UnlockText);
        Assert.All(player.Call<SideScenarioList>("scenario/collect").ListData.Where(static story => story.ScenarioNo == 1), static story => Assert.True(story.IsUnlocked));
        Assert.Equal(Enumerable.Range(1, 10), Given());
        var stars = player.Call<UserMoneyStruct>("user/usermoney").FreeStone;

        Sing();
        Assert.Equal(RankType.S, Record().ScoreRank);
        // Those of the event's eleventh reward.
        Assert.Equal(stars + 30, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        Assert.Equal(Enumerable.Range(1, 13), Given());

        void Sing()
        {
            player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
            player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 10_000, 0));
        }

        UserPlaymusicRecordStruct Record() => player.Call<SelectMusicList>("music/selectmusiclistnew").ListData[0].PlaymusicList.ListData[0].UserPlaymusicRecord;
        IEnumerable<int> Given() => player.Call("event/rewards", new EventRewardList { EventId = "800000001" }).ListData.Where(static reward => reward.Category != EventRewardType.Story && reward.IsReceived).Select(static reward => reward.RewardId);
    }

    /// <summary>What belongs to a day, a week or a month stood beside the last moment once. This one is the first of April.</summary>
    [Fact]
    public void What_was_kept_with_its_last_moment_is_found_under_its_day_week_and_month()
    {
        const long Now = 1775044800;
        (string Word, object Value)[] values = [("NOW", Now), ("WEEK", Calendar.WeekOf(Now)), ("SENT", (int)FriendType.SendingFriendRequest), ("ASKS", (int)FriendType.PendingFriendRequest)];
        Begin();
        (string Part, string Text)[] parts =
        [
            ("CountedDeeds", """{"Tallies":{"0":{"Total":9,"ThisMonth":7,"ThisWeek":3,"Today":1,"LastAt":NOW}}}"""),
            ("EventPoints", """{"Totals":{"800000001":1240},"LastAt":NOW,"Stories":[]}"""),
            ("ReceivedMissions", """{"Missions":{"101":WEEK},"Groups":{"Beginner":0}}"""),
            ("Spending", """{"LimitType":1,"LastAt":NOW,"InMonth":480,"Bought":{"12":1}}"""),
            ("MedalPurchases", """{"Bought":{"101":{"Total":5,"Today":2,"LastAt":NOW}},"Seen":[]}"""),
            ("Belongings", """{"Quantities":{"4":7,"101":50},"EventMonth":24316,"Ended":{"4":30}}"""),
            ("OfferBoard", """{"LastId":3,"NextAt":NOW,"Waiting":[{"Id":"1","OfferId":"1","ToldAt":5,"IsPlayed":false},{"Id":"3","OfferId":"3","ToldAt":0,"IsPlayed":false}]}"""),
            ("Appearances", """{"CountedAt":NOW,"Today":10}"""),
            ("Acquaintances", """{"Players":{"700000002":{"Type":SENT,"Since":NOW},"700000009":{"Type":ASKS,"Since":0}}}"""),
        ];
        server.Restart(file =>
        {
            foreach (var (part, text) in parts) Run(file, $"INSERT OR REPLACE INTO documents VALUES ('player/{player.UserId}/{part}', $text)", ("$text", values.Aggregate(text, static (text, value) => text.Replace(value.Word, $"{value.Value}"))));
        });
        player.LogIn();
        // What was made of it is kept like this.
        for (var i = 0; i < 2; i++)
        {
            var song = player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData.Find(static mission => mission.MissionId.StartsWith("101-"))!;
            Assert.Equal((3, true), (song.Count, song.IsReceived));
            Assert.Equal(1240, player.Call("event/totalPoint", new EventTotalPointStruct { EventId = "800000001" }).TotalPoint);
            Assert.True(player.Call<PanelMissionTopStruct>("mission/collectpanel").PanelMissionGroupList.ListData[0].IsReceived);
            Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
            player.Call<MedalShopList>("medalshop/collect");
            Assert.Equal((5, 2), player.Last<MedalShopGoodsList>().ListData.Find(static goods => goods.MedalShopGoodsId == "101") is { } goods ? (goods.BoughtQuantity, goods.TodayBoughtQuantity) : default);
            Assert.Equal(7, player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")!.Quantity);
            Assert.Equal([("1", false), ("3", true), ("4", true)], player.Call<OfferList>("offer/collect").ListData.SkipLast(1).Select(static offer => (offer.UserOfferId, offer.IsNew)));
            Assert.Equal("700000002", Assert.Single(player.Call("friend/collect", new FriendListStruct { FriendType = FriendType.SendingFriendRequest }).FriendList.ListData).PlayerId);
            player.Call("sns/update", new SnsContentUpdateList());
            server.Restart();
            player.LogIn();
        }
        Skip(-Day);
        player.LogIn();
        Assert.Equal(30, player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")!.Quantity);
    }

    [Fact]
    public void A_damaged_part_that_was_kept_in_another_form_is_passed_over_too()
    {
        server.Restart(file => Run(file, $"INSERT OR REPLACE INTO documents VALUES ('player/{player.UserId}/OfferBoard', $text)", ("$text", """{"LastId":3,"NextAt":1775044800,"Waiting":[{"I,":"1","OfferId":"1","ToldAt":5,"IsPlayed":false},{"Id":"3","OfferId":"3","ToldAt":0,"IsPlayed":false}]}""")));
        player.LogIn();
        Assert.Contains(player.Call<OfferList>("offer/collect").ListData, static offer => offer.UserOfferId == "3");
    }

    /// <summary>He has played since before there were presents, and events with points.</summary>
    [Fact]
    public void Who_comes_back_finds_what_is_not_over_for_him_and_reads_on()
    {
        Begin();
        server.Restart(static file => Run(file, "DELETE FROM documents WHERE key LIKE 'player/%/PresentBox' OR key LIKE 'player/%/EventPoints' OR key LIKE 'player/%/EventNews'"));
        Skip(Day);
        Begin();
        Assert.DoesNotContain(player.Call<PresentBoxStruct>("present/collect").PresentList.ListData, static present => present.Description.Contains("first hour"));
        Assert.All(player.Call<EventScenarioList>("scenario/collect").ListData.Where(static story => story.EventId == "800000001"), static story => Assert.True(story.IsUnlocked));
        // There is enough to hear today: the event waits to be looked for.
        Assert.False(Assert.Single(player.Call<EventList>("event/collect").ListData).IsInitial);
    }

    [Fact]
    public void One_part_that_fails_is_left_out_of_the_replies_and_named_and_all_else_goes_on()
    {
        player.Call<OfferList>("offer/collect");
        Rewrite([("\"Waiting\":[{\"Id\":\"1\",\"OfferId\"", "\"Waiting\":[null,{\"Id\":\"1\",\"OfferId\"")]);
        player.LogIn();
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(Enum.GetValues<MenuType>().Length, player.Call<MenuNoticeList>("user/notice").Count);
        Assert.True(IsPaid());
        Assert.NotEmpty(player.Records.OfType<UserMoneyStruct>());
        Assert.StartsWith("Offers.CountWaiting: ", Assert.Single(server.Running.Failures.All));
        server.Running.Failures.Clear();
    }

    /// <summary>He has played meanwhile, and his day was paid.</summary>
    [Theory]
    [InlineData(Day)]
    [InlineData(365 * Day)]
    public void A_clock_that_was_ahead_leaves_nothing_behind_but_the_day_that_it_has_paid(int ahead)
    {
        Assert.True(IsPaid());
        Skip(ahead);
        Assert.True(IsPaid());
        Play();

        Skip(-ahead);
        Assert.False(IsPaid());
        do Play();
        while (player.Call<UserParameterStruct>("user/userparameter") is var parameter && parameter.Stamina >= parameter.MaxStamina);
        var stamina = player.Last<UserParameterStruct>().Stamina;
        Skip(180);
        Assert.Equal(stamina + 1, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        Skip(Day);
        Assert.Equal(ahead > Day, IsPaid());
        Skip(Day);
        Assert.True(IsPaid());
    }

    private void Skip(int seconds) => server.Running.Switches.Set($"skip {seconds}");

    private void Play()
    {
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
        player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
    }

    private bool IsPaid() => player.Call<HomeStruct>("home/collect").LoginBonusList!.Count > 0;

    private string[] Cards() => [.. player.Call<UserCardList>("card/collect").ListData.Select(static card => card.UserCardId)];

    private int Items() => player.Call<UserItemList>("item/collect").Count;

    /// <summary>All that a client asks for on its way home.</summary>
    private void Begin()
    {
        player.LogIn();
        player.Call<EmptyStruct>("data/update");
        player.Call<SelectMusicList>("music/selectmusiclistnew");
        player.Call<MenuNoticeList>("user/notice");
        player.Call<HomeStruct>("home/collect");
        player.Call<OfferList>("offer/collect");
    }

    private void Rewrite((string From, string To)[] changes) => server.Restart(file =>
    {
        foreach (var (from, to) in changes) Run(file, "UPDATE documents SET text = replace(text, $from, $to) WHERE key LIKE 'player/%'", ("$from", from), ("$to", to));
    });

    private static void Run(string file, string change, params (string Name, string Value)[] values)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = change;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        command.ExecuteNonQuery();
    }
}
