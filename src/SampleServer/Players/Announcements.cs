namespace Tivane.SampleServer;

/// <summary>A row of what is new in the game. Its picture has the same id.</summary>
internal sealed class Announcement
{
    public string AnnouncementId = "";
    public HomeNotificationType Type;

    /// <summary>As long as it is new.</summary>
    public Period Period = Period.Always;
}

internal sealed class Announcements : Area
{
    /// <summary>
    /// Adds one piece of news to the day's greeting: the first announcement that the player doesn't know, or else the news page, which is new again
    /// when its text has changed.
    /// </summary>
    /// <returns>Its name among the known news; empty for nothing.</returns>
    public string AddNews(HomeStruct home)
    {
        var page = "page " + Accounts.Hash(File.ReadAllText(Path.Combine(Master.Folder, "Pages/news.html")));
        var told = Master.Of<Announcement>()
            .Where(row => row.Period.Contains(Now))
            .Where(row => !Of<Tidings>().Known.Contains(NameOf(row)))
            .FirstOrDefault(row => row.Type != HomeNotificationType.Story || With<EventStories>().HasUnreadStory());
        home.IsNewsKnown = told is not null || Of<Tidings>().Known.Contains(page);
        if (told is null) return home.IsNewsKnown ? "" : page;
        home.NotificationList!.ListData.Add(new() { HomeNotificationId = told.AnnouncementId, Type = told.Type, DisplayOrder = 1 });
        return NameOf(told);
    }

    private string NameOf(Announcement row) => row.Period.TurnOf(Now) + row.AnnouncementId;
}
