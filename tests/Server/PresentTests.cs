/*
 * Checks what the present box shows, what a player can receive from it and what has to stay there.
 * Most tests read the box with Waiting, send the ids of some presents with Receive, and compare
 * the reply, the box and the number on the menu badge. Each call of Waiting is a new request, so a
 * list fetched earlier is a snapshot that later steps are measured against. One test works on a
 * PresentBox directly, because it needs more presents than the box may show.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>The present box, where presents wait until the player receives them.</summary>
public sealed class PresentTests : IDisposable
{
    private const int Hour = 3600;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    /// <summary>
    /// The player has already logged in when a test starts, so a test that switches to a prepared
    /// player has to log in again.
    /// </summary>
    public PresentTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Presents_can_be_received_singly_or_all_at_once_and_are_then_in_the_history()
    {
        var waiting = Waiting();
        Assert.Equal(server.Running.Master.Of<FirstPresent>().Count, waiting.Count);
        // The badge doesn't count lemonade, because the player's stamina is full.
        Assert.Equal(waiting.Count - Drinks(waiting), Notice());
        // The stars are read before anything is received, so that the increase can be measured.
        // The item with id 101 is paid out as free stars.
        var (gift, stars) = (waiting.Find(static present => present.PresentGoods.Id == "101")!, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);

        var first = Receive(PresentReceiveType.Select, gift);
        Assert.Equal(PresentType.Item, first.ReceivePresentList.ListData[0].Type);
        Assert.Equal("101", first.ReceivePresentList.ListData[0].Id);
        Assert.Equal(gift.PresentGoods.Quantity, first.ReceivePresentList.ListData[0].Quantity);
        Assert.Equal(stars + gift.PresentGoods.Quantity, player.Last<UserMoneyStruct>().FreeStone);
        // The client repeats the request, as after a lost reply.
        Assert.Empty(Receive(PresentReceiveType.Select, gift).ReceivePresentList.ListData);

        // The list still contains the gift that was received above. Ids of presents that are no
        // longer waiting do no harm in a request for several presents.
        Assert.DoesNotContain(Receive(PresentReceiveType.AllExceptCard, [.. waiting]).ReceivePresentList.ListData,
            static goods => goods.Type == PresentType.Card);
        // While the stamina is full, lemonade is only used if the player selects it.
        foreach (var drink in Waiting().Where(IsDrink)) Receive(PresentReceiveType.Select, drink);
        var cards = Waiting();
        Assert.All(cards, static card => Assert.Equal(PresentType.Card, card.PresentGoods.Type));
        Assert.Empty(Receive(PresentReceiveType.All, [.. cards]).PresentList.ListData);
        // Both sides are sorted, because only the cards matter here and not the order in which
        // they arrive. A card that was given twice would still be noticed.
        Assert.Equal(cards.Select(static card => card.PresentGoods.Id).Order(),
            player.Records.OfType<UserCardStruct>().Select(static card => card.CardId).Order());
        Assert.Equal(0, Notice());

        var history = player.Call<PresentHistoryStruct>("present/collecthistory").PresentHistoryList.ListData;
        Assert.Equal(waiting.Count, history.Count);
        // The history lists the latest present first.
        Assert.Contains(cards, card => card.Description == history[0].Description);
        // The gift was the first present to be received, so it is the last entry.
        Assert.Equal(gift.Description, history[^1].Description);
    }

    [Fact]
    public void An_expired_present_can_still_be_received_while_the_client_shows_it()
    {
        var waiting = Waiting();
        // A present without an expiry date carries the largest time as text, so all others are the
        // ones that end.
        var ending = waiting.FindAll(static present => present.ExpireDate != $"{ConstList.MAX_UNIX_TIME}");
        var lasting = waiting.Count - ending.Count;
        server.Running.Switches.Set($"skip {Hour}");
        // Drinks are subtracted from the lasting presents alone, which is right only as long as no
        // drink among the first presents has an expiry date.
        Assert.Equal(lasting - Drinks(waiting), Notice());
        Assert.Single(Receive(PresentReceiveType.Select, ending[0]).ReceivePresentList.ListData);

        // Even after the latest date that the game can represent, presents without an expiry date are still there.
        server.Running.Switches.Set("skip 400000000");
        Assert.Equal(lasting, Waiting().Count);
        Assert.Equal(lasting - Drinks(waiting), Notice());
        // Skips add up, so this takes the clock back to one hour after the start. The next player
        // begins at that time and still has all presents, because the expiry is counted from the
        // player's own start.
        server.Running.Switches.Set("skip -400000000");

        using var other = new TestPlayer(server).Begin();
        Assert.Equal(waiting.Count, other.Call<PresentBoxStruct>("present/collect").PresentList.Count);
        server.Running.Switches.Set($"skip {Hour}");
        Assert.Equal(lasting, other.Call<PresentBoxStruct>("present/collect").PresentList.Count);
    }

    [Fact]
    public void Stars_stay_in_the_present_box_while_the_player_has_the_maximum()
    {
        // The gift is delivered with the request that Waiting sends, and fills the free stars up
        // to their maximum before the present is tried.
        server.Running.Switches.Set("give 101 9999999");
        var stars = Waiting().Find(static present => present.PresentGoods.Id == "101")!;
        var reply = Receive(PresentReceiveType.Select, stars);
        Assert.Equal(0, reply.ReceivePresentList.Count);
        // Despite its name, this flag is also set when stars are what could not be received.
        Assert.True(reply.ExistsNotReceiveCard);
        Assert.Contains(reply.PresentList.ListData, present => present.PresentBoxId == stars.PresentBoxId);
    }

    [Fact]
    public void A_card_stays_in_the_present_box_if_the_card_list_is_full_and_the_reply_says_so()
    {
        server.Running.Switches.Set("player collector");
        player.LogIn();
        var waiting = Waiting();
        // The badge leaves out one more present than the drinks: the card for which there is no
        // space.
        Assert.Equal(waiting.Count - Drinks(waiting) - 1, Notice());
        var reply = Receive(PresentReceiveType.All, [.. waiting]);
        Assert.True(reply.ExistsNotReceiveCard);
        var card = Assert.Single(reply.PresentList.ListData, static present => !IsDrink(present));
        Assert.Equal(PresentType.Card, card.PresentGoods.Type);
        reply = Receive(PresentReceiveType.Select, card);
        Assert.Equal(0, reply.ReceivePresentList.Count);
        Assert.True(reply.ExistsNotReceiveCard);
    }

    [Fact]
    public void Presents_beyond_the_limit_of_the_present_box_are_shown_when_others_have_been_received()
    {
        var master = server.Running.Master;
        var box = new PresentBox();
        // Of these presents, one becomes unknown below. That leaves PRESENT_BOX_MAX + 149 that can
        // be shown, so 149 remain once a full box has been taken.
        for (var i = 1; i <= ConstList.PRESENT_BOX_MAX + 150; i++) box.Put(new("101", i), "", 0);
        // Replaces one gift by an item that is in no table. Such presents aren't shown.
        box.Waiting[3].Gift = new("gone", 1);
        Assert.Equal(ConstList.PRESENT_BOX_MAX, box.Shown(master).Count);
        Assert.Equal("1", box.Shown(master)[0].Id);
        // Only the presents shown before the loop are taken. Those that move up meanwhile stay for
        // the next check.
        foreach (var present in box.Shown(master)) box.Take(present, 0);
        Assert.Equal(149, box.Shown(master).Count);
        Assert.Equal(ConstList.PRESENT_HISTORY_MAX, box.Taken.Count);
        Assert.Equal("201", box.Taken[0].Id);
    }

    [Fact]
    public void Lemonade_from_a_login_bonus_is_put_into_the_present_box()
    {
        // Collects the bonus of the first day, so that the second call, a day later, brings the
        // next one. Stamina must be the same after it, because the lemonade goes into the box and
        // isn't drunk.
        player.Call<HomeStruct>("home/collect");
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        server.Running.Switches.Set("skip 86400");
        player.Call<HomeStruct>("home/collect");
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        Assert.Contains(Waiting(), static present => present.Description == "From your calendar.");
    }

    [Fact]
    public void Receiving_all_presents_uses_lemonade_only_until_the_stamina_is_full()
    {
        var (waiting, full) = (Waiting(), Stamina());
        Receive(PresentReceiveType.All, [.. waiting]);
        // The stamina was full from the start, so no drink has been used and all of them are still
        // waiting.
        Assert.Equal(full, Stamina());
        Assert.Equal(Drinks(waiting), Drinks(Waiting()));

        // Starting a live costs stamina, which makes room for a drink. One drink lifts the stamina
        // above the full value, so the others stay in the box.
        player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
        Assert.Equal(1, Assert.Single(Receive(PresentReceiveType.All, [.. Waiting()]).ReceivePresentList.ListData).Quantity);
        Assert.Equal(Drinks(waiting) - 1, Drinks(Waiting()));
        Assert.True(Stamina() > full);

        int Stamina() => player.Call<UserParameterStruct>("user/userparameter").Stamina;
    }

    private List<UserPresentStruct> Waiting() => player.Call<PresentBoxStruct>("present/collect").PresentList.ListData;

    /// <summary>
    /// Only the ids are sent. The reply has the same type as the request and tells what was
    /// received and what is still waiting.
    /// </summary>
    private PresentReceiveStruct Receive(PresentReceiveType type, params UserPresentStruct[] presents) =>
        player.Call("present/receive", new PresentReceiveStruct(type, [.. presents.Select(static present => present.PresentBoxId)]));

    private static bool IsDrink(UserPresentStruct present) => present.PresentGoods.Id is "5" or "6";

    private static int Drinks(List<UserPresentStruct> presents) => presents.Count(IsDrink);

    private int Notice() => player.NoticesOf(MenuType.PresentBox);
}
