using SkiaSharp;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;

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
        new("Tivane/View/MedalShop/Image/market.png", 1280, Backdrop.Height, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            new MedalMarket(canvas).Draw();
        })
        { Scale = 1 },
        Market("back", 840, 300, static (market, box) => market.Back(box)) with { Border = new(60, 40, 60, 40) },
        Market("awning", 900, 116, static (market, box) => market.Awning(box)),
        Market("shelf", 780, 26, static (market, box) => market.Shelf(box)),
        Market("tag", 104, 38, static (market, box) => market.Tag(box)),
        Market("sign", 300, 76, static (market, box) => market.Sign(box, isLit: false)) with { Border = new(30) },
        Market("sign_lit", 340, 96, static (market, box) => market.Sign(box, isLit: true)) with { Border = new(30) },
    ];

    private static Picture Market(string name, float width, float height, Action<MedalMarket, SKRect> draw) =>
        new($"Tivane/View/MedalShop/Image/{name}.png", width, height, (canvas, box) => draw(new(canvas), box)) { Atlas = Atlases.MedalShop, Reach = 24 };

    private static Picture Offer(string name, string title, string content, params int[] idols) =>
        new($"Tivane/Event/Shop/{name}/{name}.png", EventBanner.Width * OfferScale, EventBanner.Height * OfferScale, canvas =>
        {
            canvas.Scale(OfferScale);
            EventBanner.Draw(canvas, title, content, idols);
        });
}
