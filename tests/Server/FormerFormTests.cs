/*
 * Writes state in the formats of earlier versions into the database of a test server and checks
 * through ordinary game calls what the player still has. SetState does this while the server
 * restarts: it stores the given parts with an old version number, so that the server converts
 * them. Read gets a part as it is saved now, which some tests edit back into the old form. Many
 * checks run twice with a restart in between, to tell converted state that was saved from state
 * converted anew. The last tests work on the database file itself: its earlier table layout, and
 * versions newer than this server.
 */
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Players of earlier versions of the game keep all that they had: tests the migrations of saved state.</summary>
public sealed class FormerFormTests : IDisposable
{
    private const int Day = 86_400;
    private const string Event = "800000001";
    /// <summary>
    /// SetState puts the server's time in place of NOW. Offer 1 has been told to the player (ToldAt
    /// is 5), offer 3 hasn't (ToldAt is 0).
    /// </summary>
    private const string Offers = """
        {"LastId":3,"NextAt":NOW,"Waiting":[{"Id":"1","OfferId":"1","ToldAt":5,"IsPlayed":false},{"Id":"3","OfferId":"3","ToldAt":0,"IsPlayed":false}]}
        """;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    /// <summary>
    /// The player has to come home once before a test starts, so that there is saved state for Read
    /// to return and for SetState to replace.
    /// </summary>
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
    public void Cards_from_before_the_training_boards_keep_their_skill_level_form_and_story(string old, bool isEnhanced, int skillLevel, bool hasStory)
    {
        const string Card = "\"CardId\":\"100101\",";
        // Puts the old properties in place of the new ones for this card. Replace finds them only
        // if they are saved in exactly this order with these values; otherwise it changes nothing
        // and the test would run on the new format.
        var cards = Read("CardBox").Replace(Card + "\"Squares\":[],\"ShowsFirstForm\":false", Card + old);
        // Cuts out the property Forms up to its first closing bracket, so that the migration has
        // to work out the forms from IsEnhanced.
        SetState(("CardBox", Regex.Replace(cards, ",\"Forms\":[^]]*]", "")));
        for (var i = 0; i < 2; i++)
        {
            player.ComeHome();
            var card = player.Call<UserCardList>("card/collect").ListData.Single(static card => card.UserCardId == "1");
            Assert.Equal(isEnhanced, card.EnhanceType == CardEnhanceType.Enhance);
            // An enhanced card shows its second form unless the old state said ShowsFirstForm, as
            // in the first case.
            Assert.Equal(isEnhanced && !old.Contains("ShowsFirstForm"), card.DisplayEnhanceType == CardEnhanceType.Enhance);
            Assert.Equal(skillLevel, card.SkillLevel);
            Assert.Equal(old.Contains("\"Level\":0"), card.Level == 0);
            var stories = player.Call<SecretScenarioList>("scenario/collect").ListData;
            Assert.Equal(hasStory, stories.Single(static story => story.ScenarioId == "371001012").IsUnlocked);
            var forms = player.Call<BookTopStruct>("book/collect").CardList.ListData;
            Assert.Equal(isEnhanced, forms.Single(static card => card.CardID == "110101").IsUnlocked);
            // The second round checks that the migrated state has been saved.
            server.Restart();
        }
    }

