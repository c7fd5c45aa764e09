using QIR.CORVANTE;

namespace Tivane.Tests.Driver;

/// <summary>On a slow line: what doesn't need another answer is asked for beside it.</summary>
public sealed class AnswerTests : PlayedGame
{
    /// <summary>Seconds until each answer is there. Nothing that a screen does by itself takes as long.</summary>
    private const double Slowness = 10;

    /// <summary>How many answers a view may wait for one after the other. All others wait for one at most.</summary>
    private static readonly Dictionary<string, int> most = new()
    {
        // Whoever comes for the first time is told its story.
        [nameof(Event800000001View)] = 3,
        // Which goods are new is known only once the shop in front is.
        [nameof(ShopGoldExchangeView)] = 2,
    };

    [Fact]
    public void No_view_waits_for_one_answer_after_the_other()
    {
        // Help pages count as read from here on.
        Driver.Open(nameof(HomeView));
        var slow = new List<string>();
        foreach (var name in ViewNames.All.SelectMany(ViewNames.Of))
        {
            var view = new WantedView(name);
            if (!view.NeedsPlayer) continue;
            // What the client knows when it comes from the title, and what the view is given by whoever opens it.
            UserService.Instance.StructCache.Clear();
            WaitFor(ViewService.Instance.StartStep(Entrance.Prepare()));
            WaitFor(ViewService.Instance.StartStep(view.FillSample()));
            // Some come with that.
            if (ViewService.Instance.GetView(view.ScenePath) is not null) continue;
            var answers = Count(() => WaitFor(view.IsPopup ? ViewService.Instance.AddView(view.ScenePath, view.Context)
                : ViewService.Instance.ChangeView(view.ScenePath, view.Context)));
            if (answers.Count > most.GetValueOrDefault(view.Name, 1)) slow.Add($"{name}: {string.Join(", then ", answers)}");
            if (view.IsPopup && ViewService.Instance.GetView(view.ScenePath) is { } popup) WaitFor(ViewService.Instance.RemoveView(popup));
        }
        Assert.True(slow.Count == 0, $"{string.Join('\n', slow)}\nAPIHelper.SideBySide waits for several at once.");
    }

    [Fact]
    public void From_the_title_to_the_first_greeting_of_a_day_there_are_three_answers()
    {
        Driver.Home();
        Server.Switches.Set("skip 86400");
        Restart();
        GoToTitle();
        var answers = Count(() =>
        {
            Driver.Tap("TitleView/Touch");
            Until(static () => IsOpen<EventLoginBonusView>() || IsOpen<LoginBonusView>());
        });
        Assert.True(answers.Count <= 3, string.Join(", then ", answers));
    }

    [Theory]
    [InlineData(nameof(GachaSelectView))]
    [InlineData(nameof(ShopGoldExchangeView))]
    public void What_a_screen_opens_with_is_asked_for_while_the_old_one_closes(string name)
    {
        Driver.Home();
        var view = new WantedView(name);
        ViewService.Instance.ChangeView(view.ScenePath, view.Context);
        Frames();
        Assert.True(HttpService.Instance.ConnectionCount((int)HttpService.ConnectionGroup.Default) > 0);
    }

    private void WaitFor(Step step) =>
        Driver.Until(() => step.HasEnded && ViewByName.IsReady, static () => $"It never ended.\n{Engine.Driver.Dump()}", 10 * Slowness);

    /// <returns>What was waited for, one after the other. Calls that went out while another was under way stand beside that.</returns>
    private List<string> Count(Action play)
    {
        TakeRequests();
        Server.Switches.Set($"slow {Slowness} api/");
        play();
        Server.Switches.Set("normal");
        var (turns, end) = (new List<string>(), 0.0);
        // A frame more or less.
        const double some = 0.1;
        var now = Clock.GetUtcNow().UtcTicks / (double)TimeSpan.TicksPerSecond;
        foreach (var call in Server.Requests.All.Where(call => call.Path.StartsWith("/api/") && call.Moment + Slowness < now + some)
            .OrderBy(static call => call.Moment))
        {
            if (call.Moment < end - some) turns[^1] += $" and {call.Path}";
            else
            {
                turns.Add(call.Path);
                end = call.Moment + Slowness;
            }
        }
        return turns;
    }
}
