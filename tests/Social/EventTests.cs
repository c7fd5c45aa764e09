using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Tests the screen of the current event, and what happens when the event ends.</summary>
public sealed class EventTests : PlayedGame
{
    private const string Month = "skip 2678400";

    [Fact]
    public void An_event_that_ends_during_its_story_leads_to_the_home_screen_and_opens_no_pop_up()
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
        // This tap ends the story. The client learns the server's new time from the reply to the request that reports the end.
        Driver.Tap("640,300");
        Until(static () => !IsOpen<Event800000001View>() && IsOpen<HomeView>());
        Driver.Wait(5);
        Assert.False(IsOpen<CommonRulePopupView>());
        Assert.Single(TakeRequests("/api/"), static path => path == "home/collect");
    }

    [Fact]
    public void Declining_the_download_of_an_events_story_leads_home_and_accepting_it_opens_the_story()
    {
        ClientOptions.Instance.Platform = PlatformType.Ios;
        Server.Switches.Set("player invited");
        // The event's screen is opened directly by its name. So the event's story hasn't been downloaded in the background yet.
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

    /// <summary>The player has read the event's story from the story menu, before visiting the event's screen for the first time.</summary>
    [Fact]
    public void The_first_visit_to_an_event_shows_only_its_rules_if_the_player_has_read_its_story()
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
    public void The_event_screens_button_for_songs_opens_the_song_list_at_a_song_of_the_event()
    {
        Server.Switches.Set("player passenger");
        Driver.Home();
        Driver.Open(nameof(Event800000001View));
        Driver.Tap("\"Light Lanterns!\"");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1.5);
        Driver.Expect("Marks/Event");
    }

    [Theory]
    [InlineData(2 * Days + 5 * Hours, "3 days left")]
    [InlineData(23 * Hours + 4 * Minutes, "23:04 left")]
    [InlineData(0, "00:00 left")]
    public void The_remaining_time_of_an_event_is_counted_down_without_allocating_memory(int left, string words)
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
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    private const int Minutes = 60, Hours = 60 * Minutes, Days = 24 * Hours;
}
