using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>What the shops sell, by the names that the server's tables give it.</summary>
internal static class ShopPictures
{
    private const float OfferScale = 0.75f;

    public static IEnumerable<Picture> All =>
    [
        .. Enumerable.Range(1, StarPack.Kinds).Select(static number => new Picture($"Tivane/Item/Frame/stars{number}.png", Item.Size, Item.Size, canvas => StarPack.Draw(canvas, number)) { Atlas = Atlases.Items }),
        Offer("debut", "Debut Set", "120 stars, 3 tickets, 15 notebooks", 1, 7, 9),
        Offer("encore", "Encore Set", "60 stars, 3 cakes, 2 glow sticks", 4, 2, 5),
        Offer("rehearsal", "Rehearsal Set", "60 stars, 2 lemonades, 30 notebooks", 3, 6, 8),
    ];

    private static Picture Offer(string name, string title, string content, params int[] idols) =>
        new($"Tivane/Event/Shop/{name}/{name}.png", EventBanner.Width * OfferScale, EventBanner.Height * OfferScale, canvas =>
        {
            canvas.Scale(OfferScale);
            EventBanner.Draw(canvas, title, content, idols);
        });
}
