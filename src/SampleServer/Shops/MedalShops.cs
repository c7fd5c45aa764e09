using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A row of the table of shops in which players pay with medals. The id of a shop's name is "MedalShopName" with the shop's id.</summary>
internal sealed class MedalShop : INeedsTexts
{
    public string MedalShopId = "";
    public MedalShopType Type;

    /// <summary>Id of the event during which the shop is open. Empty if it is always open.</summary>
    public string EventId = "";

    public IEnumerable<string> TextIds => ["MedalShopName" + MedalShopId];
}

/// <summary>A row of the table of goods that players can buy with medals.</summary>
internal sealed class MedalGoods
{
    public string MedalGoodsId = "";
    public string MedalShopId = "";
    public Gift Goods = null!;
    public int Medals;

    /// <summary>How many a player can buy on one day, and in total. 0 for no limit.</summary>
    public int DailyLimit, TotalLimit;
}

/// <summary>
/// What a player has bought with medals, and which of the goods they have seen. Both by the ids that clients get, so that an event's goods are new
/// each month.
/// </summary>
internal sealed class MedalPurchases
{
    public Dictionary<string, MedalPurchase> Bought = [];
    public HashSet<string> Seen = [];
}

internal sealed class MedalPurchase
{
    public int Total;
    public PeriodValues<int> Days = [];
}

/// <summary>
/// The calls of the medal shops. What players may run into in normal play, such as goods that are no longer sold, is reported as a <see
/// cref="StatusCode"/>. Requests that the client's screens can't send are answered with a <see cref="Refusal"/>.
/// </summary>
internal sealed class MedalShops : Area
{
    /// <summary>
    /// In the shop of an event, the id of the goods for clients is their number times this factor, plus the number of the month's first day. The
    /// factor is higher than any day's number.
    /// </summary>
    private const int DayFactor = 100_000;

    /// <summary>The goods of all shops that are open now.</summary>
    private IEnumerable<MedalGoods> Goods => Master.Of<MedalGoods>().Where(goods => IsOpen(Master.Of<MedalShop>()[goods.MedalShopId]));

    private long Month => Calendar.MonthOf(Now);

    [Path("medalshop/collect")]
    public MedalShopList Collect()
    {
        Call.Add(new MedalShopGoodsList { ListData = [.. Goods.Select(Show)] });
        return new() { ListData = [.. Master.Of<MedalShop>().Where(IsOpen).Select(Show)] };
    }

    [Path("medalshop/offnewflag")]
    public MedalShopOffNewFlagStruct OffNewFlag(MedalShopOffNewFlagStruct request)
    {
        Of<MedalPurchases>().Seen.UnionWith(Goods.Where(goods => goods.MedalShopId == request.MedalShopId).Select(ClientIdOf));
        return request;
    }

    [Notice(MenuType.MedalShop)]
    public int CountNew() => Goods.Count(IsNew);

    /// <summary>
    /// Buys goods with medals. The reply contains the new state of these goods, but not of others, because the client takes all goods in it for seen.
    /// </summary>
    [Path("medalshop/buy")]
    public MedalShopGoodsBuyStruct Buy(MedalShopGoodsBuyStruct request)
    {
        if (request.Quantity < 1) throw new Refusal(Refusal.Unknown, "The quantity must be at least 1.");
        request.StatusCode = StatusCode.MedalShopExpired;
        // An event's goods get new ids with each month. So a purchase from last month's event finds no goods, and is reported as expired.
        if (Goods.FirstOrDefault(goods => ClientIdOf(goods) == request.MedalShopGoodsId) is not { } goods)
        {
            // Goods of no shop: the client takes them off the shelf.
            Call.Add(new MedalShopGoodsList { ListData = [new() { MedalShopGoodsId = request.MedalShopGoodsId }] });
            return request;
        }
        // There is one kind of medals. The silver medals of events (category Event) only pay for the event's lottery.
        var medal = Master.Of<Item>().First(static item => item.Category == ItemCategory.Medal);
        var price = new Price(medal.ItemId, goods.Medals).Times(request.Quantity);
        request.StatusCode = CheckPurchase(goods, price, request.Quantity);
        if (request.StatusCode == StatusCode.OK)
        {
            price.TakeFrom(Call.Player, Master);
            goods.Goods.Times(request.Quantity).GiveTo(Call.Player, Master);
            var purchase = Of<MedalPurchases>().Bought[ClientIdOf(goods)] = Of<MedalPurchases>().Bought.GetValueOrDefault(ClientIdOf(goods)) ?? new();
            purchase.Total += request.Quantity;
            purchase.Days.Increase(Calendar.DayOf(Now), request.Quantity);
        }
        if (request.StatusCode is StatusCode.OK or StatusCode.MedalShopBoughtOverLimit)
            Call.Add(new MedalShopGoodsList { ListData = [Show(goods)] });
        return request;
    }

