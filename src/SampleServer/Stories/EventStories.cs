namespace Tivane.SampleServer;

/// <summary>A row of the table of events that have stories.</summary>
internal sealed class StoryEvent
{
    public string EventId = "";
    public StoryTime Time;
}

internal enum StoryTime
{
    /// <summary>The event takes place every month, from the first day to the last.</summary>
    ThisMonth,

    /// <summary>The event takes place in the month before the player began to play. They have missed it, but can read its stories.</summary>
    BeforeHim,

    /// <summary>The event takes place on the player's birthday.</summary>
    Birthday,
}

/// <summary>A row of the table of event stories.</summary>
internal sealed class EventStory
{
    public string ScenarioId = "";
    public string EventId = "";
    public int ScenarioNo;

    /// <summary>How many event points unlock the story. 0 for the event's first story, which is open from the beginning.</summary>
    public int RequiredPoint;

    /// <summary>Text id of the story's title, for the list of the event's rewards.</summary>
    public string TitleId => "EventStory" + ScenarioId;
}

/// <summary>When the player began to play, in Unix seconds.</summary>
internal sealed class FirstDay : IHasInitialState
{
    public long At;

    public void Begin(Player player, Master master, long now) => At = now;
}

internal sealed class EventStories : StoryArea
{
    /// <summary>Returns the stories of all events. Those of an event that has ended can still be read.</summary>
    [WithMasterData, CachedByClient]
    public EventScenarioList Collect() =>
        new() { ListData = [.. Master.Of<EventStory>().GroupBy(static row => row.EventId).SelectMany(rows => Link(rows.Select(Show)))] };

    /// <summary>Whether today is the player's birthday. If the player hasn't entered one, it is the date of their first day in the game.</summary>
    public bool IsBirthday()
    {
        var (today, first, profile) = (DayOf(Now), DayOf(Of<FirstDay>().At), Of<Profile>());
        var (month, day) = profile.BirthMonth > 0 ? (profile.BirthMonth, profile.BirthDay) : (first.Month, first.Day);
        // Somebody born on 29 February has their birthday on the 28th in other years.
        return (today.Month, today.Day) == (month, Math.Min(day, DateTime.DaysInMonth(today.Year, month)));
    }

    /// <summary>Returns the first story of the event that takes place at this time. Null if there is none.</summary>
    public EventScenarioStruct? FirstOf(StoryTime time) => StoriesAt(time).FirstOrDefault();

    /// <summary>Whether the player has read the first story of the current event.</summary>
    public bool HasReadFirstStory() => FirstOf(StoryTime.ThisMonth) is { IsClear: true };

    /// <summary>Whether the current event has a story that the player hasn't read.</summary>
    public bool HasUnreadStory() => StoriesAt(StoryTime.ThisMonth).Any(static story => !story.IsClear);

    /// <summary>
    /// Returns the first and the last second of an event, in Unix seconds. For an event that takes place every month, these are the dates of the
    /// current month. Not for birthdays, which have no such dates.
    /// </summary>
    public (string StartDate, string EndDate) DatesOf(string eventId)
    {
        var isBeforeFirstDay = Master.Of<StoryEvent>()[eventId].Time == StoryTime.BeforeHim;
        var month = isBeforeFirstDay ? Calendar.MonthOf(Of<FirstDay>().At) - 1 : Calendar.MonthOf(Now);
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
