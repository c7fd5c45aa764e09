using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>The screen of the event that is running, and how it ends.</summary>
public sealed class EventTests : PlayedGame
{
    private const string Month = "skip 2678400";

    [Fact]
    public void An_event_that_ends_during_its_story_leads_home_once_and_opens_nothing_there()
    {
        Driver.Open(nameof(Event800000001View));
        Driver.View(nameof(ScenarioView));
        Driver.Wait(5);
        Server.Switches.Set(Month);
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("ToBeContinued");
        Driver.Wait(1);
        TakeRequests();
        // The answer to its last page brings the new time along.
        Driver.Tap("640,300");
        Until(static () => !IsOpen<Event800000001View>() && IsOpen<HomeView>());
        Driver.Wait(5);
        Assert.False(IsOpen<CommonRulePopupView>());
        Assert.Single(TakeRequests("/api/"), static path => path == "home/collect");
    }

    [Fact]
    public void Who_is_asked_about_the_storys_download_stays_at_home_with_a_no_and_reads_it_with_a_yes()
    {
        PlatformHelper.PlatformType = PlatformType.Ios;
        try
        {
            Server.Switches.Set("player invited");
            // Like this, nothing has been downloaded ahead.
            Driver.Open(nameof(Event800000001View));
            Driver.View(nameof(CommonConfirmView));
            Driver.Tap("\"No\"");
            Until(static () => !IsOpen<Event800000001View>() && ViewService.Instance.GetView<HomeView>() is { HasArrived: true });
            Driver.Wait(3);
            Assert.False(IsOpen<Event800000001View>());
            Driver.Tap("Corner/Event");
            Driver.View(nameof(CommonConfirmView));
            Driver.Tap("\"Yes\"");
            Until(static () => IsOpen<ScenarioView>());
        }
        finally
        {
            PlatformHelper.PlatformType = PlatformType.Android;
        }
    }

    /// <summary>From the story menu, before he has ever been here.</summary>
    [Fact]
    public void Who_has_read_the_story_already_hears_only_how_the_event_works()
    {
        Server.Switches.Set("player regular");
        Driver.Home();
        APIService.Instance.Send("scenario/finish", new ScenarioProgressStruct { ScenarioId = "380001001", ScenarioStatus = ScenarioStatusType.End },
            static _ => { });
        Driver.Wait(1);
        Driver.Tap("Corner/Event");
        Driver.View(nameof(CommonRulePopupView));
        Driver.Expect("Fit/Points");
        Driver.ExpectNoError();
    }

    [Fact]
    public void Its_songs_begin_with_the_one_at_which_the_list_opens()
    {
        Server.Switches.Set("player passenger");
        Driver.Home();
        Driver.Open(nameof(Event800000001View));
        Driver.Tap("\"Light Them!\"");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1.5);
        Driver.Expect("Marks/Event");
    }

    [Theory]
    [InlineData(2 * Days + 5 * Hours, "3 days left")]
    [InlineData(23 * Hours + 4 * Minutes, "23:04 left")]
    [InlineData(0, "00:00 left")]
    public void The_time_that_is_left_is_counted_down_without_garbage(int left, string words)
    {
        Server.Switches.Set("player passenger");
        Driver.Home();
        Driver.Open(nameof(Event800000001View));
        Driver.Expect("Fit/Points");
        var manager = ViewService.Instance.GetView<Event800000001View>()!.Get<EventTotalPointManager>()!;
        manager.SetUp(new EventTopStruct { Id = manager.EventId, BeginAt = "0", EndAt = $"{TimeService.Instance.NowUnixTime + left}" });
        Frames(3);
        Driver.Expect($"\"{words}\"");
        Assert.Equal(left > 0, manager.IsEventOpen);
        if (left == 0) return;
        BgmService.Instance.Stop(0);
        Driver.Wait(3);
        Assert.Equal(0, Garbage.Of(() => Frames(10)));
    }

    private const int Minutes = 60, Hours = 60 * Minutes, Days = 24 * Hours;
}
