using System.Text.RegularExpressions;
using QIR.CORVANTE;
using Tivane.SampleServer;
using Tivane.Tests.Shop;

namespace Tivane.Tests.Server;

/// <summary>
/// The server usually runs on the player's own machine and uses its clock. If that is wrong at one start of the game, the player must neither lose
/// nor gain anything by it. The tests compare the replies to this player with those to a twin who has done the same, but whose clock was always
/// right. New calls that return state are compared automatically. If such a state is empty at first, call what fills it in <see cref="Fill"/>:
/// only then can the tests notice that it gets lost.
/// </summary>
public sealed class WrongClockTests : IDisposable
{
    private const string Event = "800000001", EventSong = "6100000011", Patient = "700000002", Medals = "4";
    private const long Hour = 3600, Day = 24 * Hour;

    /// <summary>
    /// The calls whose replies the tests compare: those that return parts of the player's state and need no arguments. They are cached by clients, or
    /// have a path with "collect".
    /// </summary>
    private static readonly (string Path, Type Record)[] comparedCalls =
    [
        .. from endpoint in Endpoint.All
           from path in endpoint.Paths
           where !path.NeedsNoLogin && (endpoint.IsCachedByClient || path.Path.Contains("collect") || path.Path == "gacha/lineup") && !path.Path.StartsWith("home/")
               && !path.Path.Contains("support") && endpoint.ReplyType != typeof(UserStruct)
           select (path.Path, endpoint.RequestType ?? endpoint.ReplyType),
    ];

    private readonly TestServer server = new();
    private readonly TestPlayer player, twin;
    private readonly StoreCustomer store;

    /// <summary>Starts at five in the afternoon (UTC) on the first of April.</summary>
    public WrongClockTests()
    {
        Skip(5 * Hour);
        store = new(server);
        (player, twin) = (Prepare(), Prepare());
    }

    public void Dispose()
    {
        store.Dispose();
        player.Dispose();
        twin.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData("2026-03-31", false)]
    [InlineData("2026-03-31", true)]
    [InlineData("2026-03-01", false)]
    [InlineData("2026-03-01", true)]
    [InlineData("1970-01-01", false)]
    [InlineData("2000-01-01", false)]
    [InlineData("2000-01-01", true)]
    [InlineData("2026-05-01", false)]
    [InlineData("2026-05-01", true)]
    [InlineData("2027-04-01", false)]
    [InlineData("2027-04-01", true)]
    [InlineData("2038-05-05", false)]
    [InlineData("2038-05-05", true)]
    public void One_start_with_a_wrong_clock_neither_costs_nor_gives_the_player_anything(string day, bool sings)
    {
        var (today, wrong) = (player.ServerTime, DateTimeOffset.Parse(day + "T05:00Z").ToUnixTimeSeconds());
        Skip(wrong - today);
        Start(player);
        if (sings) Sing(player);
        Skip(today - wrong);
        Start(player);
        Start(twin);
        var missions = Weekly(twin);
        // The player for comparison plays the same live with the right clock. Missions count a live in the week that the clock showed.
        if (sings) Sing(twin);
        if (Calendar.WeekOf(wrong) == Calendar.WeekOf(today)) missions = Weekly(twin);
        Assert.Equal(missions, Weekly(player));
        // If the clock was ahead, leaves out everything that a login bonus changes: the server can't know that the clock is wrong, so it has given
        // the bonus of that day.
        Compare(sings ? ["mission/"] : [], wrong > today ? ["item/", "Item", "money", "otice", "present/"] : []);
        if (wrong < today) return;
        // When the day that the wrong clock showed really comes, its login bonus isn't given again.
        for (var i = 1; i <= 2; i++) Come(Day);
        if (wrong < ConstList.MAX_UNIX_TIME) Come(wrong - today - 2 * Day + Hour);
        // Leaves out the money if the wrong day is after the latest date of the game. That day never comes, so its friend points remain an advantage.
        Compare(sings ? ["mission/", "otice"] : [], wrong < ConstList.MAX_UNIX_TIME ? [] : ["money"]);

        void Come(long later)
        {
            Skip(later);
            Start(player);
            Start(twin);
        }
    }

