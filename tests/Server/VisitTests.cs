/*
 * Checks what the home screen offers from one day to the next, by sending requests to a running
 * `TestServer` and moving its manual clock with the command `skip`, mostly by 86,400 seconds,
 * which is one day. `home/collect` isn't a plain query: the first one of a day also hands out the
 * login bonus, so a test has to count the player's goods before it. Expected values are worked out
 * from the server's own tables with `DaysOf`, and `Count` shows what the player really received.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What players find at each visit: login bonuses, a greeting, announcements, and idols on the home screen.</summary>
public sealed class VisitTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    /// <summary>
    /// The account is created while the clock stands at its start, so the first `home/collect` of a
    /// test is the player's first visit, unless the test begins with another player.
    /// </summary>
    public VisitTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        // The server also asserts here that it has recorded no failures.
        server.Dispose();
    }

    [Fact]
    public void Each_day_gives_its_login_bonus_once_and_calendars_restart_after_their_last_day()
    {
        var calendars = server.Running.Master.Of<LoginBonus>();
        // Two visits more than the longest calendar has days, so that a calendar which begins at
        // the first or second visit is seen starting over.
        for (var visit = 1; visit <= calendars.Max(calendar => DaysOf(calendar).Count) + 2; visit++)
        {
            // Has to come before `home/collect`, which already adds the goods.
            var before = Count();
            var home = player.Call<HomeStruct>("home/collect");
            var bonuses = home.LoginBonusList!.ListData;
            // On the first day there is only one login bonus.
            if (visit == 1) Assert.Single(bonuses);
            // The day of a calendar counts from 1 and starts over after the last one. With seven
            // days and a first visit of 2, visit 8 gives (8 - 2) % 7 + 1 = 7, and visit 9 gives (9
            // - 2) % 7 + 1 = 1.
            Assert.Equal(calendars.Where(calendar => calendar.FirstVisit <= visit)
                .Select(calendar =>
                    new { calendar.Type, LoginCount = (visit - calendar.FirstVisit) % DaysOf(calendar).Count + 1, Days = DaysOf(calendar).Count }),
                bonuses.Select(static bonus => new { bonus.Type, bonus.LoginCount, Days = bonus.LoginBonusPresentList!.Count }));
            var expected = new Dictionary<string, int>(before);
            // Lemonade is put into the present box, and its description says so.
            Assert.All(bonuses.SelectMany(GoodsOfToday), static thing => Assert.Equal(thing.Type == PresentType.Stamina, thing.Description == "LoginBonus006"));
            // Stamina is left out because it goes into the present box and so doesn't show up in
            // `Count`. Goods with the same id from several calendars add up.
            foreach (var thing in bonuses.SelectMany(static bonus => bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData)
                .Where(static thing => thing.Type != PresentType.Stamina)) expected[thing.Id] = expected.GetValueOrDefault(thing.Id) + thing.Quantity;
            Assert.Equal(expected, Count());
            // The second request of the same day, marked as a login, must bring neither bonus,
            // announcement nor greeting.
            home = player.Call<HomeStruct>("home/collect", new() { IsLogin = true });
            Assert.Equal(new { LoginBonuses = 0, Notifications = 0, LoginText = "", LoginVoiceId = "" },
                new { LoginBonuses = home.LoginBonusList!.Count, Notifications = home.NotificationList!.Count, home.LoginText, home.LoginVoiceId });
            Assert.Contains(home.BannerList!.ListData, static banner => banner.Type == BannerType.Event);
            Assert.Equal(5, home.MiniCharacterList!.Count);
            // Friend points are added at each login, not only at the first one of a day.
            expected["106"] += home.FriendPoint;
            Assert.Equal(expected, Count());
            // Moves on to the same time of the next day, which makes the next turn a new visit.
            server.Running.Switches.Set("skip 86400");
        }
    }

    /// <summary>
    /// Clients send the birthday as midnight in their time zone: here Auckland, Tokyo, London and Honolulu. The server's clock starts on the first of
    /// April, the day before the birthday.
    /// </summary>
    [Theory]
    [InlineData(-46_800)]
    [InlineData(-32_400)]
    [InlineData(0)]
    [InlineData(36_000)]
    public void The_birthday_story_is_offered_once_and_the_birthday_lasts_all_day_in_every_time_zone(int fromMidnight)
    {
        // Time zones ahead of UTC reach midnight earlier, so their offset is negative: in Tokyo 2
        // April begins at 15:00 UTC on 1 April, 32,400 seconds before midnight UTC.
        var first = new DateTimeOffset(2000, 4, 2, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds() + fromMidnight;
        player.Call("tutorial/setnameandbirthday", new NameAndBirthdayUpdateStruct("Aki", "Mori", "Akitty", $"{first}"));
        var user = player.Last<UserStruct>();
        Assert.Equal(("Aki", "Mori", "Akitty"), (user.FirstName, user.FamilyName, user.Nickname));
        // The elements are evaluated from left to right, so this is a sequence of visits: the day
        // before, the birthday with its story, the same day without the story, and the day after.
        Assert.Equal([(false, ""), (true, "390001001"), (true, ""), (false, "")], [Come(), Come(86_400), Come(), Come(86_400)]);

        (bool, string) Come(int later = 0)
        {
            // With 0 the clock stays where it is, so the visit falls on the same day as the one
            // before.
            server.Running.Switches.Set($"skip {later}");
            var home = player.Call<HomeStruct>("home/collect");
            return (home.IsUserBirthday, home.UserBirthdayScenarioId);
        }
    }

    /// <summary>
    /// The lost replies are those of the player's third visit. If the next one is on another day, the login bonus shows the goods of both days.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(86_400, 4, 3)]
    public void A_login_bonus_whose_reply_was_lost_is_shown_with_the_next_reply_and_given_only_once(int later, params int[] visits)
    {
        // Chooses the kind of player for the next new account, so `Begin` has to follow and
        // replaces the account from the constructor.
        server.Running.Switches.Set("player regular");
        player.Begin();
        var before = Count();
        // First the reply of home/collect arrives, but not another one that the home screen needs. Then the reply of home/collect itself is lost.
        foreach (var lost in (string[])["user/userparameter", "home/collect"])
        {
            server.Running.Switches.Set("lose " + lost);
            // Covers both rounds: in the first the second request fails, and in the second already
            // the first one does, so the other isn't sent.
            Assert.ThrowsAny<Exception>(() =>
            {
                player.Call<HomeStruct>("home/collect");
                player.Call<UserParameterStruct>("user/userparameter");
            });
            server.Running.Switches.Set("normal");
            // After the restart the server knows only what it has stored, so the lost bonus has to
            // come from there. The session is renewed as well.
            server.Restart();
            player.LogIn();
        }
        server.Running.Switches.Set($"skip {later}");
        var home = player.Call<HomeStruct>("home/collect");
        // For each calendar that has begun, adds up the goods of all visits in question. The index
        // counts from 0: with a first visit of 1 and seven days, visit 4 takes index 3, the fourth
        // day.
        var received = server.Running.Master.Of<LoginBonus>().Where(calendar => calendar.FirstVisit <= visits[0])
            .Select(calendar => visits.Where(visit => visit >= calendar.FirstVisit)
                .SelectMany(visit => DaysOf(calendar)[(visit - calendar.FirstVisit) % DaysOf(calendar).Count].Goods).SumById());
        // Compared as texts such as "105x500", so the order of the goods and of the calendars
        // counts as well.
        Assert.Equal(received.Select(static goods => string.Join(' ', goods.Select(static gift => $"{gift.Id}x{gift.Quantity}"))),
            home.LoginBonusList!.ListData.Select(static bonus => string.Join(' ', GoodsOfToday(bonus).Select(static thing => $"{thing.Id}x{thing.Quantity}"))));
        Assert.Equal("1", Assert.Single(home.NotificationList!.ListData).HomeNotificationId);
        Assert.NotEmpty(home.LoginText);
        // The goods are added only once to the count from before the lost replies, so a bonus
        // given again with each request would show up as a difference.
        foreach (var thing in home.LoginBonusList.ListData.SelectMany(GoodsOfToday)) before[thing.Id] = before.GetValueOrDefault(thing.Id) + thing.Quantity;
        Assert.Equal(before, Count());
        // A request some seconds later shows that the player has seen the greeting. So it isn't repeated after another login.
        server.Running.Switches.Set("skip 5");
        player.Call<UserStruct>("user/user");
        player.LogIn();
        Assert.Empty(player.Call<HomeStruct>("home/collect").LoginText);
    }

    [Fact]
    public void Greetings_differ_for_thirty_days_and_each_announcement_is_shown_once_per_period()
    {
        // The last reply, that of the login, tells when the first visit takes place.
        var (greetings, news, begin) = (new HashSet<string>(), new List<(int Visit, string News)>(), player.ServerTime);
        for (var visit = 1; visit <= 40; visit++)
        {
            var home = player.Call<HomeStruct>("home/collect");
            // The greeting arrives as a text id. `data/update` returns ids and texts in two
            // parallel lists, so the position of the id gives the text. The request runs before
            // `Last` is evaluated, so both lists are from the same reply.
            greetings.Add(player.Call<TextMstStruct>("data/update").Values[player.Last<TextMstStruct>().Ids.IndexOf(home.LoginText)]);
            news.AddRange(home.NotificationList!.ListData.Select(told => (visit, told.HomeNotificationId)));
            server.Running.Switches.Set("skip 86400");
        }
        // Counts different texts, not ids, over 40 visits.
        Assert.InRange(greetings.Count, 30, 40);
        // There is at most one announcement a day, and none at the first visit.
        Assert.Equal(news.Select(static told => told.Visit).Distinct(), news.Select(static told => told.Visit));
        // The clock starts on the first of April, so the visits 1 to 30 fall in April and 31 to 40
        // in May. An announcement that is valid in both months is expected once in each list.
        Assert.Equal(NewsOf(1, 30), news.Where(static told => told.Visit is > 1 and <= 30).Select(static told => told.News).Order());
        Assert.Equal(NewsOf(31, 40), news.Where(static told => told.Visit is 1 or > 30).Select(static told => told.News).Order());

        // Visit n takes place n - 1 days after `begin`, which is why the range starts at `first -
        // 1`. An announcement is expected if its period contains at least one of these days.
        IEnumerable<string> NewsOf(int first, int last) =>
            server.Running.Master.Of<Announcement>()
                .Where(news => news.EventId == PointEvent.IdIn(Calendar.MonthOf(begin), server.Running.Master)
                    && Enumerable.Range(first - 1, last - first + 1).Any(day => news.Period.Contains(begin + day * 86_400)))
                .Select(static news => news.AnnouncementId).Order();
    }

    /// <summary>Whether the first of April 2026 is in the period.</summary>
    [Theory]
    [InlineData("01..31", true)]
    [InlineData("02..31", false)]
    [InlineData("04-01..04-01", true)]
    [InlineData("03-01..03-31", false)]
    [InlineData("2026-03-01..2026-04-01", true)]
    [InlineData("2025-04-01..2025-12-31", false)]
    public void A_period_without_a_year_repeats_every_year_and_one_without_a_month_every_month(string period, bool isNow) =>
        Assert.Equal(isNow, Period.Read(period).Contains(new DateTimeOffset(2026, 4, 1, 23, 59, 59, TimeSpan.Zero).ToUnixTimeSeconds()));

    [Fact]
    public void The_home_screen_has_five_idols_with_their_own_voice_lines_in_dresses_the_player_owns()
    {
        // Pairs of idol and dress, because owning a dress for one idol doesn't allow another one
        // to wear it.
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
                // The voice line has to belong to the idol who speaks it: for idol 8 its id starts
                // with 7200800.
                Assert.StartsWith($"7200{idol.CharacterId}00", motion.VoiceId);
                string[] things = [.. motion.EmotionList!.ListData.Select(static thing => "Emotion/" + thing.Id),
                    .. motion.ItemList!.ListData.Select(static thing => "Item/" + thing.Id),
                    .. motion.ParticleList!.ListData.Select(static thing => "Particle/" + thing.Id)];
                // Clients are only told the names of these things, so each one needs a prefab in
                // the content folder. The name is passed on as the message to show which one is
                // missing.
                Assert.All(things,
                    static thing =>
                        Assert.True(File.Exists(Path.Combine(Desktop.ProgramFolders.Content, "Tivane/MiniCharacter", thing + ".prefab")), thing));
            }
            met.UnionWith(idols.Select(static idol => idol.CharacterId));
            server.Running.Switches.Set("skip 86400");
        }
        // Only five idols appear at a time, so they have to change from day to day for nine to be
        // met in nine days.
        Assert.Equal(9, met.Count);
    }

    [Fact]
    public void A_player_who_has_seen_todays_greeting_gets_the_next_login_bonus_tomorrow()
    {
        server.Running.Switches.Set("player trained");
        player.Begin();
        // This player counts as having been here today, so the first request already brings no
        // greeting.
        Assert.Empty(player.Call<HomeStruct>("home/collect").LoginText);
        server.Running.Switches.Set("skip 86400");
        // Today's visit was day 1 of the calendar, so tomorrow continues with day 2 instead of
        // starting again.
        Assert.Equal(2, player.Call<HomeStruct>("home/collect").LoginBonusList!.ListData[0].LoginCount);
    }

    /// <summary>
    /// The rows keep the order of the table, which the tests rely on when they use the index as the
    /// number of the day.
    /// </summary>
    private List<LoginBonusDay> DaysOf(LoginBonus calendar) =>
        [.. server.Running.Master.Of<LoginBonusDay>().Where(day => day.LoginBonusId == calendar.LoginBonusId)];

    /// <summary>
    /// `LoginCount` counts from 1 and the list from 0.
    /// </summary>
    private static List<PresentGoodsStruct> GoodsOfToday(LoginBonusStruct bonus) =>
        bonus.LoginBonusPresentList!.ListData[bonus.LoginCount - 1].PresentGoodsList!.ListData;

    /// <summary>Returns how many the player has of each item and currency, by item id.</summary>
    private Dictionary<string, int> Count()
    {
        var money = player.Call<UserMoneyStruct>("user/usermoney");
        var items = player.Call<UserItemList>("item/collect").ListData.ToDictionary(static item => item.ItemId, static item => item.Quantity);
        // Currencies come from another request than items. Assigning by key replaces an entry that
        // the item list already has, where `Add` would throw.
        foreach (var (id, quantity) in ((string, int)[])[("101", money.FreeStone), ("105", money.Gold), ("106", money.FriendPoint), ("3", money.Medal)])
            items[id] = quantity;
        return items;
    }
}
