using SkiaSharp;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the news on the home screen, named by the ids of the server's tables: banners that open another screen, and announcements.
/// </summary>
internal static class NewsPictures
{
    private const float BannerScale = 0.4f;

    public static IEnumerable<Picture> All =>
    [
        Banner("1", "Take the\nStage!", 1, 7, 9), Banner("2", "What's\nNew?", 8, 2, 4), Banner("3", "How to\nPlay", 5, 6, 3),
        Banner("4", "Lanterns\nfor the\nLast Tram", 1, 8, 6), Banner("5", "Make\na Wish!", 4, 7, 2),
        News("1", "Lanterns for the Last Tram", "This month's songs light lanterns!", Songs(EventPictures.LastTramId), static tram => EventPictures.LastTram(tram, [2, 3, 4, 5, 7, 9]), 8, 1, 6),
        News("2", "One Passenger Too Many", "Who is the fifth on the last tram?", "Earn event points, and read how the story goes on.", static tram => EventPictures.LastTram(tram, [4, 5, 7, 9]), 1, 6, 8),
    ];

    /// <summary>Returns the titles of the songs that count for an event.</summary>
    private static string Songs(string eventId) => string.Join("  ·  ", StageSong.InEvent(eventId).Select(static song => song.Title));

    private static Picture Banner(string id, string title, params int[] idols) =>
        new($"Tivane/Event/Whiteboard/{id}/Image/banner.png", EventBanner.Width * BannerScale, EventBanner.Height * BannerScale, canvas =>
        {
            canvas.Scale(BannerScale);
            EventBanner.Draw(canvas, title, "", idols);
        });

    private static Picture News(string id, string title, string news, string more, Action<SKCanvas> place, params int[] idols) =>
        new($"Tivane/Event/Announcement/{id}/Image/Background/background.png", Announcement.Width, Announcement.Height,
            canvas => Announcement.Draw(canvas, title, news, more, place, idols)) { Reach = 64 };
}