    [Theory]
    [InlineData(-30)]
    [InlineData(30)]
    public void What_the_player_does_on_a_wrong_date_replaces_nothing_of_the_right_one(int days)
    {
        Skip(days * Day);
        Start(player);
        Fill(player);
        Skip(-days * Day);
        Start(player);
        Start(twin);
        // Leaves out the goods and cards that the player has got on the wrong date.
        Compare(["item/", "Item", "money", "otice", "present/", "card"]);
    }

    [Fact]
    public void Event_points_and_medals_of_a_month_are_back_when_the_clock_returns_to_that_month()
    {
        var (before, rewards) = (Earned(), Received());
        Assert.NotEmpty(rewards);
        Skip(30 * Day);
        Start(player);
        Assert.Equal(new(Points: 0, Medals: 0), Earned());
        Sing(player, EventSong);
        var next = Earned();
        Skip(-60 * Day);
        Start(player);
        Sing(player, EventSong);
        Skip(30 * Day);
        Start(player);
        Assert.Equal(before, Earned());
        // The rewards of the event that the player has received stay received.
        Assert.Equal(rewards, Received());
        Skip(30 * Day);
        Assert.Equal(next, Earned());

        EventGains Earned() =>
            new(player.Call("event/totalPoint", new EventTotalPointStruct { EventId = Event }).TotalPoint,
                player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == Medals)?.Quantity ?? 0);

