/*
 * Turns the table of news and the cast into pictures whose drawing functions run only when called.
 * Both kinds reuse a drawing made in another size. The canvas is scaled by the same factor as the
 * picture, so size and scale must change together, or the drawing is cut off or leaves a gap.
 */
using Tivane.Art.Idols;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures for the page Club of the sample view GalleryView: news banners, and the members' figures.</summary>
internal static class ClubPictures
{
    private const float Width = 648, Height = Width * EventBanner.Height / EventBanner.Width;

    /// <summary>Scale of the members' figures, relative to those of the home screen.</summary>
    private const float Small = 0.62f;

    private static readonly (string Title, string When, int[] Idols)[] News =
    [
        ("Summer Sky\nFestival", "Aug 1 – Aug 14", [3, 8, 1]),
        ("Nine Slices\nof Cake", "Every Sunday", [5, 9, 4]),
        ("Lullaby\nParty Live", "Tonight at 9", [6, 2, 8]),
        ("The Great\nClub Race", "Sep 3 – Sep 9", [7, 3, 5]),
    ];

    /// <summary>
    /// Banners are numbered from 1 by their place in the table, so a row inserted in the middle
    /// renames those after it.
    /// </summary>
    public static IEnumerable<Picture> All => [.. News.Select((news, i) => Banner($"{i + 1}", news.Title, news.When, news.Idols)), .. Cast.All.Select(Member)];

    private static Picture Banner(string name, string title, string when, int[] idols) => new($"Tivane/Gallery/Banner/{name}.png", Width, Height, canvas =>
    {
        canvas.Scale(Width / EventBanner.Width);
        EventBanner.Draw(canvas, title, when, idols);
    });

    private static Picture Member(Idol idol)
    {
        var standing = IdolPictures.Standing(idol);
        // The copy keeps the other settings of the standing picture, and its function calls that
        // picture's own.
        return standing with
        {
            Path = $"Tivane/Gallery/Member/{idol.Id}.png", Width = standing.Width * Small, Height = standing.Height * Small, Atlas = Atlases.Gallery, Scale = 1.6f,
            Draw = canvas =>
            {
                canvas.Scale(Small);
                standing.Draw(canvas);
            },
        };
    }
}
