using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>What the home screen tells players, by the ids of the server's tables: banners that lead somewhere, and announcements.</summary>
internal static class NewsPictures
{
    private const float BannerScale = 0.4f;

    public static IEnumerable<Picture> All =>
    [
        Banner("1", "Take the\nStage!", 1, 7, 9), Banner("2", "What's\nNew?", 8, 2, 4), Banner("3", "How to\nPlay", 5, 6, 3),
        News("1", "Starlight Relay", "The big race for the brightest song is coming!", "Nine idols, one baton. Warm up your fingers.", 7, 9, 1),
        News("2", "Nine Doors", "The story of the nine has begun.", "A new episode opens with each one that you read.", 2, 1, 6),
        News("3", "New Songs", "Fresh tunes in every mood!", "Two of them open as your rank grows.", 4, 3, 5),
    ];

    private static Picture Banner(string id, string title, params int[] idols) =>
        new($"Tivane/Event/Whiteboard/{id}/Image/banner.png", EventBanner.Width * BannerScale, EventBanner.Height * BannerScale, canvas =>
        {
            canvas.Scale(BannerScale);
            EventBanner.Draw(canvas, title, "", idols);
        });

    private static Picture News(string id, string title, string news, string more, int left, int middle, int right) =>
        new($"Tivane/Event/Announcement/{id}/Image/Background/background.png", Announcement.Width, Announcement.Height, canvas => Announcement.Draw(canvas, title, news, more, left, middle, right)) { Reach = 64 };
}