    private StatusCode CheckPurchase(MedalGoods goods, Price price, int quantity)
    {
        var bought = BoughtOf(goods);
        if (goods.DailyLimit > 0 && quantity > goods.DailyLimit - bought.Today) return StatusCode.MedalShopBoughtOverLimit;
        if (goods.TotalLimit > 0 && quantity > goods.TotalLimit - bought.Total) return StatusCode.MedalShopBoughtOverLimit;
        if (!price.IsCoveredBy(Call.Player, Master)) return StatusCode.NotEnoughMedal;
        // The client checks the space before it sends the request, so this status is only a fallback. The client shows no message for it.
        if (!goods.Goods.Times(quantity).HasRoom(Call.Player, Master)) return StatusCode.MedalShopBoughtOverLimit;
        if (goods.Goods.IsCard(Master) && quantity > ConstList.CARD_LIST_MAX_QUANTITY - Of<CardBox>().Cards.Count) return StatusCode.UserCardOverLimit;
        return StatusCode.OK;
    }

    private bool IsOpen(MedalShop shop) => With<Events>().IsOpen(shop.EventId);

    /// <summary>
    /// Returns the id of the goods for clients. In the shop of an event it contains the month's first day, so that the goods are new each time the
    /// event takes place.
    /// </summary>
    private string ClientIdOf(MedalGoods goods) => Master.Of<MedalShop>()[goods.MedalShopId].EventId.Length == 0
        ? goods.MedalGoodsId
        : $"{long.Parse(goods.MedalGoodsId, CultureInfo.InvariantCulture) * DayFactor + Calendar.DayOf(Calendar.BeginOfMonth(Month))}";

    private bool IsNew(MedalGoods goods) => !Of<MedalPurchases>().Seen.Contains(ClientIdOf(goods));

    private (int Total, int Today) BoughtOf(MedalGoods goods)
    {
        var bought = Of<MedalPurchases>().Bought.GetValueOrDefault(ClientIdOf(goods));
        return bought is null ? default : (bought.Total, bought.Days.GetValueOrDefault(Calendar.DayOf(Now)));
    }

    private MedalShopStruct Show(MedalShop shop)
    {
        var (startAt, endAt) = shop.EventId.Length > 0 ? Calendar.DatesOfMonth(Month) : Period.Always.DatesAt(Now);
        return new()
        {
            MedalShopId = shop.MedalShopId,
            Type = shop.Type,
            Name = "MedalShopName" + shop.MedalShopId,
            DisplayOrder = int.Parse(shop.MedalShopId, CultureInfo.InvariantCulture),
            StartAt = startAt,
            EndAt = endAt,
        };
    }

    private MedalShopGoodsStruct Show(MedalGoods goods)
    {
        var (shown, bought, shop) = (goods.Goods.Show(Master), BoughtOf(goods), Show(Master.Of<MedalShop>()[goods.MedalShopId]));
        return new()
        {
            MedalShopId = goods.MedalShopId,
            MedalShopGoodsId = ClientIdOf(goods),
            Name = shown.Name,
            ImageType = shown.Type == PresentType.Card ? ImageType.Card : ImageType.Item,
            Image = shown.Id,
            Description = shown.Description,
            Price = goods.Medals,
            TodayBoughtQuantity = bought.Today,
            DailyBoughtLimit = goods.DailyLimit,
            BoughtQuantity = bought.Total,
            BoughtLimit = goods.TotalLimit,
            IsSelectQuantity = true,
            IsNew = IsNew(goods),
            DisplayOrder = int.Parse(goods.MedalGoodsId, CultureInfo.InvariantCulture),
            ShopPresentGoodsList = new[] { goods.Goods }.ShowForSale(Master),
            StartAt = shop.StartAt,
            EndAt = shop.EndAt,
        };
    }
}
