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
        (string Id, string Unknown)[] changes =
            [("100101", "199999"), ("\"10\":", "\"9999\":"), ("6100000011", "6109999999"), ("\"OfferId\":\"1\"", "\"OfferId\":\"77\"")];
        player.Call("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "10" }] }, false, LiveBoostType.None));
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        Play();
        var (cards, items) = (Cards(), Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);

        Rewrite(changes);
        player.ComeHome();
        Assert.Equal(cards.Skip(1), Cards());
        Assert.Equal(items - 1, Items());
        Assert.Equal("2", player.Call<UserStruct>("user/user").UserCardId);
        Assert.Equal("0", player.Call<UserDeckList>("deck/collect").ListData[0].UserDeckSlotList.ListData[0].UserCardId);
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));

        Rewrite([.. changes.Select(static change => (change.Unknown, change.Id))]);
        player.ComeHome();
        Assert.Equal(cards.Order(), Cards().Order());
        Assert.Equal(items, Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);
    }

    /// <summary>The game has ended while he was on stage, and comes back as another version.</summary>
    [Theory]
    [InlineData("\"10\"", "\"9999\"")]
    [InlineData("6100000011", "6109999999")]
    [InlineData("\"CardId\":\"1", "\"CardId\":\"9")]
    [InlineData("\"7000000", "\"7990000")]
    public void What_was_on_stage_can_be_withdrawn_and_is_his_again_with_its_row(string id, string unknown)
    {
        GoOnStage();
        Rewrite([(id, unknown)]);
        player.ComeHome();
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        Rewrite([(unknown, id)]);
        player.ComeHome();
        Assert.Equal(2, Cakes());
    }

    /// <summary>His server has been renewed while he sang. Without the song there is no result, and he gets back what it took.</summary>
    [Theory]
    [InlineData("\"10\"", "\"9999\"", false)]
    [InlineData("6100000011", "6109999999", true)]
    public void A_song_can_end_without_what_was_withdrawn_meanwhile(string id, string unknown, bool isRefused)
    {
        GoOnStage();
        Rewrite([(id, unknown)]);
        var result = player.Ask("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        Assert.Equal(isRefused ? ErrorCode.Outdated : null, (result as ErrorStruct)?.ErrorCode);
        player.ComeHome();
        Rewrite([(unknown, id)]);
        player.ComeHome();
        Assert.Equal(isRefused ? 2 : 1, Cakes());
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

    /// <summary>With a cake, and a friend's help.</summary>
    private void GoOnStage()
    {
        var offered = player.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew");
        player.Call("deck/collectdeckselectdeck", new DeckSelectDisplayStruct
        {
            SupporterListVersion = offered.SupporterListVersion,
            SupporterPlayerId = offered.SupporterList.ListData[0].PlayerId,
        });
        player.Call("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "10" }] }, false, LiveBoostType.None));
        Assert.Equal(1, Cakes());
    }

    private int Cakes() => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "10")?.Quantity ?? 0;

    private bool IsPaid() => player.Call<HomeStruct>("home/collect").LoginBonusList!.Count > 0;

    private string[] Cards() => [.. player.Call<UserCardList>("card/collect").ListData.Select(static card => card.UserCardId)];

    private int Items() => player.Call<UserItemList>("item/collect").Count;

    private void Rewrite((string From, string To)[] changes) => server.Restart(file =>
    {
        using var database = new Database(Path.GetDirectoryName(file)!);
        database.Write([.. database.ReadAll().Where(static document => document.Key.StartsWith("player/")).Select(document =>
            (document.Key, (string?)changes.Aggregate(document.Text, static (text, change) => text.Replace(change.From, change.To))))]);
    });
}
