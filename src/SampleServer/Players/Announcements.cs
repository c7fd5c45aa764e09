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
    /// <summary>One piece of news a day, and each of them once whenever it comes. The news page counts as one until it is written anew.</summary>
    /// <returns>What is told; empty for nothing.</returns>
    public string AddNews(HomeStruct home)
    {
        var page = "page " + Accounts.Hash(File.ReadAllText(Path.Combine(Master.Folder, "Pages/news.html")));
        var told = Master.Of<Announcement>().Where(row => row.Period.Contains(Now))
            .FirstOrDefault(row => !Of<Tidings>().Known.Contains(NameOf(row)) && (row.Type != HomeNotificationType.Story || With<EventStories>().HasUnreadStory()));
        home.IsNewsKnown = told is not null || Of<Tidings>().Known.Contains(page);
        if (told is null) return home.IsNewsKnown ? "" : page;
        home.NotificationList!.ListData.Add(new() { HomeNotificationId = told.AnnouncementId, Type = told.Type, DisplayOrder = 1 });
        return NameOf(told);
    }

    private string NameOf(Announcement row) => row.Period.TurnOf(Now) + row.AnnouncementId;
}
