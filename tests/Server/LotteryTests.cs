/*
 * Tests the lotteries: whether the displayed rates and prices are true, when a draw is refused,
 * how a repeatable draw is settled, and how lotteries change with time. Each test case has its own
 * server and player. Lineup, Money, Cards and Medals send a request whenever they are read, so
 * they show the state at that moment and must be stored to be compared later. The server's
 * switches give goods, fix the next cards and move the clock by a number of seconds, and they have
 * to be set before the draw that depends on them.
 */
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

    /// <summary>
    /// Requesting the lineup isn't only a query: it also decides which event's medals the client is
    /// shown afterwards, so its place among the other calls matters.
    /// </summary>
    private List<GachaStruct> Lineup => player.Call<GachaTopStruct>("gacha/lineup").GachaList.ListData;

    private UserMoneyStruct Money => player.Call<UserMoneyStruct>("user/usermoney");

    private List<string> Cards => player.Call<UserCardList>("card/collect").ListData.ConvertAll(static card => card.CardId);

    /// <summary>
    /// Is 0 both when the player has no medals and when the list has no entry for them.
    /// </summary>
    private int Medals => player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")?.Quantity ?? 0;

    /// <summary>
    /// The number is a position in the lineup, so the player must be offered at least eight
    /// lotteries at the start.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void Cards_are_drawn_as_often_as_the_displayed_rates_say(int place)
    {
        var lottery = Lineup[place];
        // Joins featured and other cards into one table from card to percentage. ToDictionary
        // throws if a card is in both lists, so each card must be shown with one rate only.
        var told = lottery.Probability.PickUpList.ListData.Concat(lottery.Probability.ProbabilityList.ListData)
            .SelectMany(static cards => cards.CardList.ListData).ToDictionary(static card => card.CardId, static card => Percent(card.Probability));
        // The sum of the single rates is compared to one decimal place only, that of the rarities
        // to three, which leaves room for rounding in the displayed texts.
        Assert.Equal(100, told.Values.Sum(), 1);
        Assert.Equal(100, lottery.Probability.RarityProbabilityList.ListData.Sum(static rarity => Percent(rarity.Probability)), 3);
        Assert.Equal(told.Count, lottery.Probability.RarityProbabilityList.ListData.Sum(static rarity => rarity.Quantity));

        const int Draws = 200_000;
        var master = server.Running.Master;
        var odds = new LotteryOdds(OpenLottery.Find(lottery.GachaId, player.ServerTime, master), master);
        // The fixed seed gives the same draws in each run, so the test can't fail now and then by
        // chance.
        var random = new Random(5);
        var drawn = Enumerable.Range(0, Draws).CountBy(_ => odds.Draw(random, RarityType.N).CardId).ToDictionary();
        // The drawn cards must be exactly those displayed. This needs many draws: a card with a
        // rate of 0.01 % is expected only 20 times in 200,000.
        Assert.Equal(told.Keys.Order(), drawn.Keys.Order());
        foreach (var (card, percent) in told)
        {
            // Five standard deviations.
            var spread = 5 * Math.Sqrt(percent / 100 * (1 - percent / 100) / Draws) * 100;
            // For a rate of 2 %, the spread is about 0.16, so between 1.84 % and 2.16 % of the
            // draws must give that card.
            Assert.InRange(drawn[card] * 100d / Draws, percent - spread, percent + spread);
        }
    }

    [Fact]
    public void A_draw_of_ten_contains_the_promised_SR_card_and_costs_the_displayed_price()
    {
        var (lottery, cards) = (Lineup.First(static lottery => lottery.GachaId == "1"), Cards);
        // Eight cards for nine places: the switch below repeats the list, so the ninth card is the
        // first one again. That gives each draw a duplicate for the check of IsNew.
        var plain = server.Running.Master.Of<Card>().Where(static card => card.Rarity == RarityType.R).Select(static card => card.CardId).Take(8);
        for (var i = 0; i < 4; i++)
        {
            server.Running.Switches.Set("give 101 250");
            // The first nine cards have the rarity R, so only the tenth can be the promised SR card.
            server.Running.Switches.Set("draw " + string.Join(' ', Enumerable.Repeat(plain, 9).SelectMany(static cards => cards).Take(9)));
            var before = Money.FreeStone;
            // The request asks for 99 cards. The server ignores that, and draws as many as the chosen price is for.
            var draw = player.Call("gacha/draw", new GachaPlayStruct(lottery.GachaId, 99, lottery.PlayCountList.ListData[1].No));
            Assert.Equal(10, draw.CardList.Count);
            Assert.False(draw.Redrawable);
            Assert.Contains(draw.CardList.ListData, static card => int.Parse(card.Card.RarityId) >= (int)RarityType.SR);
            // The reply also contains the remaining stars and the new cards, for the client's cache.
            Assert.Equal(before - 250, player.Last<UserMoneyStruct>().FreeStone);
            Assert.Equal(10, player.Records.OfType<UserCardStruct>().Count());
            // A card is new only in its first copy, and only if the player didn't own it before
            // this draw. Cards grows at the end of each round, so what was new in one round must
            // not be new in the next.
            foreach (var copies in draw.CardList.ListData.GroupBy(static card => card.Card.CardId))
            {
                Assert.Equal(!cards.Contains(copies.Key), copies.First().IsNew);
                Assert.DoesNotContain(copies.Skip(1), static copy => copy.IsNew);
            }
            cards.AddRange(draw.CardList.ListData.Select(static card => card.Card.CardId));
        }
        Assert.Equal(cards.Order(), Cards.Order());
    }

    [Fact]
    public void A_draw_that_can_be_repeated_is_paid_once_and_gives_only_the_last_cards()
    {
        // The lottery that can be repeated is the one displayed first.
        var (lottery, cards, stars) = (Lineup.MinBy(static lottery => lottery.DisplayOrder)!, Cards, Money.FreeStone);
        var request = new GachaPlayStruct(lottery.GachaId, 10, lottery.PlayCountList.ListData[0].No);
        // Nothing has been drawn yet, so there is nothing to accept.
        player.Refused("gacha/decide", request);
        List<string> shown = [];
        for (var i = 0; i < 3; i++)
        {
            var draw = player.Call("gacha/draw", request);
            Assert.True(draw.Redrawable);
            Assert.Equal(0, draw.Present.PresentGoodsList.Count);
            // Overwritten each time, since only the cards of the last draw may be given.
            shown = draw.CardList.ListData.ConvertAll(static card => card.Card.CardId);
        }
        // The open draw must survive a restart. Until it is accepted, the player has neither paid
        // nor received anything, as the next two checks show.
        server.Restart();
        Assert.Equal(stars, Money.FreeStone);
        Assert.Equal(cards.Count, Cards.Count);
        Assert.Equal(shown, player.Call("gacha/decide", request).CardList.ListData.ConvertAll(static card => card.Card.CardId));
        player.Refused("gacha/decide", request);
        player.Refused("gacha/draw", request);
        // Three draws and one decision cost the price of 50 once. It is taken with the decision.
        Assert.Equal(stars - 50, Money.FreeStone);
        // Order matters here: the new cards stand at the end of the list in the order in which
        // they were shown.
        Assert.Equal(cards.Concat(shown), Cards);
        Assert.DoesNotContain(Lineup, open => open.GachaId == lottery.GachaId);
    }

    [Fact]
    public void A_draw_is_refused_without_enough_money_after_the_lotterys_end_and_with_a_full_card_list()
    {
        var (lineup, points) = (Lineup, Money.FriendPoint);
        var paid = lineup.First(static lottery => lottery.UseType == GachaUseType.ChargedStone);
        // This lottery takes only paid stars, and the player has only free ones.
        player.Refused("gacha/draw", First(paid));
        server.Running.Switches.Set("give 103 75");
        // EndDate is the last second in which the lottery is open, so one more second is the first
        // after it.
        var week = long.Parse(paid.EndDate) + 1 - player.ServerTime;
        // Goes to 3,500 seconds after the end. A client that still shows the lottery can draw
        // then, although the lineup already has its successor. The 101 seconds skipped later make
        // it 3,601, and the draw is refused.
        server.Running.Switches.Set($"skip {week + 3500}");
        var draw = player.Call("gacha/draw", First(paid));
        // The draw costs 25 of the 75 paid stars and leaves the free ones alone.
        Assert.Equal(50, Money.PaidStone);
        Assert.Equal(300, Money.FreeStone);
        Assert.Equal(draw.Present.PresentGoodsList.Count, paid.PlayCountList.ListData[0].Present.PresentGoodsList.Count);
        Assert.NotEqual(paid.GachaId, Lineup.First(static lottery => lottery.UseType == GachaUseType.ChargedStone).GachaId);
        server.Running.Switches.Set("skip 101");
        player.Refused("gacha/draw", First(paid));
        // Ids that are empty, unknown or not even numbers must lead to an ordinary refusal.
        foreach (var id in (string[])["", "0", "99", "200001", "x", "-1"]) player.Refused("gacha/draw", new GachaPlayStruct(id, 1, 1));
        // Fills the list to 195 cards. A draw of ten is still allowed then: five cards bring the
        // list to 200, and the other five go to the present box. Only after that is the list full,
        // and the next draw is refused.
        server.Running.Switches.Set($"give cards {195 - Cards.Count}");
        server.Running.Switches.Set("give 101 250");
        var waiting = player.Call<PresentBoxStruct>("present/collect").PresentList.Count;
        var ten = player.Call("gacha/draw", new GachaPlayStruct("1", 10, 2)).CardList.ListData.ConvertAll(static card => card.Card.CardId);
        Assert.Equal(ten[..5], Cards[195..]);
        // The present box lists the newest present first.
        Assert.Equal(ten[5..],
            player.Call<PresentBoxStruct>("present/collect").PresentList.ListData.Select(static present => present.PresentGoods.Id)
                .Where(static id => id.Length == 6).Take(5).Reverse());
        Assert.Equal(waiting + 5, player.Last<PresentBoxStruct>().PresentList.Count);
        Assert.Equal(0, player.Call<WaitingCardList>("card/collectWaiting").Count);
        var friends = lineup.First(static lottery => lottery.UseType == GachaUseType.FriendPoint);
        player.Refused("gacha/draw", First(friends));
        // The refused draw must not have cost any friend points.
        Assert.Equal(points, Money.FriendPoint);
    }

    [Fact]
    public void Event_medals_expire_with_the_event_but_still_pay_for_its_lottery_until_that_closes()
    {
        server.Running.Switches.Set("give 4 35");
        var lottery = Lineup.First(static lottery => lottery.ItemId == "4");
        // A draw costs 10 medals, so the 35 go down to 25, then to 15 and 5 in the loop below.
        player.Call("gacha/draw", First(lottery));
        Assert.Equal(25, Medals);
        server.Running.Switches.Set($"skip {long.Parse(lottery.EndDate) + 1 - player.ServerTime}");
        Assert.Equal(0, Medals);
        // The new event has a lottery for medals with the same item id, but the old medals don't
        // pay for it.
        player.Refused("gacha/draw", First(Lineup.First(static lottery => lottery.ItemId == "4")));
        // A client that still shows the ended lottery can draw until the medals are used up. Each reply contains how many are left.
        foreach (var left in (int[])[15, 5])
        {
            player.Call("gacha/draw", First(lottery));
            // Drawing from the ended lottery makes the server show the old event's medals again,
            // although they were 0 just before.
            Assert.Equal(left, player.Last<UserItemStruct>().Quantity);
            Assert.Equal(left, Medals);
        }
        // Five medals are left, fewer than the price of 10.
        player.Refused("gacha/draw", First(lottery));
        // After requesting the new lineup, the client gets the number of the new event's medals, which is still 0.
        Assert.Contains(Lineup, static lottery => lottery.ItemId == "4");
        Assert.Equal(0, Medals);
        // An hour earlier, the old event is still running, and the rest of its medals can be used.
        server.Running.Switches.Set("skip -3600");
        Assert.Equal(5, Medals);
        // Medals of the ended event are shown until its lottery closes, even to a client that doesn't request the lineup again.
        server.Running.Switches.Set("give 4 10");
        Assert.Equal(15, Medals);
        // Takes back the hour, so the old event is over again but its lottery still accepts draws.
        server.Running.Switches.Set("skip 3600");
        player.Call("gacha/draw", First(lottery));
        Assert.Equal(5, Medals);
        // Now 3,601 seconds have passed since the end. The lottery is closed, and the remaining 5
        // medals are no longer shown.
        server.Running.Switches.Set("skip 3600");
        Assert.Equal(0, Medals);
    }

    /// <summary>
    /// The end is the first day on which the lottery is no longer open. The first two rows are
    /// neighbouring days: on January 1 the birthday lottery is in its last day, and on January 2
    /// the next one begins. The last row shows the first lottery again a year later.
    /// </summary>
    [Theory]
    [InlineData("2027-01-01", "LotteryName304", "2026-11-12", "2027-01-02")]
    [InlineData("2027-01-02", "LotteryName306", "2027-01-02", "2027-03-22")]
    [InlineData("2027-05-05", "LotteryName301", "2027-04-24", "2027-05-06")]
    [InlineData("2027-12-31", "LotteryName304", "2027-11-12", "2028-01-02")]
    public void A_lottery_features_the_idol_whose_birthday_is_next_until_that_day_is_over(string today, string name, string start, string end)
    {
        var master = server.Running.Master;
        // Asks for the last second of the day, while Find below uses the first. Equal results show
        // that the lottery doesn't change during the day and can be found again by its id.
        var open = OpenLottery.At(master.Of<Lottery>()["3"], Time(today) + Day - 1, master);
        Assert.Equal(name, "LotteryName" + open.Theme.ThemeId);
        Assert.Equal($"{Time(start)}", open.StartDate);
        Assert.Equal($"{Time(end) - 1}", open.EndDate);
        Assert.Equal(open, OpenLottery.Find(open.Id, Time(today), master));
        // The idol's profile shows the same birthday.
        var idol = master.Of<Idol>()[open.Theme.Idols[1]];
        Assert.Equal(idol.Birthday.Replace('-', '/'), master.TextOf("IdolBirthday" + idol.CharacterId));
    }

    [Fact]
    public void The_draw_switch_sets_the_next_cards()
    {
        // Fixes two cards, but each draw takes only one, so the second must wait for the next
        // draw.
        server.Running.Switches.Set("draw 100102 100105");
        var draw = player.Call("gacha/draw", First(Lineup.First(static lottery => lottery.GachaId == "1")));
        var first = draw.CardList.ListData[0];
        Assert.Equal("100102", first.Card.CardId);
        Assert.Equal("720011021", first.VoiceId);
        Assert.Equal("Line720011021", first.Text);
        Assert.True(first.IsNew);
        Assert.Equal("100105", player.Call("gacha/draw", new GachaPlayStruct("1", 1, 1)).CardList.ListData[0].Card.CardId);
        // An id without a card is rejected, and the message must contain 100102, an existing id
        // that differs in one digit.
        Assert.Contains("100102", Assert.Throws<FormatException>(() => server.Running.Switches.Set("draw 100192")).Message);
    }

    /// <summary>
    /// Uses the first price offered, and takes count and number from the same entry so that they
    /// belong together.
    /// </summary>
    private static GachaPlayStruct First(GachaStruct lottery) =>
        new(lottery.GachaId, lottery.PlayCountList.ListData[0].PlayCount, lottery.PlayCountList.ListData[0].No);

    /// <summary>
    /// Turns "1.5%" into 1.5. The invariant culture keeps the point a decimal separator on every
    /// machine.
    /// </summary>
    private static double Percent(string text) => double.Parse(text.TrimEnd('%'), CultureInfo.InvariantCulture);

    /// <summary>
    /// The added Z makes the day begin at midnight UTC whatever the machine's time zone is:
    /// 1970-01-02 gives 86,400.
    /// </summary>
    private static long Time(string day) => DateTimeOffset.Parse(day + "Z", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();
}
