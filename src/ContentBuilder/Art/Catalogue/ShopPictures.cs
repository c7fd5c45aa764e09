/*
 * Collects the star packs, the offer banners and the medal market, both as a whole scene and as
 * single parts. Offer looks up its row in ShopGoods.txt while All is being read, and the banner's
 * drawing uses that row later. Market gives each part a new MedalMarket on the canvas of its own
 * picture.
 */
using SkiaSharp;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the shops: goods, named as in the server's tables, and the market where players spend medals.</summary>
internal static class ShopPictures
{
    /// <summary>
    /// Used for both the picture's size and the canvas in Offer; the two must agree, or the banner
    /// is cut off or leaves a gap.
    /// </summary>
    private const float OfferScale = 0.75f;

    /// <summary>
    /// Star packs count from 1 to StarPack.Kinds, and the number selects both file name and
    /// drawing.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        .. Enumerable.Range(1, StarPack.Kinds).Select(static number => new Picture($"Tivane/Item/Frame/stars{number}.png", Item.Size, Item.Size, canvas => StarPack.Draw(canvas, number)) { Atlas = Atlases.Items }),
        .. Offer("debut", 1, 7, 9), .. Offer("encore", 4, 2, 5), .. Offer("rehearsal", 3, 6, 8),
        new("Tivane/View/MedalShop/Image/market.png", 1280, Backdrop.Height, canvas =>
        {
            // Moves the backdrop's upper edge, at Backdrop.Top, to 0 in the picture.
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

    /// <summary>
    /// Parts that stretch get their Border through "with", which keeps the atlas and reach set
    /// here.
    /// </summary>
    private static Picture Market(string name, float width, float height, Action<MedalMarket, SKRect> draw) =>
        new($"Tivane/View/MedalShop/Image/{name}.png", width, height, (canvas, box) => draw(new(canvas), box)) { Atlas = Atlases.MedalShop, Reach = 24 };

    /// <summary>Returns the banner for the goods that have this picture in the shop's table. Returns nothing if there are none.</summary>
    private static IEnumerable<Picture> Offer(string name, params int[] idols) =>
        from goods in ServerTable.Read("ShopGoods.txt").Where(goods => goods("Image") == name).Take(1)
        select new Picture($"Tivane/Event/Shop/{name}/{name}.png", EventBanner.Width * OfferScale, EventBanner.Height * OfferScale, canvas =>
        {
            canvas.Scale(OfferScale);
            // The table's values are text, so the price is compared with "0". That gives an empty
            // second line, while "300" gives "300 stars, and more!".
            EventBanner.Draw(canvas, goods("Name"), goods("PaidStars") == "0" ? "" : $"{goods("PaidStars")} stars, and more!", idols);
        });
}
