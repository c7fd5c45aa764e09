namespace Tivane.SampleServer;

/// <summary>A row of the table of events that only consist of stories. Those in which players collect points are a <see cref="PointEvent"/>.</summary>
internal sealed class StoryEvent
{
    public string EventId = "";
    public StoryTime Time;
}

internal enum StoryTime
{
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
    /// <summary>Returns the stories of all events that have begun. Those of an event that has ended can still be read.</summary>
    [WithMasterData, CachedByClient]
    public EventScenarioList Collect() =>
        new() { ListData = [.. Master.Of<EventStory>().Where(HasBegun).GroupBy(static row => row.EventId).SelectMany(rows => Link(rows.Select(Show)))] };

    /// <summary>Whether the event of this story has begun. Before that, nothing shows the story.</summary>
    public bool HasBegun(EventStory story) => MonthOf(story.EventId) is not null;

    /// <summary>Whether today is the player's birthday. If the player hasn't entered one, it is the date of their first day in the game.</summary>
    public bool IsBirthday()
    {
        var (today, first, profile) = (DayOf(Now), DayOf(Of<FirstDay>().At), Of<Profile>());
        var (month, day) = profile.BirthMonth > 0 ? (profile.BirthMonth, profile.BirthDay) : (first.Month, first.Day);
        // Somebody born on 29 February has their birthday on the 28th in other years.
        return (today.Month, today.Day) == (month, Math.Min(day, DateTime.DaysInMonth(today.Year, month)));
    }

    /// <summary>Returns the first story of an event. Null if it has none.</summary>
    public EventScenarioStruct? FirstOf(string eventId) => Collect().ListData.Find(story => story.EventId == eventId);

    /// <summary>Returns the story for the player's birthday. Null if there is none.</summary>
    public EventScenarioStruct? OfBirthday() => Collect().ListData.Find(story => IsOfBirthday(story.EventId));

    /// <summary>Whether the current event has a story that the player hasn't read.</summary>
    public bool HasUnreadStory()
    {
        var running = With<Events>().Running;
        return Collect().ListData.Exists(story => story.EventId == running && !story.IsClear);
    }

    private static DateTime DayOf(long time) => DateTime.UnixEpoch.AddSeconds(time).Date;

    private bool IsOfBirthday(string eventId) => Master.Of<StoryEvent>().Find(eventId)?.Time == StoryTime.Birthday;

    /// <summary>
    /// Returns the month in which an event takes place. For one that restarts every month, it is the last one up to now, or null if the event begins
    /// later. Not for birthdays, which have no such month.
    /// </summary>
    private long? MonthOf(string eventId) => Master.Of<PointEvent>().Find(eventId) is { } repeated
        ? repeated.LastRunUpTo(Calendar.MonthOf(Now), Master)
        : Calendar.MonthOf(Of<FirstDay>().At) - 1;

    private EventScenarioStruct Show(EventStory row)
    {
        var story = new EventScenarioStruct { EventId = row.EventId };
        if (IsOfBirthday(row.EventId))
            return Show(story, row.ScenarioId, row.ScenarioNo, IsBirthday() ? [] : [Master.TextOf("StoryLock008")]);
        (story.StartDate, story.EndDate) = Calendar.DatesOfMonth(MonthOf(row.EventId)!.Value);
        List<string> conditions = With<Events>().HasEarned(row) ? [] : [Master.TextOf("StoryLock007", row.RequiredPoint)];
        return Show(story, row.ScenarioId, row.ScenarioNo, conditions);
    }
}
