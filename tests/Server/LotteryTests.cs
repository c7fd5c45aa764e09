using System.Globalization;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

public sealed class LotteryTests : IDisposable
{
    private const long Day = 86_400;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public LotteryTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    private List<GachaStruct> Lineup => player.Call<GachaTopStruct>("gacha/lineup").GachaList.ListData;

    private UserMoneyStruct Money => player.Call<UserMoneyStruct>("user/usermoney");

    private List<string> Cards => player.Call<UserCardList>("card/collect").ListData.ConvertAll(static card => card.CardId);

    private int Medals => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")?.Quantity ?? 0;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void Cards_come_as_often_as_players_read(int place)
    {
        var lottery = Lineup[place];
        var told = lottery.Probability.PickUpList.ListData.Concat(lottery.Probability.ProbabilityList.ListData)
            .SelectMany(static cards => cards.CardList.ListData).ToDictionary(static card => card.CardId, static card => Percent(card.Probability));
        Assert.Equal(100, told.Values.Sum(), 1);
        Assert.Equal(100, lottery.Probability.RarityProbabilityList.ListData.Sum(static rarity => Percent(rarity.Probability)), 3);
        Assert.Equal(told.Count, lottery.Probability.RarityProbabilityList.ListData.Sum(static rarity => rarity.Quantity));

        const int Draws = 200_000;
        var master = server.Running.Master;
        var odds = new LotteryOdds(OpenLottery.Find(lottery.GachaId, player.ServerTime, master), master);
        var random = new Random(5);
        var drawn = Enumerable.Range(0, Draws).CountBy(_ => odds.Draw(random, RarityType.N).CardId).ToDictionary();
        Assert.Equal(told.Keys.Order(), drawn.Keys.Order());
        foreach (var (card, percent) in told)
        {
            // Five times what chance usually makes of it.
            var spread = 5 * Math.Sqrt(percent / 100 * (1 - percent / 100) / Draws) * 100;
            Assert.InRange(drawn[card] * 100d / Draws, percent - spread, percent + spread);
        }
    }

    [Fact]
    public void Ten_cards_keep_their_promise_and_cost_what_the_lottery_says()
    {
        var (lottery, cards) = (Lineup.First(static lottery => lottery.GachaId == "1"), Cards);
        var plain = server.Running.Master.Of<Card>().Where(static card => card.Rarity == RarityType.R).Select(static card => card.CardId).Take(8);
        for (var i = 0; i < 4; i++)
        {
            server.Running.Switches.Set("give 101 250");
            // Only the tenth can still keep the promise.
            server.Running.Switches.Set("draw " + string.Join(' ', Enumerable.Repeat(plain, 9).SelectMany(static cards => cards).Take(9)));
            var before = Money.FreeStone;
            // A client that asks for more gets no more.
            var draw = player.Call("gacha/draw", new GachaPlayStruct(lottery.GachaId, 99, lottery.PlayCountList.ListData[1].No));
            Assert.Equal((10, false), (draw.CardList.Count, draw.Redrawable));
            Assert.Contains(draw.CardList.ListData, static card => int.Parse(card.Card.RarityId) >= (int)RarityType.SR);
            // What is new comes with the reply.
            Assert.Equal((before - 250, 10), (player.Last<UserMoneyStruct>().FreeStone, player.Records.OfType<UserCardStruct>().Count()));
            foreach (var card in draw.CardList.ListData.GroupBy(static card => card.Card.CardId))
                Assert.Equal((!cards.Contains(card.Key), 0), (card.First().IsNew, card.Skip(1).Count(static copy => copy.IsNew)));
            cards.AddRange(draw.CardList.ListData.Select(static card => card.Card.CardId));
        }
        Assert.Equal(cards.Order(), Cards.Order());
    }

    [Fact]
    public void What_is_redrawn_is_paid_once_and_only_the_last_cards_are_kept()
    {
        var (lottery, cards, stars) = (Lineup.MinBy(static lottery => lottery.DisplayOrder)!, Cards, Money.FreeStone);
        var request = new GachaPlayStruct(lottery.GachaId, 10, lottery.PlayCountList.ListData[0].No);
        player.Refused("gacha/decide", request);
        List<string> shown = [];
        for (var i = 0; i < 3; i++)
        {
            var draw = player.Call("gacha/draw", request);
            Assert.Equal((true, 0), (draw.Redrawable, draw.Present.PresentGoodsList.Count));
            shown = draw.CardList.ListData.ConvertAll(static card => card.Card.CardId);
        }
        server.Restart();
        Assert.Equal((stars, cards.Count), (Money.FreeStone, Cards.Count));
        Assert.Equal(shown, player.Call("gacha/decide", request).CardList.ListData.ConvertAll(static card => card.Card.CardId));
        player.Refused("gacha/decide", request);
        player.Refused("gacha/draw", request);
        Assert.Equal(stars - 50, Money.FreeStone);
        Assert.Equal(cards.Concat(shown), Cards);
        Assert.DoesNotContain(Lineup, open => open.GachaId == lottery.GachaId);
    }