    /// <summary>In the earlier version, event stories needed no points: a new one was unlocked each day.</summary>
    [Fact]
    public void Event_stories_stay_unlocked_if_the_points_suffice_or_an_earlier_day_unlocked_them()
    {
        // Exactly the points that the second story needs, to test the limit itself: the second
        // story is open and the third isn't.
        var points = server.Running.Master.Of<EventStory>()["380001002"].RequiredPoint;
        SetState(("EventPoints", $$$"""{"Totals":{"800000001":{{{points}}}},"Stories":[]}"""));
        player.ComeHome();
        Assert.Equal([true, true, false], OpenStories());

        // Without any points the first story is open all the same. The third stays open because
        // the player has read it, though the second, which comes before it, is locked.
        SetState(("EventPoints", null), ("ReadStories", """{"Ids":["380001003"]}"""));
        player.ComeHome();
        Assert.Equal([true, false, true], OpenStories());

        // After a day the second story is open as well, still without points. The third is open as
        // in the step before, since ReadStories isn't among the parts replaced here.
        server.Clock.Advance(Day);
        SetState(("EventPoints", null), ("PresentBox", null), ("EventNews", null));
        player.ComeHome();
        Assert.Equal([true, true, true], OpenStories());
        // The present box was removed, but a day has passed since the player began, so the present
        // for the first hour mustn't be given now. The test of old friend requests removes the box
        // without moving the clock, and there the present does come.
        Assert.DoesNotContain(Presents(), static present => present.Description.Contains("first hour"));
        // The event is in the list, but isn't introduced yet, because this player hasn't played a live.
        Assert.False(Assert.Single(player.Call<EventList>("event/collect").ListData).IsInitial);

        IEnumerable<bool> OpenStories() =>
            player.Call<EventScenarioList>("scenario/collect").ListData.Where(static story => story.EventId == Event).Take(3)
                .Select(static story => story.IsUnlocked);
    }

