using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>The box in which presents wait for a player.</summary>
public sealed class PresentTests : IDisposable
{
    private const int Hour = 3600;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public PresentTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_player_takes_one_and_then_all_and_finds_them_in_his_history()
    {
        var waiting = Waiting();
        Assert.Equal(server.Running.Master.Of<FirstPresent>().Count, waiting.Count);
        // Nobody calls him to drinks for which he has no thirst.
        Assert.Equal(waiting.Count - Drinks(waiting), Notice());
        var (gift, stars) = (waiting.Find(static present => present.PresentGoods.Id == "101")!, player.Call<UserMoneyStruct>("user/usermoney").FreeStone);

        var first = Receive(PresentReceiveType.Select, gift);
        Assert.Equal((PresentType.Item, "101", gift.PresentGoods.Quantity),
            (first.ReceivePresentList.ListData[0].Type, first.ReceivePresentList.ListData[0].Id, first.ReceivePresentList.ListData[0].Quantity));
        Assert.Equal(stars + gift.PresentGoods.Quantity, player.Last<UserMoneyStruct>().FreeStone);
        // The answer was lost, and the player tries again.
        Assert.Empty(Receive(PresentReceiveType.Select, gift).ReceivePresentList.ListData);

        Assert.DoesNotContain(Receive(PresentReceiveType.AllExceptCard, [.. waiting]).ReceivePresentList.ListData,
            static goods => goods.Type == PresentType.Card);
        // What he has no thirst for he drinks when he says so.
        foreach (var drink in Waiting().Where(IsDrink)) Receive(PresentReceiveType.Select, drink);
        var cards = Waiting();
        Assert.All(cards, static card => Assert.Equal(PresentType.Card, card.PresentGoods.Type));
        Assert.Empty(Receive(PresentReceiveType.All, [.. cards]).PresentList.ListData);
        Assert.Equal(cards.Select(static card => card.PresentGoods.Id).Order(),
            player.Records.OfType<UserCardStruct>().Select(static card => card.CardId).Order());
        Assert.Equal(0, Notice());

        var history = player.Call<PresentHistoryStruct>("present/collecthistory").PresentHistoryList.ListData;
        Assert.Equal(waiting.Count, history.Count);
        // The last one first.
        Assert.Equal((true, gift.Description), (cards.Exists(card => card.Description == history[0].Description), history[^1].Description));
    }

    [Fact]
    public void What_has_run_out_can_still_be_taken_by_whoever_sees_it()
    {
        var waiting = Waiting();
        var ending = waiting.FindAll(static present => present.ExpireDate != $"{ConstList.MAX_UNIX_TIME}");
        var lasting = waiting.Count - ending.Count;
        server.Running.Switches.Set($"skip {Hour}");
        Assert.Equal(lasting - Drinks(waiting), Notice());
        Assert.Single(Receive(PresentReceiveType.Select, ending[0]).ReceivePresentList.ListData);

        // Beyond all calendars, what waits for ever still does.
        server.Running.Switches.Set("skip 400000000");
        Assert.Equal((lasting, lasting - Drinks(waiting)), (Waiting().Count, Notice()));
        server.Running.Switches.Set("skip -400000000");

        using var other = new TestPlayer(server).Begin();
        Assert.Equal(waiting.Count, other.Call<PresentBoxStruct>("present/collect").PresentList.Count);
        server.Running.Switches.Set($"skip {Hour}");
        Assert.Equal(lasting, other.Call<PresentBoxStruct>("present/collect").PresentList.Count);
    }

    [Fact]
    public void Stars_wait_while_the_purse_is_full()
    {
        server.Running.Switches.Set("give 101 9999999");
        var stars = Waiting().Find(static present => present.PresentGoods.Id == "101")!;
        var reply = Receive(PresentReceiveType.Select, stars);
        Assert.Equal((0, true), (reply.ReceivePresentList.Count, reply.ExistsNotReceiveCard));
        Assert.Contains(reply.PresentList.ListData, present => present.PresentBoxId == stars.PresentBoxId);
    }

    [Fact]
    public void A_card_without_room_stays_and_the_player_hears_why()
    {
        server.Running.Switches.Set("player collector");
        player.LogIn();
        var waiting = Waiting();
        Assert.Equal(waiting.Count - Drinks(waiting) - 1, Notice());
        var reply = Receive(PresentReceiveType.All, [.. waiting]);
        Assert.True(reply.ExistsNotReceiveCard);
        var card = Assert.Single(reply.PresentList.ListData, static present => !IsDrink(present));
        Assert.Equal(PresentType.Card, card.PresentGoods.Type);
        reply = Receive(PresentReceiveType.Select, card);
        Assert.Equal((0, true), (reply.ReceivePresentList.Count, reply.ExistsNotReceiveCard));
    }

    [Fact]
    public void What_is_too_much_for_the_box_moves_up_when_there_is_room()
    {
        var master = server.Running.Master;
        var box = new PresentBox();
        for (var i = 1; i <= ConstList.PRESENT_BOX_MAX + 150; i++) box.Put(new("101", i), "", 0);
        // No table knows it any more.
        box.Waiting[3].Gift = new("gone", 1);
        Assert.Equal(ConstList.PRESENT_BOX_MAX, box.Shown(master).Count);
        Assert.Equal("1", box.Shown(master)[0].Id);
        foreach (var present in box.Shown(master)) box.Take(present, 0);
        Assert.Equal(149, box.Shown(master).Count);
        Assert.Equal((ConstList.PRESENT_HISTORY_MAX, "201"), (box.Taken.Count, box.Taken[0].Id));
    }

    [Fact]
    public void What_the_calendar_has_to_drink_waits_in_the_box()
    {
        player.Call<HomeStruct>("home/collect");
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        server.Running.Switches.Set("skip 86400");
        player.Call<HomeStruct>("home/collect");
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        Assert.Contains(Waiting(), static present => present.Description == "From your calendar.");
    }

    [Fact]
    public void Whoever_takes_all_drinks_until_his_thirst_is_gone()
    {
        var (waiting, full) = (Waiting(), Stamina());
        Receive(PresentReceiveType.All, [.. waiting]);
        Assert.Equal((full, Drinks(waiting)), (Stamina(), Drinks(Waiting())));

        player.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
        Assert.Equal(1, Assert.Single(Receive(PresentReceiveType.All, [.. Waiting()]).ReceivePresentList.ListData).Quantity);
        Assert.Equal(Drinks(waiting) - 1, Drinks(Waiting()));
        Assert.True(Stamina() > full);

        int Stamina() => player.Call<UserParameterStruct>("user/userparameter").Stamina;
    }

    private List<UserPresentStruct> Waiting() => player.Call<PresentBoxStruct>("present/collect").PresentList.ListData;

    private PresentReceiveStruct Receive(PresentReceiveType type, params UserPresentStruct[] presents) =>
        player.Call("present/receive", new PresentReceiveStruct(type, [.. presents.Select(static present => present.PresentBoxId)]));

    private static bool IsDrink(UserPresentStruct present) => present.PresentGoods.Id is "5" or "6";

    private static int Drinks(List<UserPresentStruct> presents) => presents.Count(IsDrink);

    private int Notice() => player.NoticesOf(MenuType.PresentBox);
}