    [Fact]
    public void Nobody_draws_what_is_too_dear_or_over_or_has_no_room()
    {
        var (lineup, points) = (Lineup, Money.FriendPoint);
        var paid = lineup.First(static lottery => lottery.UseType == GachaUseType.ChargedStone);
        // Free stars don't count.
        player.Refused("gacha/draw", First(paid));
        server.Running.Switches.Set("give 103 75");
        var week = long.Parse(paid.EndDate) + 1 - player.ServerTime;
        server.Running.Switches.Set($"skip {week + 3500}");
        var draw = player.Call("gacha/draw", First(paid));
        Assert.Equal((50, 300), (Money.PaidStone, Money.FreeStone));
        Assert.Equal(draw.Present.PresentGoodsList.Count, paid.PlayCountList.ListData[0].Present.PresentGoodsList.Count);
        Assert.NotEqual(paid.GachaId, Lineup.First(static lottery => lottery.UseType == GachaUseType.ChargedStone).GachaId);
        server.Running.Switches.Set("skip 101");
        player.Refused("gacha/draw", First(paid));
        foreach (var id in (string[])["", "0", "99", "200001", "x", "-1"]) player.Refused("gacha/draw", new GachaPlayStruct(id, 1, 1));
        server.Running.Switches.Set($"give cards {195 - Cards.Count}");
        server.Running.Switches.Set("give 101 250");
        var waiting = player.Call<PresentBoxStruct>("present/collect").PresentList.Count;
        var ten = player.Call("gacha/draw", new GachaPlayStruct("1", 10, 2)).CardList.ListData.ConvertAll(static card => card.Card.CardId);
        Assert.Equal(ten[..5], Cards[195..]);
        // The newest come first.
        Assert.Equal(ten[5..],
            player.Call<PresentBoxStruct>("present/collect").PresentList.ListData.Select(static present => present.PresentGoods.Id)
                .Where(static id => id.Length == 6).Take(5).Reverse());
        Assert.Equal((waiting + 5, 0), (player.Last<PresentBoxStruct>().PresentList.Count, player.Call<WaitingCardList>("card/collectWaiting").Count));
        var friends = lineup.First(static lottery => lottery.UseType == GachaUseType.FriendPoint);
        player.Refused("gacha/draw", First(friends));
        Assert.Equal(points, Money.FriendPoint);
    }

    [Fact]
    public void Medals_end_with_their_event_but_still_pay_for_its_lottery_while_that_is_open()
    {
        server.Running.Switches.Set("give 4 35");
        var lottery = Lineup.First(static lottery => lottery.ItemId == "4");
        player.Call("gacha/draw", First(lottery));
        Assert.Equal(25, Medals);
        server.Running.Switches.Set($"skip {long.Parse(lottery.EndDate) + 1 - player.ServerTime}");
        Assert.Equal(0, Medals);
        player.Refused("gacha/draw", First(Lineup.First(static lottery => lottery.ItemId == "4")));
        // He had it open, and draws as often as they last: his client hears how many are left.
        foreach (var left in (int[])[15, 5])
        {
            player.Call("gacha/draw", First(lottery));
            Assert.Equal((left, left), (player.Last<UserItemStruct>().Quantity, Medals));
        }
        player.Refused("gacha/draw", First(lottery));
        // Whoever looks at the others has those of the new event.
        Assert.Contains(Lineup, static lottery => lottery.ItemId == "4");
        Assert.Equal(0, Medals);
        // The clock was ahead, and the event is still on.
        server.Running.Switches.Set("skip -3600");
        Assert.Equal(5, Medals);
        // Old medals are shown until their lottery closes, also to a client that never asks for the lineup again.
        server.Running.Switches.Set("give 4 10");
        Assert.Equal(15, Medals);
        server.Running.Switches.Set("skip 3600");
        player.Call("gacha/draw", First(lottery));
        Assert.Equal(5, Medals);
        server.Running.Switches.Set("skip 3600");
        Assert.Equal(0, Medals);
    }

    [Theory]
    [InlineData("2027-01-01", "LotteryName304", "2026-11-12", "2027-01-02")]
    [InlineData("2027-01-02", "LotteryName306", "2027-01-02", "2027-03-22")]
    [InlineData("2027-05-05", "LotteryName301", "2027-04-24", "2027-05-06")]
    [InlineData("2027-12-31", "LotteryName304", "2027-11-12", "2028-01-02")]
    public void Whose_birthday_is_next_comes_more_often_until_it_is_over(string today, string name, string start, string end)
    {
        var master = server.Running.Master;
        var open = OpenLottery.At(master.Of<Lottery>()["3"], Time(today) + Day - 1, master);
        Assert.Equal((name, $"{Time(start)}", $"{Time(end) - 1}"), ("LotteryName" + open.Theme.ThemeId, open.StartDate, open.EndDate));
        Assert.Equal(open, OpenLottery.Find(open.Id, Time(today), master));
        // Profiles tell the same day.
        var idol = master.Of<Idol>()[open.Theme.Idols[1]];
        Assert.Equal(idol.Birthday.Replace('-', '/'), master.TextOf("IdolBirthday" + idol.CharacterId));
    }

    [Fact]
    public void A_switch_says_who_comes_next()
    {
        server.Running.Switches.Set("draw 100102 100105");
        var draw = player.Call("gacha/draw", First(Lineup.First(static lottery => lottery.GachaId == "1")));
        Assert.Equal(("100102", "720011021", "Line720011021", true),
            (draw.CardList.ListData[0].Card.CardId, draw.CardList.ListData[0].VoiceId, draw.CardList.ListData[0].Text, draw.CardList.ListData[0].IsNew));
        Assert.Equal("100105", player.Call("gacha/draw", new GachaPlayStruct("1", 1, 1)).CardList.ListData[0].Card.CardId);
        Assert.Contains("100102", Assert.Throws<FormatException>(() => server.Running.Switches.Set("draw 100192")).Message);
    }

    private static GachaPlayStruct First(GachaStruct lottery) =>
        new(lottery.GachaId, lottery.PlayCountList.ListData[0].PlayCount, lottery.PlayCountList.ListData[0].No);

    private static double Percent(string text) => double.Parse(text.TrimEnd('%'), CultureInfo.InvariantCulture);

    private static long Time(string day) => DateTimeOffset.Parse(day + "Z", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();
}