        List<int> Received() =>
            player.Call("event/rewards", new EventRewardList { EventId = Event }).ListData.FindAll(
                static reward => reward.Category != EventRewardType.Story && reward.IsReceived).ConvertAll(static reward => reward.RewardId);
    }

    /// <summary>Unlike in the other tests, the player has no state from before the clock was wrong.</summary>
    [Fact]
    public void A_player_who_began_with_the_clock_ahead_misses_nothing_once_the_clock_is_right()
    {
        Skip(365 * Day);
        using var beginner = new TestPlayer(server).Begin();
        Start(beginner);
        Sing(beginner);
        Skip(-365 * Day);
        Start(beginner);
        var (offers, stamina) = (Offers(), Stamina());
        Skip(2 * Hour);
        Assert.Equal(offers + 1, Offers());
        Assert.True(Stamina() > stamina);
        Skip(Day);
        // With this visit the server can tell that the clock was wrong at first, and it also counts yesterday's visit.
        Assert.Equal(3, beginner.LogIn().Call<HomeStruct>("home/collect", new() { IsLogin = true }).LoginBonusList!.ListData[0].LoginCount);

        int Offers() => beginner.Call<OfferList>("offer/collect").Count;

        int Stamina() => beginner.Call<UserParameterStruct>("user/userparameter").Stamina;
    }

    /// <summary>Friends earn nothing for the years between a wrong date and the right one, and nothing twice for the same day.</summary>
    [Theory]
    [InlineData("2000-01-01")]
    [InlineData("2026-05-01", "2026-05-02", "2000-01-01")]
    [InlineData("2027-04-01", "2027-04-02", "2026-01-01")]
    public void Friends_earn_points_only_for_days_that_have_really_passed(params string[] days)
    {
        using var beginner = new TestPlayer(server);
        var (today, now, isNew) = (player.ServerTime, player.ServerTime, true);
        foreach (var day in days) Come(DateTimeOffset.Parse(day + "T05:00Z").ToUnixTimeSeconds());
        var before = beginner.Call<UserMoneyStruct>("user/usermoney").FriendPoint;
        for (var later = 0; later < 3; later++) Come(today + later * Day);
        Assert.InRange(beginner.Call<UserMoneyStruct>("user/usermoney").FriendPoint - before, 0, 5_000);

        void Come(long time)
        {
            Skip(time - now);
            now = time;
            if (isNew) beginner.Begin();
            isNew = false;
            Start(beginner);
        }
    }

    private void Compare(params string[][] left)
    {
        var (own, expected) = (All(player), All(twin));
        var differences = string.Join("\n",
            expected.Where(entry => own[entry.Key] != entry.Value && !left.SelectMany(static parts => parts).Any(entry.Key.Contains))
                .Select(entry => Differ(entry.Key, entry.Value, own[entry.Key])));
        Assert.True(differences.Length == 0, $"""
            After one start with a wrong date, these calls return something else than for a player whose date was always right:
            {differences}
            The server must not take back, reset or give again anything because the date has changed. Store what belongs to a day, week or month in
            PeriodValues<T>, and the time when something began in StartTimes: see "A new call" in docs/server.md.
            What a visit on the wrong date rightly gives may differ: pass a part of its path to Compare, which then leaves it out.
            """);
    }

    private static string Differ(string path, string expected, string actual)
    {
        var place = expected.Zip(actual).TakeWhile(static pair => pair.First == pair.Second).Count();
        return $"{path}: {Near(actual)} instead of {Near(expected)}";

        string Near(string text) => text[Math.Max(0, place - 60)..Math.Min(text.Length, place + 60)];
    }

    private void Skip(long seconds) => server.Running.Switches.Set($"skip {seconds}");

    /// <summary>Returns a player who has some state in every part of the game, so that the tests notice any loss.</summary>
    private TestPlayer Prepare()
    {
        server.Running.Switches.Set("player passenger");
        var player = new TestPlayer(server).Begin();
        foreach (var gift in (string[])["101 1000", "3 500", "1 5"]) server.Running.Switches.Set("give " + gift);
        Start(player);
        Sing(player);
        player.Call("mission/receivepresent",
            new MissionPresentReceiveStruct(MissionPresentReceiveType.Select, "",
                player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData[0].MissionId));
        player.Call("shop/setpaymentlimittype", new SetPaymentLimitTypeStruct(PaymentLimitType.Small));
        var payment = store.Buy("tivane.goods.12");
        player.Call("shop/paymentFinishStruct", new PaymentFinishStruct(payment.TransactionId, payment.Receipt, payment.ProductId));
        store.Confirm(payment.TransactionId);
        Assert.Equal(StatusCode.OK, player.Call("medalshop/buy", new MedalShopGoodsBuyStruct { MedalShopGoodsId = "101", Quantity = 3 }).StatusCode);
        player.Call("friend/send-request-from-search", new SendFriendRequestStruct(Patient));
        var radio = player.Call<RadioTopStruct>("radio/collect");
        player.Call("radio/firstplay", new RadioFirstPlayStruct(radio.Radio.RadioId));
        player.Call("radio/post", new RadioPostStruct(radio.Recruitment.RadioId, "Toast.", false));
        Fill(player);
        return player;
    }

    /// <summary>Makes the calls that fill state which is empty at first. The tests make them on the right date and on a wrong one.</summary>
    private static void Fill(TestPlayer player) => player.Call<ParcelStruct>("parcel/open");

    /// <summary>Starts the game, and requests everything that the tests compare.</summary>
    private static void Start(TestPlayer player)
    {
        player.LogIn();
        player.Call<EmptyStruct>("data/update");
        player.Call<HomeStruct>("home/collect", new() { IsLogin = true });
        All(player);
        player.Call<HomeStruct>("home/collect");
    }

    private static void Sing(TestPlayer player, string song = TestServer.OrdinarySong)
    {
        player.Call("live/livestartstructnew", new LiveStartStruct(song, new(1), new(), false, LiveBoostType.None));
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
    }

    private static Dictionary<string, string> All(TestPlayer player)
    {
        var all = comparedCalls.ToDictionary(static call => call.Path, call => Text(player.Ask(call.Path, (BaseStruct)Activator.CreateInstance(call.Record)!)));
        all["event/rewards"] = Text(player.Call("event/rewards", new EventRewardList { EventId = Event }));
        foreach (var type in Enum.GetValues<FriendType>())
            all[$"friend/collect {type}"] = Text(player.Call("friend/collect", new FriendListStruct { FriendType = type }));
        return all;

        // Removes the dates of presents: each is the time of the request that has put the present into the box, so the two players may have different
        // ones.
        static string Text(BaseStruct record) => Regex.Replace(FieldJson.WriteObject(record), "\"Date\":\"\\d+\"", "");
    }

    private static string Weekly(TestPlayer player) =>
        string.Join(' ',
            player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData.Select(
                static mission => $"{mission.MissionId} {mission.Count} {mission.IsReceived}"));

    private sealed record EventGains(int Points, int Medals);
}
