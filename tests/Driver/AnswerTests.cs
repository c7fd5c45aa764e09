using QIR.CORVANTE;

namespace Tivane.Tests.Driver;

/// <summary>Checks on a slow connection that requests which don't depend on one another are sent at the same time.</summary>
public sealed class AnswerTests : PlayedGame
{
    /// <summary>Seconds until the server replies to a request. Nothing else that a view waits for takes as long.</summary>
    private const double Slowness = 10;

    /// <summary>How many replies these views may wait for one after another. All other views may wait for one at most.</summary>
    private static readonly Dictionary<string, int> most = new(
    [
        // On the player's first visit to an event, its screen also opens the event's story, which needs more replies.
        .. ViewNames.All.Where(static view => view.IsSubclassOf(typeof(EventBaseView))).Select(static view => KeyValuePair.Create(view.Name, 3)),
        // Two requests depend on each other: the list of shops, and the one that clears the "new" mark of the first shop in the list.
        KeyValuePair.Create(nameof(ShopGoldExchangeView), 2),
    ]);

    [Fact]
    public void No_view_waits_for_several_server_replies_one_after_another()
    {
        // From now on all help pages count as read, so none opens over a view.
        Driver.Open(nameof(HomeView));
        var slow = new List<string>();
        foreach (var name in ViewNames.All.SelectMany(ViewNames.Of))
        {
            var view = new WantedView(name);
            if (!view.NeedsPlayer) continue;
            // Loads the data that the client has after the title screen, and the sample data that a view normally gets from the view that opens it.
            UserService.Instance.StructCache.Clear();
            WaitFor(ViewService.Instance.StartStep(Entrance.Prepare()));
            WaitFor(ViewService.Instance.StartStep(view.FillSample()));
            // This data has opened some views already.
            if (ViewService.Instance.GetView(view.ScenePath) is not null) continue;
            var answers = Count(() => WaitFor(view.IsPopup ? ViewService.Instance.AddView(view.ScenePath, view.Context)
                : ViewService.Instance.ChangeView(view.ScenePath, view.Context)));
            if (answers.Count > most.GetValueOrDefault(view.Name, 1)) slow.Add($"{name}: {string.Join(", then ", answers)}");
            if (view.IsPopup && ViewService.Instance.GetView(view.ScenePath) is { } popup) WaitFor(ViewService.Instance.RemoveView(popup));
        }
        Assert.True(slow.Count == 0, $"{string.Join('\n', slow)}\nAPIHelper.SideBySide sends several requests at the same time.");
    }

    [Fact]
    public void The_start_from_the_title_to_the_first_login_bonus_waits_for_only_three_replies()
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
    public void The_data_of_a_new_screen_is_requested_while_the_old_screen_closes(string name)
    {
        Driver.Home();
        var view = new WantedView(name);
        ViewService.Instance.ChangeView(view.ScenePath, view.Context);
        Frames();
        Assert.True(HttpService.Instance.ConnectionCount((int)HttpService.ConnectionGroup.Default) > 0);
    }

    private void WaitFor(Step step) =>
        Driver.Until(() => step.HasEnded && ViewByName.IsReady, static () => $"It never ended.\n{Engine.Driver.Dump()}", 10 * Slowness);

    /// <returns>
    /// The paths of the replies that were waited for one after another. Requests that were sent while another one was running are listed together
    /// with it.
    /// </returns>
    private List<string> Count(Action play)
    {
        TakeRequests();
        Server.Switches.Set($"slow {Slowness} api/");
        play();
        Server.Switches.Set("normal");
        var (turns, end) = (new List<string>(), 0.0);
        // In seconds: requests that belong together may be sent a few frames apart.
        const double tolerance = 0.1;
        var now = Clock.GetUtcNow().UtcTicks / (double)TimeSpan.TicksPerSecond;
        foreach (var call in Server.Requests.All.Where(call => call.Path.StartsWith("/api/") && call.Moment + Slowness < now + tolerance)
            .OrderBy(static call => call.Moment))
        {
            if (call.Moment < end - tolerance) turns[^1] += $" and {call.Path}";
            else
            {
                turns.Add(call.Path);
                end = call.Moment + Slowness;
            }
        }
        return turns;
    }
}