    /// <summary>
    /// In the earlier version, full scores were lower, all rewards of an event were reached within days, and most stories were unlocked from the
    /// start.
    /// </summary>
    [Fact]
    public void Players_keep_ranks_and_stories_that_need_more_in_a_new_version_and_get_no_reward_twice()
    {
        // The first live creates the music record that is edited next. The arguments of SetState,
        // with their calls of Read, are evaluated before its own restart begins, so the restarts
        // don't overlap.
        Sing();
        player.ComeHome();
        // Gives the song a better rank than this version's rules gave it, and takes out OpenBefore
        // and GivenRewards, which the old format lacked. The migration has to find out by itself
        // what was open and which rewards were given.
        SetState(
            ("MusicRecords", Read("MusicRecords").Replace("\"ScoreRank\":0", "\"ScoreRank\":4").Replace(",\"OpenBefore\":[]", "")),
            ("ReadStories", Read("ReadStories").Replace(",\"OpenBefore\":[]", "")),
            ("EventPoints", $$$"""{"Months":{"{{{Calendar.MonthOf(player.ServerTime)}}}":{"800000001":26000}},"Stories":[]}"""),
            ("GivenRewards", null));
        player.ComeHome();
        Assert.Equal(RankType.S, Record().ScoreRank);
        // Reads the song list that came with the reply to Record just above, so the two lines must
        // stay in this order.
        Assert.Equal("", player.Last<SelectMusicList>().ListData.Find(static song => song.MusicId == "610000006")!.UnlockText);
        var stories = player.Call<SideScenarioList>("scenario/collect").ListData;
        Assert.All(stories.Where(static story => story.ScenarioNo == 1), static story => Assert.True(story.IsUnlocked));
        Assert.Equal(Enumerable.Range(1, 10), Given());
        // Taken before the next live, so that the difference afterwards shows only what that live
        // brought.
        var stars = player.Call<UserMoneyStruct>("user/usermoney").FreeStone;

        Sing();
        // The second live is as poor as the first, and mustn't lower the rank that was kept.
        Assert.Equal(RankType.S, Record().ScoreRank);
        // The earlier version had only the rewards 1 to 10. The next live also gives those that were added since and that these points reach.
        var reached = server.Running.Master.Of<EventReward>().Where(static reward => reward.EventId == Event && reward.RequiredPoint <= 26_000).ToList();
        // Only the rewards after 10 may bring stars (gift 101), because the first ten count as
        // given. The live adds its own points to the 26,000, so this comparison and the next hold
        // only while these reach no further reward.
        Assert.Equal(stars + reached.Where(static reward => reward.RewardId > 10).Select(static reward => reward.Goods)
            .Where(static gift => gift.Id == "101").Sum(static gift => gift.Quantity), player.Call<UserMoneyStruct>("user/usermoney").FreeStone);
        Assert.Equal(reached.Select(static reward => reward.RewardId).Order(), Given().Order());

        // Plays one live. The start has to come first, because the finish call doesn't say which
        // song was played.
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

    /// <summary>
    /// Earlier versions saved the counts of a day, week or month together with the time of the last change. The server's clock starts on the first of
    /// April.
    /// </summary>
    [Fact]
    public void Counts_saved_with_a_time_are_converted_to_counts_of_their_day_week_or_month()
    {
        // Each part holds counts together with LastAt or a similar time. Since NOW is the server's
        // time, the counts belong to the current day, week and month and must all still be valid
        // after the conversion.
        SetState(
            ("CountedDeeds", """{"Tallies":{"0":{"Total":9,"ThisMonth":7,"ThisWeek":3,"Today":1,"LastAt":NOW}}}"""),
            ("EventPoints", """{"Totals":{"800000001":1240},"LastAt":NOW,"Stories":[]}"""),
            ("EventNews", """{"HasSung":true,"IsBeingTold":false,"IsKnown":true}"""),
            ("ReceivedMissions", """{"Missions":{"101":WEEK},"Groups":{"Beginner":0}}"""),
            ("Spending", """{"LimitType":1,"LastAt":NOW,"InMonth":480,"Bought":{"12":1}}"""),
            ("MedalPurchases", """{"Bought":{"101":{"Total":5,"Today":2,"LastAt":NOW}},"Seen":[]}"""),
            ("Belongings", """{"Quantities":{"4":7,"101":50},"EventMonth":24316,"Ended":{"4":30}}"""),
            ("OfferBoard", Offers),
            ("Appearances", """{"CountedAt":NOW,"Today":10}"""),
            ("Acquaintances", """{"Players":{"700000002":{"Type":SENT,"Since":NOW},"700000009":{"Type":ASKS,"Since":0}}}"""));
        player.LogIn();
        // The second round checks that the migrated state has been saved.
        for (var i = 0; i < 2; i++)
        {
            var weekly = player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData;
            var song = weekly.Find(static mission => mission.MissionId.StartsWith("101-"))!;
            // The mission counts this week's deeds, so it shows ThisWeek (3), not the 7 of the
            // month or the 9 in total. It counts as received because the old state names the
            // current week for mission 101.
            Assert.Equal(3, song.Count);
            Assert.True(song.IsReceived);
            Assert.Equal(1240, player.Call("event/totalPoint", new EventTotalPointStruct { EventId = "800000001" }).TotalPoint);
            Assert.False(Assert.Single(player.Call<EventList>("event/collect").ListData).IsInitial);
            Assert.True(player.Call<PanelMissionTopStruct>("mission/collectpanel").PanelMissionGroupList.ListData[0].IsReceived);
            Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
            // The goods come along with this reply, from which the next line takes them.
            player.Call<MedalShopList>("medalshop/collect");
            var goods = player.Last<MedalShopGoodsList>().ListData.Find(static goods => goods.MedalShopGoodsId == "101")!;
            Assert.Equal(5, goods.BoughtQuantity);
            Assert.Equal(2, goods.TodayBoughtQuantity);
            Assert.Equal(7, EventMedals());
            var offers = player.Call<OfferList>("offer/collect").ListData.SkipLast(1);
            // Offer 1 was told before and isn't new, offer 3 is. NextAt has been reached, so
            // another offer joins them with the number after LastId: 3 + 1 = 4.
            Assert.Equal([("1", false), ("3", true), ("4", true)], offers.Select(static offer => (offer.UserOfferId, offer.IsNew)));
            Assert.Equal("700000002", Assert.Single(Friends(FriendType.SendingFriendRequest)));
            player.Call("sns/update", new SnsContentUpdateList());
            server.Restart();
            player.LogIn();
        }
        // The clock goes back from the first of April to the last day of March. The medals of that
        // month are the 30 under Ended, while the 7 belong to April.
        server.Running.Switches.Set($"skip {-Day}");
        player.LogIn();
        Assert.Equal(30, EventMedals());

        int EventMedals() => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")!.Quantity;
    }

    /// <summary>In the earlier version, friend requests got no reply, and lemonade that a player owned could not be used.</summary>
    [Fact]
    public void Old_friend_requests_get_a_reply_and_owned_lemonade_moves_to_the_present_box()
    {
        SetState(
            ("SentRequests", """{"Players":["700000002","700000001","700000009"]}"""),
            ("Acquaintances", null),
            ("Belongings", """{"Quantities":{"5":3,"6":25,"101":50}}"""),
            ("PresentBox", null));
        player.ComeHome();
        // Of the three old requests only this one still waits for a reply: 700000001 isn't listed
        // as waiting, and 700000009 is a friend by now.
        Assert.Equal("700000002", Assert.Single(Friends(FriendType.SendingFriendRequest)));
        // The player 700000009 had sent a friend request too, so the two are friends now.
        Assert.Contains("700000009", Friends(FriendType.Friend));
        Assert.Contains(Presents(), static present => present.Description.Contains("first hour"));
        var words = server.Running.Master.TextOf("PresentBox015");
        var drinks = Presents().FindAll(present => present.Description == words).ConvertAll(static present => present.PresentGoods);
        // The 3 pieces of item 5 come as three presents of one.
        Assert.Equal([1, 1, 1], drinks.FindAll(static drink => drink.Id == "5").Select(static drink => drink.Quantity));
        // The 25 pieces of item 6 come as ten presents, five of 2 and five of 3: 5 * 2 + 5 * 3 =
        // 25. They are sorted because their order in the box doesn't matter here.
        Assert.Equal([2, 2, 2, 2, 2, 3, 3, 3, 3, 3], drinks.FindAll(static drink => drink.Id == "6").Select(static drink => drink.Quantity).Order());
        server.Running.Switches.Set("skip 1800");
        Assert.Contains("700000002", Friends(FriendType.Friend));
    }

    /// <summary>
    /// Friends have used the player's favourite card in two lives before the migration, and the player hasn't been told about that yet.
    /// </summary>
    [Fact]
    public void Lives_of_friends_that_were_not_reported_before_the_migration_are_reported_once()
    {
        // Uses version 15 instead of 0, so that only the later migrations run. The two times under
        // OnStage are the two lives that the first login must report.
        SetState(15, ("Appearances", """{"Counted":{"1":NOW},"OnStage":[NOW,NOW],"Days":{}}"""));
        player.LogIn();
        Assert.Equal([2, 0], Enumerable.Range(0, 2).Select(_ =>
        {
            player.LogIn();
            var count = player.Call<HomeStruct>("home/collect", new() { IsLogin = true }).SupportCount;
            // This call follows each report within the same login. Only after it is the next login
            // expected to get 0.
            player.Call<HomeStruct>("home/collect");
            return count;
        }));
    }

    [Fact]
    public void The_migration_skips_a_damaged_document_and_converts_the_others()
    {
        // Damages the name of one property in the first offer; the text remains valid JSON. Offer
        // 3 in the same document must survive, and Spending must be converted although it comes
        // with a damaged document.
        SetState(("OfferBoard", Offers.Replace("{\"Id\":\"1\"", "{\"I,\":\"1\"")), ("Spending", """{"LastAt":NOW,"InMonth":480}"""));
        player.LogIn();
        Assert.Contains(player.Call<OfferList>("offer/collect").ListData, static offer => offer.UserOfferId == "3");
        Assert.Equal(480, player.Call<ShopStruct>("shop/shopStruct").Payments);
    }

    /// <summary>State that has the current version number isn't converted, even if it looks like the old format.</summary>
    [Fact]
    public void Each_migration_runs_only_once()
    {
        const string Text = """{"Quantities":{"5":3,"101":50}}""";
        SetState(("Belongings", Text));
        server.Restart();
        // Item 5 has left the belongings, which shows that the migration ran. The second half
        // saves the same text with the current version number and expects it back letter by
        // letter.
        Assert.DoesNotContain("\"5\"", Read("Belongings"));
        SetState(FormerForms.Present, ("Belongings", Text));
        server.Restart();
        Assert.Equal(Text, Read("Belongings"));
    }

    [Fact]
    public void Documents_from_before_the_database_had_copies_are_still_found()
    {
        player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = "Aki" });
        server.Restart(static file =>
        {
            using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            // Rebuilds the earlier layout from the current one: a single table named documents,
            // without copies, and a version number from that time.
            command.CommandText = """
                CREATE TABLE documents (key TEXT PRIMARY KEY, text TEXT NOT NULL) WITHOUT ROWID;
                INSERT INTO documents SELECT key, text FROM originals;
                DROP TABLE originals;
                DROP TABLE copies;
                PRAGMA user_version = 16;
                """;
            command.ExecuteNonQuery();
            // The conversion is interrupted before the new version number is saved. So the earlier version of the game can still go on with its
            // table.
            new Database(Path.GetDirectoryName(file)!).Dispose();
            // Changes the name only in the old table, after the tables with copies have been made
            // from it once. The server must then take over Emi from documents; Aki would mean that
            // it kept the unfinished conversion.
            command.CommandText = "UPDATE documents SET text = replace(text, 'Aki', 'Emi')";
            Assert.NotEqual(0, command.ExecuteNonQuery());
        });
        // The first round reads the result of the conversion, the second what was saved from it.
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal("Emi", player.LogIn().Call<UserStruct>("user/user").Nickname);
            server.Restart();
        }
    }

    [Fact]
    public void State_of_a_newer_version_is_left_unchanged_and_players_are_asked_to_update()
    {
        byte[] kept = [];
        server.Restart(file =>
        {
            // Writes no document, only a higher version number. The braces close the database
            // before the file is read, so that kept has its final bytes.
            using (var database = new Database(Path.GetDirectoryName(file)!)) database.Write([], FormerForms.Present + 1);
            kept = File.ReadAllBytes(file);
        });
        // Neither a new account nor a known player gets past the version check.
        Assert.Equal("1001", player.Refused<GuestStruct>("account/create").ErrorCode);
        Assert.Equal("1001", player.Refused<ShopStruct>("shop/shopStruct").ErrorCode);
        // Compares during a restart, when a server that still wrote something at its end would
        // have done so.
        server.Restart(file => Assert.Equal(kept, File.ReadAllBytes(file)));
    }

    [Fact]
    public void An_older_server_stops_writing_once_a_newer_one_has_migrated_the_database()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        // The databases and the connection are declared inside try, so they are closed before the
        // folder is deleted.
        try
        {
            using Database older = new(folder), newer = new(folder);
            older.Write([("player/1/Name", "old")]);
            newer.Write([("player/1/Name", "new")], FormerForms.Present + 1);
            // The older database was opened before the version changed, so it must look at the
            // version in the file with each write, not just when it is opened.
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

    /// <summary>
    /// The key under which the database keeps one part of a player's state, such as player/1/Name.
    /// </summary>
    private string KeyOf(string part) => $"player/{player.UserId}/{part}";

    /// <summary>
    /// Restarts the server to get at the database file, so each call costs a restart. The result is
    /// null if the player has no such part.
    /// </summary>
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

    /// <summary>Replaces parts of the player's saved state by JSON in the oldest format, which had no version number. Null removes a part.</summary>
    private void SetState(params (string Part, string? Text)[] parts) => SetState(0, parts);

    /// <summary>
    /// The version number is saved with the parts and decides which migrations run at the next
    /// start: with 0 all of them, with FormerForms.Present none. Parts that aren't named keep their
    /// text.
    /// </summary>
    private void SetState(int version, params (string Part, string? Text)[] parts) => server.Restart(file =>
    {
        // Plain words stand for values that are known only when the test runs. They are replaced
        // wherever they occur in the text, with regard to case, so SENT doesn't touch a name such
        // as SentRequests.
        var now = player.ServerTime;
        (string Word, long Value)[] words =
        [
            ("NOW", now), ("WEEK", Calendar.WeekOf(now)),
            ("SENT", (int)FriendType.SendingFriendRequest), ("ASKS", (int)FriendType.PendingFriendRequest),
        ];
        using var database = new Database(Path.GetDirectoryName(file)!);
        database.Write([.. parts.Select(part => (KeyOf(part.Part), Fill(part.Text)))], version);

        // Applies one word after the other. A null text stays null and so removes the part.
        string? Fill(string? text) => words.Aggregate(text, static (text, word) => text?.Replace(word.Word, $"{word.Value}"));
    });
}
