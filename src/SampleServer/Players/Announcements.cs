namespace Tivane.SampleServer;

/// <summary>A row of the table of announcements. An announcement's picture has the same id as its row.</summary>
internal sealed class Announcement
{
    public string AnnouncementId = "";
    public HomeNotificationType Type;

    /// <summary>The days on which the announcement is shown to players who haven't seen it.</summary>
    public Period Period = Period.Always;

    /// <summary>Id of the event during which the announcement is shown. Empty for announcements that don't belong to an event.</summary>
    public string EventId = "";
}

internal sealed class Announcements : Area
{
    /// <summary>Adds the first current announcement that the player hasn't seen to the day's greeting.</summary>
    /// <returns>The name under which <see cref="Tidings.Known"/> stores this piece of news. Empty if no news was added.</returns>
    public string AddNews(HomeStruct home)
    {
        var announcement = Master.Of<Announcement>()
            .Where(row => row.Period.Contains(Now) && With<Events>().IsOpen(row.EventId))
            .Where(row => !Of<Tidings>().Known.Contains(NameOf(row)))
            .FirstOrDefault(row => row.Type != HomeNotificationType.Story || With<EventStories>().HasUnreadStory());
        if (announcement is null) return "";
        home.NotificationList!.ListData.Add(new() { HomeNotificationId = announcement.AnnouncementId, Type = announcement.Type, DisplayOrder = 1 });
        return NameOf(announcement);
    }

    /// <summary>
    /// Returns the name for <see cref="Tidings.Known"/>. It contains the year or month of a repeated period, so that the announcement is shown once
    /// in each.
    /// </summary>
    private string NameOf(Announcement row) => row.Period.TurnOf(Now) + row.AnnouncementId;
}
