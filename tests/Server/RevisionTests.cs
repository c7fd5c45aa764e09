/*
 * Checks that saved players survive changed tables, a damaged record and a clock that was wrong.
 * The tables themselves stay the same: Rewrite restarts the server and replaces ids in the saved
 * players by ids that no table has, which looks to the server as if rows had been removed.
 * Swapping the ids back stands for the return of the rows. The clock is moved with Skip, and the
 * results are read through ordinary requests.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>State that was saved with a wrong clock, or with other tables, must not stop the player from playing.</summary>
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
    public void Cards_items_and_songs_missing_in_the_tables_are_hidden_and_return_with_their_rows()
    {
        (string Id, string Unknown)[] changes =
            [("100101", "199999"), ("\"10\":", "\"9999\":"), ("6100000011", "6109999999"), ("\"OfferId\":\"1\"", "\"OfferId\":\"77\"")];
        // Puts the song and the item into the saved player before the ids are changed. Play then
        // leaves a second live unfinished.
        player.Call("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "10" }] }, false, LiveBoostType.None));
        player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        Play();
        var (cards, items) = (Cards(), Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);

        Rewrite(changes);
        player.ComeHome();
        // The first card is the one whose row is missing. The user's card falls back to the second
        // one, and the deck slot that held the first becomes "0".
        Assert.Equal(cards.Skip(1), Cards());
        Assert.Equal(items - 1, Items());
        Assert.Equal("2", player.Call<UserStruct>("user/user").UserCardId);
        Assert.Equal("0", player.Call<UserDeckList>("deck/collect").ListData[0].UserDeckSlotList.ListData[0].UserCardId);
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));

        // Swaps each pair to undo the change. This works only because the unknown ids occur
        // nowhere else in the saved players.
        Rewrite([.. changes.Select(static change => (change.Unknown, change.Id))]);
        player.ComeHome();
        // The cards are sorted here, because only their return matters and not their place in the
        // list.
        Assert.Equal(cards.Order(), Cards().Order());
        Assert.Equal(items, Items());
        Assert.Equal("1", player.Call<UserStruct>("user/user").UserCardId);
    }

    /// <summary>
    /// The game is closed during a live, and started again in a version whose tables no longer contain something that the live uses.
    /// </summary>
    [Theory]
    [InlineData("\"10\"", "\"9999\"")]
    [InlineData("6100000011", "6109999999")]
    [InlineData("\"CardId\":\"1", "\"CardId\":\"9")]
    [InlineData("\"7000000", "\"7990000")]
    public void An_interrupted_live_is_refunded_even_if_its_content_was_removed_for_a_while(string id, string unknown)
    {
        GoOnStage();
        Rewrite([(id, unknown)]);
        player.ComeHome();
        // A new live is started while the content is missing. It must not wipe out the refund for
        // the interrupted one, and it uses no cake, so it doesn't disturb the count at the end.
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        Rewrite([(unknown, id)]);
        player.ComeHome();
        Assert.Equal(2, Cakes());
    }

    /// <summary>
    /// The server is updated during a live. If the song has been removed, there is no result, and the player gets back what the live has cost.
    /// </summary>
    [Theory]
    [InlineData("\"10\"", "\"9999\"", false)]
    [InlineData("6100000011", "6109999999", true)]
    public void A_live_can_be_finished_without_a_removed_item_but_not_without_its_song(string id, string unknown, bool isRefused)
    {
        GoOnStage();
        Rewrite([(id, unknown)]);
        var result = player.Ask("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        // The reply is either a result or an ErrorStruct. For a result the cast gives null, which
        // is what the case without refusal expects.
        Assert.Equal(isRefused ? ErrorCode.Outdated : null, (result as ErrorStruct)?.ErrorCode);
        player.ComeHome();
        Rewrite([(unknown, id)]);
        player.ComeHome();
        // GoOnStage leaves one cake. A refused live gives the other one back, so there are 2,
        // while a finished live has used it up.
        Assert.Equal(isRefused ? 2 : 1, Cakes());
    }

    [Fact]
    public void A_record_that_fails_is_logged_and_left_out_of_the_replies_and_all_others_are_sent()
    {
        // Makes the server save a list of offers, because Rewrite needs that text to put a null in
        // front of the first offer.
        player.Call<OfferList>("offer/collect");
        Rewrite([("\"Waiting\":[{\"Id\":\"1\",\"OfferId\"", "\"Waiting\":[null,{\"Id\":\"1\",\"OfferId\"")]);
        player.LogIn();
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(Enum.GetValues<MenuType>().Length, player.Call<MenuNoticeList>("user/notice").Count);
        Assert.True(GetsLoginBonus());
        Assert.NotEmpty(player.Records.OfType<UserMoneyStruct>());
        Assert.StartsWith("Offers.CountWaiting: ", Assert.Single(server.Running.Failures.All));
        server.Running.Failures.Clear();
    }

    /// <summary>While the clock was ahead, the player has received that day's login bonus and has played.</summary>
    [Theory]
    [InlineData(Day)]
    [InlineData(365 * Day)]
    public void After_a_clock_was_ahead_only_the_login_bonus_of_that_day_is_not_given_again(int ahead)
    {
        Assert.True(GetsLoginBonus());
        Skip(ahead);
        Assert.True(GetsLoginBonus());
        // Saves a live and a stamina time that lie in the future once the clock is set back.
        Play();

        Skip(-ahead);
        Assert.False(GetsLoginBonus());
        // Stamina recovers only below its maximum, so lives are started until it has dropped under
        // it. After that, 180 seconds must bring exactly one point.
        do Play();
        while (player.Call<UserParameterStruct>("user/userparameter") is var parameter && parameter.Stamina >= parameter.MaxStamina);
        var stamina = player.Last<UserParameterStruct>().Stamina;
        Skip(180);
        Assert.Equal(stamina + 1, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        Skip(Day);
        // If the clock was one day ahead, this is the day whose bonus was already given. If it was
        // 365 days ahead, that day is still far off and there is a bonus.
        Assert.Equal(ahead > Day, GetsLoginBonus());
        Skip(Day);
        Assert.True(GetsLoginBonus());
    }

    private void Skip(int seconds) => server.Running.Switches.Set($"skip {seconds}");

    private void Play()
    {
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
        player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
    }

    /// <summary>Starts a live that uses one of the player's two cakes (an item that raises the score) and the help of a supporter.</summary>
    private void GoOnStage()
    {
        // The version and the supporter have to come from the list the server has just offered, so
        // it is requested first.
        var offered = player.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew");
        player.Call("deck/collectdeckselectdeck", new DeckSelectDisplayStruct
        {
            SupporterListVersion = offered.SupporterListVersion,
            SupporterPlayerId = offered.SupporterList.ListData[0].PlayerId,
        });
        player.Call("live/livestartstructnew",
            new LiveStartStruct("6100000011", new(1), new() { ListData = [new() { ItemId = "10" }] }, false, LiveBoostType.None));
        // Makes sure that the live has really taken a cake, because the refunds are measured
        // against this number.
        Assert.Equal(1, Cakes());
    }

    private int Cakes() => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "10")?.Quantity ?? 0;

    /// <summary>
    /// Asking also hands out the bonus, so a second call on the same day gives false.
    /// </summary>
    private bool GetsLoginBonus() => player.Call<HomeStruct>("home/collect").LoginBonusList!.Count > 0;

    private string[] Cards() => [.. player.Call<UserCardList>("card/collect").ListData.Select(static card => card.UserCardId)];

    private int Items() => player.Call<UserItemList>("item/collect").Count;

    /// <summary>
    /// The changes run one after the other over the whole text of each saved player, so a later one
    /// sees the result of those before it. Text that isn't found is left as it is without an error,
    /// so the patterns must match the saved JSON exactly, including its lack of spaces. The
    /// database is closed at the end of the callback.
    /// </summary>
    private void Rewrite((string From, string To)[] changes) => server.Restart(file =>
    {
        using var database = new Database(Path.GetDirectoryName(file)!);
        database.Write([.. database.ReadAll().Where(static document => document.Key.StartsWith("player/")).Select(document =>
            (document.Key, (string?)changes.Aggregate(document.Text, static (text, change) => text.Replace(change.From, change.To))))]);
    });
}
