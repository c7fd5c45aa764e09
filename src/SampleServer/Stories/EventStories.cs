namespace Tivane.SampleServer;

/// <summary>A row of the events that have stories.</summary>
internal sealed class StoryEvent
{
    public string EventId = "";
    public StoryTime Time;
}

internal enum StoryTime
{
    ThisMonth,

    /// <summary>In the month before the player's first one. He has missed it, and can read it all the same.</summary>
    BeforeHim,

    /// <summary>The player's own.</summary>
    Birthday,
}

/// <summary>A row of what is told at events.</summary>
internal sealed class EventStory
{
    public string ScenarioId = "";
    public string EventId = "";
    public int ScenarioNo;

    /// <summary>An event's first story is there from the beginning, the others are among its rewards.</summary>
    public int RequiredPoint;

    /// <summary>The text id of its title, for the list of rewards.</summary>
    public string TitleId => "EventStory" + ScenarioId;
}

/// <summary>The day on which a player has begun.</summary>
internal sealed class FirstDay : IBegins
{
    public long At;

    public void Begin(Player player, Master master, long now) => At = now;
}

internal sealed class EventStories : StoryArea
{
    /// <summary>What an event has told can still be read when it is over.</summary>
    [WithMasterData, Kept]
    public EventScenarioList Collect() =>
        new() { ListData = [.. Master.Of<EventStory>().GroupBy(static row => row.EventId).SelectMany(rows => Link(rows.Select(Show)))] };

    /// <summary>All day long. As long as he hasn't told it, a player's birthday is the day on which he began.</summary>
    public bool IsBirthday()
    {
        var (today, first, profile) = (DayOf(Now), DayOf(Of<FirstDay>().At), Of<Profile>());
        var (month, day) = profile.BirthMonth > 0 ? (profile.BirthMonth, profile.BirthDay) : (first.Month, first.Day);
        // Who was born on a leap day has the last of February in other years.
        return (today.Month, today.Day) == (month, Math.Min(day, DateTime.DaysInMonth(today.Year, month)));
    }

    /// <summary>The first story of the event at this time.</summary>
    public EventScenarioStruct? FirstOf(StoryTime time) => StoriesAt(time).FirstOrDefault();

    /// <summary>Of the event that is running.</summary>
    public bool HasReadFirstStory() => FirstOf(StoryTime.ThisMonth) is { IsClear: true };

    /// <summary>Of the event that is running.</summary>
    public bool HasUnreadStory() => StoriesAt(StoryTime.ThisMonth).Any(static story => !story.IsClear);

    /// <summary>The first and the last second of an event. A birthday has neither.</summary>
    public (string StartDate, string EndDate) DatesOf(string eventId)
    {
        var isBeforeHim = Master.Of<StoryEvent>()[eventId].Time == StoryTime.BeforeHim;
        var month = isBeforeHim ? Calendar.MonthOf(Of<FirstDay>().At) - 1 : Calendar.MonthOf(Now);
        return ($"{Calendar.BeginOfMonth(month)}", $"{Calendar.BeginOfMonth(month + 1) - 1}");
    }

    private static DateTime DayOf(long time) => DateTime.UnixEpoch.AddSeconds(time).Date;

    private IEnumerable<EventScenarioStruct> StoriesAt(StoryTime time) =>
        Collect().ListData.Where(story => Master.Of<StoryEvent>()[story.EventId].Time == time);

    private EventScenarioStruct Show(EventStory row)
    {
        var story = new EventScenarioStruct { EventId = row.EventId };
        if (Master.Of<StoryEvent>()[row.EventId].Time == StoryTime.Birthday)
            return Show(story, row.ScenarioId, row.ScenarioNo, IsBirthday() ? [] : [Master.TextOf("StoryLock008")]);
        (story.StartDate, story.EndDate) = DatesOf(row.EventId);
        List<string> conditions = With<Events>().HasEarned(row) ? [] : [Master.TextOf("StoryLock007", row.RequiredPoint)];
        return Show(story, row.ScenarioId, row.ScenarioNo, conditions);
    }
}
