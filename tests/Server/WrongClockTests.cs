using System.Text.RegularExpressions;
using QIR.CORVANTE;
using Tivane.SampleServer;
using Tivane.Tests.Shop;

namespace Tivane.Tests.Server;

/// <summary>The clock is that of the player's own machine. When it is wrong for one start, he owns and is owed afterwards what he would without that.</summary>
public sealed class WrongClockTests : IDisposable
{
    private const string Event = "800000001", EventSong = "6100000011", Patient = "700000002", Medals = "4";
    private const long Hour = 3600, Day = 24 * Hour;

    /// <summary>All that can be asked without naming anything.</summary>
    private static readonly (string Path, Type Record)[] looks =
    [
        .. from endpoint in Endpoint.All
           from path in endpoint.Paths
           where !path.IsOpen && (endpoint.IsKept || path.Path.Contains("collect") || path.Path == "gacha/lineup") && !path.Path.StartsWith("home/")
               && !path.Path.Contains("support") && endpoint.ReplyType != typeof(UserStruct)
           select (path.Path, endpoint.RequestType ?? endpoint.ReplyType),
    ];

    private readonly TestServer server = new();
    private readonly TestPlayer player, twin;
    private readonly StoreCustomer store;

    /// <summary>The first of April, in the morning.</summary>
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
    public void One_start_with_a_wrong_clock_costs_and_brings_nothing(string day, bool sings)
    {
        var (today, wrong) = (player.ServerTime, DateTimeOffset.Parse(day + "T05:00Z").ToUnixTimeSeconds());
        Skip(wrong - today);
        Start(player);
        if (sings) Sing(player);
        Skip(today - wrong);
        Start(player);
        Start(twin);
        var missions = Weekly(twin);
        // What a song brings is his whenever he sings it. Missions count it in the week that was then.
        if (sings) Sing(twin);
        if (Calendar.WeekOf(wrong) == Calendar.WeekOf(today)) missions = Weekly(twin);
        Assert.Equal(missions, Weekly(player));
        // Nobody knows of a clock that it is ahead: it has brought the goods of its day.
        Compare(sings ? ["mission/"] : [], wrong > today ? ["item/", "Item", "money", "otice", "present/"] : []);
        if (wrong < today) return;
        // They don't come again when that day does.
        for (var i = 1; i <= 2; i++) Come(Day);
        if (wrong < ConstList.MAX_UNIX_TIME) Come(wrong - today - 2 * Day + Hour);
        // Friends' points for such a day are his for good: it never comes.
        Compare(sings ? ["mission/", "otice"] : [], wrong < ConstList.MAX_UNIX_TIME ? [] : ["money"]);

        void Come(long later)
        {
            Skip(later);
            Start(player);
            Start(twin);
        }
    }

    [Fact]
    public void An_event_has_its_points_and_medals_again_when_its_month_has()
    {
        var (points, medals, rewards) = (Points(player), MedalsOf(player), Received());
        Assert.NotEmpty(rewards);
        Skip(30 * Day);
        Start(player);
        Assert.Equal((0, 0), (Points(player), MedalsOf(player)));
        Sing(player, EventSong);
        var next = (Points(player), MedalsOf(player));
        Skip(-60 * Day);
        Start(player);
        Sing(player, EventSong);
        Skip(30 * Day);
        Start(player);
        Assert.Equal((points, medals), (Points(player), MedalsOf(player)));
        // Its stories stay his.
        Assert.Equal(rewards, Received());
        Skip(30 * Day);
        Assert.Equal(next, (Points(player), MedalsOf(player)));

        List<int> Received() =>
            player.Call("event/rewards", new EventRewardList { EventId = Event }).ListData.FindAll(
                static reward => reward.Category != EventRewardType.Story && reward.IsReceived).ConvertAll(static reward => reward.RewardId);
    }

    /// <summary>Nothing that he has is from before.</summary>
    [Fact]
    public void Who_has_begun_with_the_clock_ahead_misses_nothing_when_it_is_right()
    {
        Skip(365 * Day);
        using var beginner = new TestPlayer(server).Begin();
        Start(beginner);
        Sing(beginner);
        Skip(-365 * Day);
        Start(beginner);
        var (offers, stamina) = (Offers(), Stamina());
        Skip(2 * Hour);
        Assert.Equal((offers + 1, true), (Offers(), Stamina() > stamina));
        Skip(Day);
        // Now it is plain which clock was wrong, and yesterday counts too.
        Assert.Equal(3, beginner.LogIn().Call<HomeStruct>("home/collect", new() { IsLogin = true }).LoginBonusList!.ListData[0].LoginCount);

        int Offers() => beginner.Call<OfferList>("offer/collect").Count;

        int Stamina() => beginner.Call<UserParameterStruct>("user/userparameter").Stamina;
    }

    /// <summary>Neither the years before nor those days that have been counted already.</summary>
    [Theory]
    [InlineData("2000-01-01")]
    [InlineData("2026-05-01", "2026-05-02", "2000-01-01")]
    [InlineData("2027-04-01", "2027-04-02", "2026-01-01")]
    public void Friends_earn_points_only_for_days_that_have_been(params string[] days)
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
        Assert.True(differences.Length == 0, differences);
    }

    private static string Differ(string path, string expected, string actual)
    {
        var place = expected.Zip(actual).TakeWhile(static pair => pair.First == pair.Second).Count();
        return $"{path}: {expected[Math.Max(0, place - 60)..Math.Min(expected.Length, place + 60)]} and not {actual[Math.Max(0, place - 60)..Math.Min(actual.Length, place + 60)]}";
    }

    private void Skip(long seconds) => server.Running.Switches.Set($"skip {seconds}");

    /// <summary>Somebody who has something of all that there is.</summary>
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
        player.Call<ParcelStruct>("parcel/open");
        return player;
    }

    /// <summary>He looks at everything.</summary>
    private static void Start(TestPlayer player)
    {
        player.LogIn();
        player.Call<EmptyStruct>("data/update");
        player.Call<HomeStruct>("home/collect", new() { IsLogin = true });
        All(player);
        player.Call<HomeStruct>("home/collect");
    }

    private void Sing(TestPlayer player, string? song = null)
    {
        player.Call("live/livestartstructnew", new LiveStartStruct(song ?? server.OrdinarySong, new(1), new(), false, LiveBoostType.None));
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
    }

    private static Dictionary<string, string> All(TestPlayer player)
    {
        var all = looks.ToDictionary(static look => look.Path, look => Text(player.Ask(look.Path, (BaseStruct)Activator.CreateInstance(look.Record)!)));
        all["event/rewards"] = Text(player.Call("event/rewards", new EventRewardList { EventId = Event }));
        foreach (var type in Enum.GetValues<FriendType>())
            all[$"friend/collect {type}"] = Text(player.Call("friend/collect", new FriendListStruct { FriendType = type }));
        return all;

        // A present came when its day was looked at.
        static string Text(BaseStruct record) => Regex.Replace(FieldJson.WriteObject(record), "\"Date\":\"\\d+\"", "");
    }

    private static string Weekly(TestPlayer player) =>
        string.Join(' ',
            player.Call<MissionTopStruct>("mission/collect").WeeklyMission!.MissionList.ListData.Select(
                static mission => $"{mission.MissionId} {mission.Count} {mission.IsReceived}"));

    private static int MedalsOf(TestPlayer player) =>
        player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == Medals)?.Quantity ?? 0;

    private static int Points(TestPlayer player) => player.Call("event/totalPoint", new EventTotalPointStruct { EventId = Event }).TotalPoint;
}
