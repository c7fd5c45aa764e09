/*
 * Tests the tallies that Deeds keeps for each kind of deed: in total and for the month, the week
 * and the day. Each step goes through Run, which builds a Work and a Call for player 1 at a chosen
 * time, hands the wanted Area to the test and saves the work. So the player's state passes from
 * step to step through the database, as between separate requests. At and Totals are short forms
 * of Run for Deeds.
 */
using Microsoft.AspNetCore.Http;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Counts what players do (deeds), as the missions need it.</summary>
public sealed class DeedTests : IDisposable
{
    /// <summary>
    /// Two weeks before 1 February 2027, which is a Monday too. So 7 * 86,400 seconds later only a
    /// day and a week begin, and 14 * 86,400 seconds later a month as well.
    /// </summary>
    private static readonly DateTime monday = new(2027, 1, 18);

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-deeds-").FullName;
    private readonly Database database;
    private readonly Master master = KnownContent.Read();

    public DeedTests() => database = new(folder);

    public void Dispose()
    {
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(0, 12, 2, 2)]
    [InlineData(86_399, 12, 2, 2)]
    [InlineData(86_400, 12, 2, 0)]
    [InlineData(7 * 86_400 - 1, 12, 2, 0)]
    [InlineData(7 * 86_400, 12, 0, 0)]
    [InlineData(14 * 86_400 - 1, 12, 0, 0)]
    [InlineData(14 * 86_400, 0, 0, 0)]
    [InlineData(-1, 12, 10, 10)] // The clock has been set back to the Sunday before.
    public void Deed_counts_restart_at_midnight_on_Monday_and_on_the_first_of_the_month(int seconds, int thisMonth, int thisWeek, int today)
    {
        // These ten draws belong to the week before.
        At(-1, static deeds => deeds.Count(Deed.Draw, 10));
        At(0, static deeds => deeds.Count(Deed.Draw));
        At(0, static deeds => deeds.Count(Deed.Draw));
        // By now there are 12 draws: ten from Sunday the 17th and two from Monday. At 86,399
        // seconds the two still count for today; at 86,400 they count only for the week and the
        // month.
        At(seconds, deeds =>
        {
            var tally = deeds.TallyOf(Deed.Draw);
            Assert.Equal(new { Total = 12, ThisMonth = thisMonth, ThisWeek = thisWeek, Today = today },
                new { tally.Total, tally.ThisMonth, tally.ThisWeek, tally.Today });
            deeds.Count(Deed.Draw);
            tally = deeds.TallyOf(Deed.Draw);
            Assert.Equal(new { Total = 13, ThisMonth = thisMonth + 1, ThisWeek = thisWeek + 1, Today = today + 1 },
                new { tally.Total, tally.ThisMonth, tally.ThisWeek, tally.Today });
        });
    }

    [Fact]
    public void Total_deed_counts_include_what_players_did_before_deeds_were_counted()
    {
        At(0, (_, player) =>
        {
            player.Of<MusicRecords>().Best = new() { ["6100000011"] = new() { AttainsCount = 5 }, ["6100000022"] = new() { AttainsCount = 2 } };
            player.Of<ReadStories>().Ids = ["350010101", "350010102"];
            player.Of<Visits>().Days = 30;
            player.Of<Growth>().Exp = 120;
        });
        // The first total is the sum of both songs, 5 + 2 = 7, and the last is the 30 days of
        // visits. No deed has been counted yet.
        Assert.Equal([7, 3, 2, 0, 0, 0, 30], Totals());
        Run<SampleServer.Home>(static home => home.Collect(new()));
        Run<Scripts>(static scripts => scripts.Finish(new() { ScenarioId = "350010103", ScenarioStatus = ScenarioStatusType.End }));
        // Reading the same story again doesn't count.
        Run<Scripts>(static scripts => scripts.Finish(new() { ScenarioId = "350010103", ScenarioStatus = ScenarioStatusType.End }));
        Run<LiveCalls>(static lives => lives.Start(new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.TwoBoost)));
        Run<LiveResults>(static results => results.Finish(new(50, 20, 10, 5, 90_000, 40)));
        Assert.Equal([8, 4, 3, 0, 0, 0, 31], Totals());
        // Today has only the deeds done since, without the earlier ones that the totals include.
        At(0, static deeds => Assert.Equal([1, 1, 1, 0, 0, 0, 1], Enum.GetValues<Deed>().Select(deed => deeds.TallyOf(deed).Today)));
    }

    private List<int> Totals()
    {
        List<int> totals = [];
        At(0, deeds => totals.AddRange(Enum.GetValues<Deed>().Select(deed => deeds.TallyOf(deed).Total)));
        return totals;
    }

    private void At(int seconds, Action<Deeds> act) => At(seconds, (deeds, _) => act(deeds));

    private void At(int seconds, Action<Deeds, Player> act) => Run<Deeds>((deeds, call) => act(deeds, call.Player), seconds);

    private void Run<T>(Action<T> act) where T : Area => Run<T>((area, _) => act(area));

    /// <summary>Runs a call as a request of its own, the given number of seconds after the start of a Monday.</summary>
    private void Run<T>(Action<T, Call> act, int seconds = 0) where T : Area
    {
        var work = new Work(database);
        var call = new Call(work, master, (long)(monday - DateTime.UnixEpoch).TotalSeconds + seconds, "1", new FormCollection([]), new QueryCollection());
        act((T)Area.Create(typeof(T), call), call);
        // Without this, the next Work wouldn't see the changes. If act throws, nothing is saved.
        work.Save();
    }
}
