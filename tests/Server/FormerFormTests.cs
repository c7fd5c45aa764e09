using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Whoever has played with an earlier version of the game finds all that he had.</summary>
public sealed class FormerFormTests : IDisposable
{
    private const int Day = 86_400;
    private const string Event = "800000001";
    private const string Offers = """
        {"LastId":3,"NextAt":NOW,"Waiting":[{"Id":"1","OfferId":"1","ToldAt":5,"IsPlayed":false},{"Id":"3","OfferId":"3","ToldAt":0,"IsPlayed":false}]}
        """;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public FormerFormTests()
    {
        player = new TestPlayer(server).Begin();
        player.ComeHome();
    }

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(""" "Level":40,"SkillLevel":2,"IsEnhanced":true,"ShowsFirstForm":true """, true, 2, true)]
    [InlineData(""" "Level":1,"SkillLevel":1,"IsEnhanced":true """, true, 1, false)]
    [InlineData(""" "Level":10,"SkillLevel":2,"IsEnhanced":false """, false, 2, true)]
    [InlineData(""" "Level":0,"SkillLevel":1,"IsEnhanced":false """, false, 1, false)]
    public void Cards_from_before_their_boards_keep_skill_form_and_story(string old, bool isEnhanced, int skillLevel, bool hasStory)
    {
        const string Card = "\"CardId\":\"100101\",";
        var cards = Read("CardBox").Replace(Card + "\"Squares\":[],\"ShowsFirstForm\":false", Card + old);
        Keep(("CardBox", Regex.Replace(cards, ",\"Forms\":[^]]*]", "")));
        for (var i = 0; i < 2; i++)
        {
            player.ComeHome();
            var card = player.Call<UserCardList>("card/collect").ListData.Single(static card => card.UserCardId == "1");
            Assert.Equal(isEnhanced, card.EnhanceType == CardEnhanceType.Enhance);
            Assert.Equal(isEnhanced && !old.Contains("ShowsFirstForm"), card.DisplayEnhanceType == CardEnhanceType.Enhance);
            Assert.Equal(skillLevel, card.SkillLevel);
            Assert.Equal(old.Contains("\"Level\":0"), card.Level == 0);
            var stories = player.Call<SecretScenarioList>("scenario/collect").ListData;
            Assert.Equal(hasStory, stories.Single(static story => story.ScenarioId == "371001012").IsUnlocked);
            var forms = player.Call<BookTopStruct>("book/collect").CardList.ListData;
            Assert.Equal(isEnhanced, forms.Single(static card => card.CardID == "110101").IsUnlocked);
            // What was made of it is kept.
            server.Restart();
        }
    }

    /// <summary>They cost none at first, and opened by the day.</summary>
    [Fact]
    public void Event_stories_that_points_would_have_brought_or_an_earlier_day_has_are_open()
    {
        var points = server.Running.Master.Of<EventStory>()["380001002"].RequiredPoint;
        Keep(("EventPoints", $$$"""{"Totals":{"800000001":{{{points}}}},"Stories":[]}"""));
        player.ComeHome();
        Assert.Equal([true, true, false], OpenStories());

        Keep(("EventPoints", null), ("ReadStories", """{"Ids":["380001003"]}"""));
        player.ComeHome();
        Assert.Equal([true, false, true], OpenStories());

        server.Clock.Advance(Day);
        Keep(("EventPoints", null), ("PresentBox", null), ("EventNews", null));
        player.ComeHome();
        Assert.Equal([true, true, true], OpenStories());
        Assert.DoesNotContain(Presents(), static present => present.Description.Contains("first hour"));
        // There is enough to hear today: the event waits to be looked for.
        Assert.False(Assert.Single(player.Call<EventList>("event/collect").ListData).IsInitial);

        IEnumerable<bool> OpenStories() =>
            player.Call<EventScenarioList>("scenario/collect").ListData.Where(static story => story.EventId == Event).Take(3)
                .Select(static story => story.IsUnlocked);
    }

    /// <summary>Full scores were lower, an event's rewards came within days, and most stories were open from the start.</summary>
    [Fact]
    public void Who_has_played_since_before_it_took_longer_loses_nothing_and_gets_nothing_twice()
    {
        Sing();
        player.ComeHome();
        Keep(
            ("MusicRecords", Read("MusicRecords").Replace("\"ScoreRank\":0", "\"ScoreRank\":4").Replace(",\"OpenBefore\":[]", "")),
            ("ReadStories", Read("ReadStories").Replace(",\"OpenBefore\":[]", "")),
            ("EventPoints", $$$"""{"Months":{"{{{Calendar.MonthOf(player.ServerTime)}}}":{"800000001":26000}},"Stories":[]}"""),
            ("GivenRewards", null));
        player.ComeHome();
        Assert.Equal(RankType.S, Record().ScoreRank);
        Assert.Equal("", player.Last<SelectMusicList>().ListData.Find(static song => song.MusicId == "610000006")!.UnlockText);
        var stories = player.Call<SideScenarioList>("scenario/collect").ListData;
        Assert.All(stories.Where(static story => story.ScenarioNo == 1), static story => Assert.True(story.IsUnlocked));
        Assert.Equal(Enumerable.Range(1, 10), Given());
        var stars = player.Call<UserMoneyStruct>("user/usermoney").FreeStone;

        Sing();
        Assert.Equal(RankType.S, Record().ScoreRank);
        // What his points would have brought since.
        var reached = server.Running.Master.Of<EventReward>().Where(static reward => reward.RequiredPoint <= 26_000).ToList();
        Assert.Equal(stars + reached.Where(static reward => reward.RewardId > 10).Select(static reward => reward.Goods)
            .Where(static gift => gift.Id == "101").Sum(static gift => gift.Quantity), player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        Assert.Equal(reached.Select(static reward => reward.RewardId).Order(), Given().Order());

        void Sing()
        {
            player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
            player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 10_000, 0));
        }

        UserPlaymusicRecordStruct Record() =>
            player.Call<SelectMusicList>("music/selectmusiclistnew").ListData[0].PlaymusicList.ListData[0].UserPlaymusicRecord;

        IEnumerable<int> Given() =>
            from reward in player.Call("event/rewards", new EventRewardList { EventId = Event }).ListData
            where reward.Category != EventRewardType.Story && reward.IsReceived
            select reward.RewardId;
    }

    /// <summary>What belongs to a day, a week or a month stood beside the last moment. This one is the first of April.</summary>
    [Fact]
    public void What_was_kept_with_its_last_moment_is_found_under_its_day_week_and_month()
    {
        Keep(
            ("CountedDeeds", """{"Tallies":{"0":{"Total":9,"ThisMonth":7,"ThisWeek":3,"Today":1,"LastAt":NOW}}}"""),
            ("EventPoints", """{"Totals":{"800000001":1240},"LastAt":NOW,"Stories":[]}"""),
            ("ReceivedMissions", """{"Missions":{"101":WEEK},"Groups":{"Beginner":0}}"""),
            ("Spending", """{"LimitType":1,"LastAt":NOW,"InMonth":480,"Bought":{"12":1}}"""),
            ("MedalPurchases", """{"Bought":{"101":{"Total":5,"Today":2,"LastAt":NOW}},"Seen":[]}"""),
            ("Belongings", """{"Quantities":{"4":7,"101":50},"EventMonth":24316,"Ended":{"4":30}}"""),
            ("OfferBoard", Offers),
            ("Appearances", """{"CountedAt":NOW,"Today":10}"""),
            ("Acquaintances", """{"Players":{"700000002":{"Type":SENT,"Since":NOW},"700000009":{"Type":ASKS,"Since":0}}}"""));
        player.LogIn();
        // What was made of it is kept like this.
        for (var i = 0; i < 2; i++)
        {
            var weekly = player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData;
            var song = weekly.Find(static mission => mission.MissionId.StartsWith("101-"))!;
            Assert.Equal((3, true), (song.Count, song.IsReceived));
            Assert.Equal(1240, player.Call("event/totalPoint", new EventTotalPointStruct { EventId = "800000001" }).TotalPoint);
            Assert.True(player.Call<PanelMissionTopStruct>("mission/collectpanel").PanelMissionGroupList.ListData[0].IsReceived);
            Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
            player.Call<MedalShopList>("medalshop/collect");
            var goods = player.Last<MedalShopGoodsList>().ListData.Find(static goods => goods.MedalShopGoodsId == "101")!;
            Assert.Equal((5, 2), (goods.BoughtQuantity, goods.TodayBoughtQuantity));
            Assert.Equal(7, EventMedals());
            var offers = player.Call<OfferList>("offer/collect").ListData.SkipLast(1);
            Assert.Equal([("1", false), ("3", true), ("4", true)], offers.Select(static offer => (offer.UserOfferId, offer.IsNew)));
            Assert.Equal("700000002", Assert.Single(Friends(FriendType.SendingFriendRequest)));
            player.Call("sns/update", new SnsContentUpdateList());
            server.Restart();
            player.LogIn();
        }
        server.Running.Switches.Set($"skip {-Day}");
        player.LogIn();
        Assert.Equal(30, EventMedals());

        int EventMedals() => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")!.Quantity;
    }

    /// <summary>Nobody answered requests, and nobody could open a drink.</summary>
    [Fact]
    public void Whoever_was_asked_in_vain_is_asked_and_drinks_wait_in_the_box()
    {
        Keep(
            ("SentRequests", """{"Players":["700000002","700000001","700000009"]}"""),
            ("Acquaintances", null),
            ("Belongings", """{"Quantities":{"5":3,"6":25,"101":50}}"""),
            ("PresentBox", null));
        player.ComeHome();
        Assert.Equal("700000002", Assert.Single(Friends(FriendType.SendingFriendRequest)));
        // She had asked him, too.
        Assert.Contains("700000009", Friends(FriendType.Friend));
        Assert.Contains(Presents(), static present => present.Description.Contains("first hour"));
        var words = server.Running.Master.TextOf("PresentBox015");
        var drinks = Presents().FindAll(present => present.Description == words).ConvertAll(static present => present.PresentGoods);
        Assert.Equal([1, 1, 1], drinks.FindAll(static drink => drink.Id == "5").Select(static drink => drink.Quantity));
        Assert.Equal([2, 2, 2, 2, 2, 3, 3, 3, 3, 3], drinks.FindAll(static drink => drink.Id == "6").Select(static drink => drink.Quantity).Order());
        server.Running.Switches.Set("skip 1800");
        Assert.Contains("700000002", Friends(FriendType.Friend));
    }

    /// <summary>Two songs are not counted yet.</summary>
    [Fact]
    public void What_friends_have_sung_is_told_once_by_the_day_up_to_which_it_was_counted()
    {
        Keep(15, ("Appearances", """{"Counted":{"1":NOW},"OnStage":[NOW,NOW],"Days":{}}"""));
        player.LogIn();
        Assert.Equal([2, 0], Enumerable.Range(0, 2).Select(_ =>
        {
            player.LogIn();
            var count = player.Call<HomeStruct>("home/collect", new() { IsLogin = true }).SupportCount;
            player.Call<HomeStruct>("home/collect");
            return count;
        }));
    }

    [Fact]
    public void A_damaged_part_is_passed_over_and_costs_no_other_one()
    {
        Keep(("OfferBoard", Offers.Replace("{\"Id\":\"1\"", "{\"I,\":\"1\"")), ("Spending", """{"LastAt":NOW,"InMonth":480}"""));
        player.LogIn();
        Assert.Contains(player.Call<OfferList>("offer/collect").ListData, static offer => offer.UserOfferId == "3");
        Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
    }

    /// <summary>What only looks like a former form is none any more.</summary>
    [Fact]
    public void Each_step_is_taken_once()
    {
        const string Text = """{"Quantities":{"5":3,"101":50}}""";
        Keep(("Belongings", Text));
        server.Restart();
        Assert.DoesNotContain("\"5\"", Read("Belongings"));
        Keep(FormerForms.Present, ("Belongings", Text));
        server.Restart();
        Assert.Equal(Text, Read("Belongings"));
    }

    [Fact]
    public void Documents_from_before_their_copies_are_found()
    {
        player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = "Aki" });
        server.Restart(static file =>
        {
            using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = """
                CREATE TABLE documents (key TEXT PRIMARY KEY, text TEXT NOT NULL) WITHOUT ROWID;
                INSERT INTO documents SELECT key, text FROM originals;
                DROP TABLE originals;
                DROP TABLE copies;
                PRAGMA user_version = 16;
                """;
            command.ExecuteNonQuery();
            // A crash before the state has its new version leaves all to the earlier game.
            new Database(Path.GetDirectoryName(file)!).Dispose();
            command.CommandText = "UPDATE documents SET text = replace(text, 'Aki', 'Emi')";
            Assert.NotEqual(0, command.ExecuteNonQuery());
        });
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal("Emi", player.LogIn().Call<UserStruct>("user/user").Nickname);
            server.Restart();
        }
    }

    [Fact]
    public void What_a_newer_version_has_kept_is_left_as_it_is_and_players_hear_where_to_get_that()
    {
        byte[] kept = [];
        server.Restart(file =>
        {
            using (var database = new Database(Path.GetDirectoryName(file)!)) database.Write([], FormerForms.Present + 1);
            kept = File.ReadAllBytes(file);
        });
        Assert.Equal("1001", player.Refused<GuestStruct>("account/create").ErrorCode);
        Assert.Equal("1001", player.Refused<ShopStruct>("shop/shopStruct").ErrorCode);
        server.Restart(file => Assert.Equal(kept, File.ReadAllBytes(file)));
    }

    [Fact]
    public void A_server_writes_nothing_more_once_another_one_has_brought_the_state_into_a_newer_form()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            using Database older = new(folder), newer = new(folder);
            older.Write([("player/1/Name", "old")]);
            newer.Write([("player/1/Name", "new")], FormerForms.Present + 1);
            Assert.Throws<Refusal>(() => older.Write([("player/1/Name", "old")]));
            using var connection = new SqliteConnection($"Data Source={folder}/state.db;Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "SELECT text FROM originals";
            Assert.Equal("new", command.ExecuteScalar());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private List<UserPresentStruct> Presents() => player.Call<PresentBoxStruct>("present/collect").PresentList.ListData;

    private IEnumerable<string> Friends(FriendType type) =>
        player.Call("friend/collect", new FriendListStruct { FriendType = type }).FriendList.ListData.Select(static friend => friend.PlayerId);

    private string KeyOf(string part) => $"player/{player.UserId}/{part}";

    private string Read(string part)
    {
        var text = "";
        server.Restart(file =>
        {
            using var database = new Database(Path.GetDirectoryName(file)!);
            text = database.Read(KeyOf(part))!;
        });
        return text;
    }

    /// <summary>Parts of his state as they were before there were numbers; nothing for one that there wasn't.</summary>
    private void Keep(params (string Part, string? Text)[] parts) => Keep(0, parts);

    private void Keep(int version, params (string Part, string? Text)[] parts) => server.Restart(file =>
    {
        var now = player.ServerTime;
        (string Word, long Value)[] words =
        [
            ("NOW", now), ("WEEK", Calendar.WeekOf(now)),
            ("SENT", (int)FriendType.SendingFriendRequest), ("ASKS", (int)FriendType.PendingFriendRequest),
        ];
        using var database = new Database(Path.GetDirectoryName(file)!);
        database.Write([.. parts.Select(part => (KeyOf(part.Part), Fill(part.Text)))], version);

        string? Fill(string? text) => words.Aggregate(text, static (text, word) => text?.Replace(word.Word, $"{word.Value}"));
    });
}
