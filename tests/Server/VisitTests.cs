using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What a player gets for coming, and who awaits him.</summary>
public sealed class VisitTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public VisitTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Each_day_brings_its_goods_once_and_calendars_begin_anew_after_their_last_day()
    {
        var calendars = server.Running.Master.Of<LoginBonus>();
        for (var visit = 1; visit <= calendars.Max(calendar => DaysOf(calendar).Count) + 2; visit++)
        {
            var before = Count();
            var home = player.Call<HomeStruct>("home/collect");
            var bonuses = home.LoginBonusList!.ListData;
            // On the first day one calendar is enough.
            if (visit == 1) Assert.Single(bonuses);
            Assert.Equal(calendars.Where(calendar => calendar.FirstVisit <= visit)
                .Select(calendar => (calendar.Type, (visit - calendar.FirstVisit) % DaysOf(calendar).Count + 1, DaysOf(calendar).Count)),
                bonuses.Select(static bonus => (bonus.Type, bonus.LoginCount, bonus.LoginBonusPresentList!.Count)));
            var expected = new Dictionary<string, int>(before);
            // Drinks wait in the present box, and say so.
            Assert.All(bonuses.SelectMany(GoodsOfToday), static thing => Assert.Equal(thing.Type == PresentType.Stamina, thing.Description == "LoginBonus006"));
            foreach (var thing in bonuses.SelectMany(static bonus => bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData)
                .Where(static thing => thing.Type != PresentType.Stamina)) expected[thing.Id] = expected.GetValueOrDefault(thing.Id) + thing.Quantity;
            Assert.Equal(expected, Count());
            home = player.Call<HomeStruct>("home/collect", new() { IsLogin = true });
            Assert.Equal((0, 0, "", ""), (home.LoginBonusList!.Count, home.NotificationList!.Count, home.LoginText, home.LoginVoiceId));
            Assert.Equal((server.Running.Master.Of<BannerStruct>().Count, 5), (home.BannerList!.Count, home.MiniCharacterList!.Count));
            // What friends have earned comes with a login, whatever the day.
            expected["106"] += home.FriendPoint;
            Assert.Equal(expected, Count());
            server.Running.Switches.Set("skip 86400");
        }
    }

    /// <summary>The moments are midnight in Auckland, in Tokyo, in London and in Honolulu; the server's clock begins on the first of April.</summary>
    [Theory]
    [InlineData(-46_800)]
    [InlineData(-32_400)]
    [InlineData(0)]
    [InlineData(36_000)]
    public void On_his_birthday_he_is_told_a_story_once_and_the_whole_day_is_his(int fromMidnight)
    {
        var first = new DateTimeOffset(2000, 4, 2, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds() + fromMidnight;
        player.Call("tutorial/setnameandbirthday", new NameAndBirthdayUpdateStruct("Aki", "Mori", "Akitty", $"{first}"));
        var user = player.Last<UserStruct>();
        Assert.Equal(("Aki", "Mori", "Akitty"), (user.FirstName, user.FamilyName, user.Nickname));
        Assert.Equal([(false, ""), (true, "390001001"), (true, ""), (false, "")], [Come(), Come(86_400), Come(), Come(86_400)]);

        (bool, string) Come(int later = 0)
        {
            server.Running.Switches.Set($"skip {later}");
            var home = player.Call<HomeStruct>("home/collect");
            return (home.IsUserBirthday, home.UserBirthdayScenarioId);
        }
    }

    /// <summary>The goods of both days stand in today's, and each is given once. The first answer that gets lost is that of the third visit.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(86_400, 4, 3)]
    public void What_a_lost_answer_has_brought_is_told_with_the_next_and_given_once(int later, params int[] visits)
    {
        server.Running.Switches.Set("player regular");
        player.Begin();
        var before = Count();
        // The first time it arrives, but not what the home screen needs beside it.
        foreach (var lost in (string[])["user/userparameter", "home/collect"])
        {
            server.Running.Switches.Set("lose " + lost);
            Assert.ThrowsAny<Exception>(() =>
            {
                player.Call<HomeStruct>("home/collect");
                player.Call<UserParameterStruct>("user/userparameter");
            });
            server.Running.Switches.Set("normal");
            server.Restart();
            player.LogIn();
        }
        server.Running.Switches.Set($"skip {later}");
        var home = player.Call<HomeStruct>("home/collect");
        var received = server.Running.Master.Of<LoginBonus>()
            .Select(calendar => visits.SelectMany(visit => DaysOf(calendar)[(visit - calendar.FirstVisit) % DaysOf(calendar).Count].Goods).SumById());
        Assert.Equal(received.Select(static goods => string.Join(' ', goods.Select(static gift => $"{gift.Id}x{gift.Quantity}"))),
            home.LoginBonusList!.ListData.Select(static bonus => string.Join(' ', GoodsOfToday(bonus).Select(static thing => $"{thing.Id}x{thing.Quantity}"))));
        Assert.Equal(("1", true), (Assert.Single(home.NotificationList!.ListData).HomeNotificationId, home.LoginText.Length > 0));
        foreach (var thing in home.LoginBonusList.ListData.SelectMany(GoodsOfToday)) before[thing.Id] = before.GetValueOrDefault(thing.Id) + thing.Quantity;
        Assert.Equal(before, Count());
        // Now he has heard it, on whatever device he comes next.
        server.Running.Switches.Set("skip 5");
        player.Call<UserStruct>("user/user");
        player.LogIn();
        Assert.Empty(player.Call<HomeStruct>("home/collect").LoginText);
    }

    [Fact]
    public void A_month_begins_with_thirty_greetings_and_every_piece_of_news_is_told_once_in_each()
    {
        var (greetings, news, begin) = (new HashSet<string>(), new List<(int Visit, string News)>(), player.ServerTime);
        for (var visit = 1; visit <= 40; visit++)
        {
            var home = player.Call<HomeStruct>("home/collect");
            greetings.Add(player.Call<TextMstStruct>("data/update").Values[player.Last<TextMstStruct>().Ids.IndexOf(home.LoginText)]);
            news.AddRange(home.NotificationList!.ListData.Select(told => (visit, told.HomeNotificationId)));
            if (!home.IsNewsKnown) news.Add((visit, "page"));
            server.Running.Switches.Set("skip 86400");
        }
        Assert.InRange(greetings.Count, 30, 40);
        // One a day, and none on the first. The page with all of it is the same in both months.
        Assert.Equal(news.Select(static told => told.Visit).Distinct(), news.Select(static told => told.Visit));
        Assert.Equal([.. NewsOf(1, 30), "page"], news.Where(static told => told.Visit is > 1 and <= 30).Select(static told => told.News).Order());
        Assert.Equal(NewsOf(31, 40), news.Where(static told => told.Visit is 1 or > 30).Select(static told => told.News).Order());

        IEnumerable<string> NewsOf(int first, int last) =>
            server.Running.Master.Of<Announcement>()
                .Where(news => Enumerable.Range(first - 1, last - first + 1).Any(day => news.Period.Contains(begin + day * 86_400)))
                .Select(static news => news.AnnouncementId).Order();
    }

    /// <summary>The server's clock begins on the first of April 2026.</summary>
    [Theory]
    [InlineData("01..31", true)]
    [InlineData("02..31", false)]
    [InlineData("04-01..04-01", true)]
    [InlineData("03-01..03-31", false)]
    [InlineData("2026-03-01..2026-04-01", true)]
    [InlineData("2025-04-01..2025-12-31", false)]
    public void Periods_come_back_with_what_they_leave_out(string period, bool isNow) =>
        Assert.Equal(isNow, Period.Read(period).Contains(new DateTimeOffset(2026, 4, 1, 23, 59, 59, TimeSpan.Zero).ToUnixTimeSeconds()));

    [Fact]
    public void Five_idols_are_at_home_in_dresses_that_he_owns_and_each_has_lines_of_her_own()
    {
        var owned = player.Call<UserCardList>("card/collect").ListData.Select(static card => (card.CharacterId, card.DressId)).ToHashSet();
        var favourite = player.Call<UserStruct>("user/user").CharacterId;
        var met = new HashSet<string>();
        for (var day = 0; day < 9; day++)
        {
            var idols = player.Call<HomeStruct>("home/collect").MiniCharacterList!.ListData;
            Assert.Equal(5, idols.Select(static idol => idol.CharacterId).Distinct().Count());
            Assert.Contains(favourite, idols.Select(static idol => idol.CharacterId));
            Assert.All(idols, idol => Assert.Contains((idol.CharacterId, idol.DressId), owned));
            foreach (var (idol, motion) in idols.SelectMany(static idol => idol.MotionList!.ListData.Select(motion => (idol, motion))))
            {
                Assert.StartsWith($"7200{idol.CharacterId}00", motion.VoiceId);
                string[] things = [.. motion.EmotionList!.ListData.Select(static thing => "Emotion/" + thing.Id),
                    .. motion.ItemList!.ListData.Select(static thing => "Item/" + thing.Id),
                    .. motion.ParticleList!.ListData.Select(static thing => "Particle/" + thing.Id)];
                Assert.All(things,
                    static thing =>
                        Assert.True(File.Exists(Path.Combine(Desktop.ProgramFolders.Content, "Tivane/MiniCharacter", thing + ".prefab")), thing));
            }
            met.UnionWith(idols.Select(static idol => idol.CharacterId));
            server.Running.Switches.Set("skip 86400");
        }
        Assert.Equal(9, met.Count);
    }

    [Fact]
    public void Who_was_greeted_today_is_greeted_again_tomorrow()
    {
        server.Running.Switches.Set("player trained");
        player.Begin();
        Assert.Empty(player.Call<HomeStruct>("home/collect").LoginText);
        server.Running.Switches.Set("skip 86400");
        Assert.Equal(2, player.Call<HomeStruct>("home/collect").LoginBonusList!.ListData[0].LoginCount);
    }

    private List<LoginBonusDay> DaysOf(LoginBonus calendar) =>
        [.. server.Running.Master.Of<LoginBonusDay>().Where(day => day.LoginBonusId == calendar.LoginBonusId)];

    private static List<PresentGoodsStruct> GoodsOfToday(LoginBonusStruct bonus) =>
        bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData;

    /// <summary>All that he owns, by its id.</summary>
    private Dictionary<string, int> Count()
    {
        var money = player.Call<UserMoneyStruct>("user/usermoney");
        var items = player.Call<UserItemList>("item/collect").ListData.ToDictionary(static item => item.ItemId, static item => item.Quantity);
        foreach (var (id, quantity) in ((string, int)[])[("101", money.FreeStone), ("105", money.Gold), ("106", money.FriendPoint), ("3", money.Medal)])
            items[id] = quantity;
        return items;
    }
}
