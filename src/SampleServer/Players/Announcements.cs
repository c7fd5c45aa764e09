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
    /// <summary>One piece of news a day, and each of them once. The news page counts as one until it is written anew.</summary>
    /// <returns>What is told; empty for nothing.</returns>
    public string Tell(HomeStruct home)
    {
        var page = "page " + Accounts.Hash(File.ReadAllText(Path.Combine(Master.Folder, "Pages/news.html")));
        var news = Master.Of<Announcement>().Where(row => row.Period.Contains(Now)).Select(static row => row.AnnouncementId).Append(page).FirstOrDefault(id => !Of<Tidings>().Known.Contains(id)) ?? "";
        home.IsNewsKnown = news != page;
        if (Master.Of<Announcement>().Find(news) is { } told) home.NotificationList!.ListData.Add(new() { HomeNotificationId = told.AnnouncementId, Type = told.Type, DisplayOrder = 1 });
        return news;
    }
}
