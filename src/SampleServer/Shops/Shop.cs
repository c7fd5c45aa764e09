namespace Tivane.SampleServer;

/// <summary>
/// What a player has bought in the shop, and how much real money they have spent. The server runs on the player's device, so a payment may be stored
/// under the wrong month because the device's clock was wrong.
/// </summary>
internal sealed class Spending : IRevisable
{
    /// <summary>The player's age group, on which the monthly limit depends.</summary>
    public PaymentLimitType LimitType;

    /// <summary>How much money the player has spent in each month, in yen.</summary>
    public PeriodValues<int> Months = [];

    /// <summary>
    /// For each month, the part of its payments in <see cref="Months"/> that is also counted in an earlier month. <see cref="Revise"/> must not add
    /// it to that month again.
    /// </summary>
    public PeriodValues<int> CountedEarlier = [];

    /// <summary>How many the player has bought of each of the goods, by the id of the goods.</summary>
    public Dictionary<string, int> Bought = [];

    /// <summary>
    /// If the device's clock was set back, adds the payments of later months to the current one. Otherwise a wrong clock would let the player exceed
    /// the monthly limit.
    /// </summary>
    public void Revise(Player player, Master master, long now)
    {
        var present = Calendar.MonthOf(now);
        var later = Months.Where(entry => entry.Key > present && entry.Value > CountedEarlier.GetValueOrDefault(entry.Key));
        foreach (var (month, payments) in later.ToList())
        {
            Months.Increase(present, payments - CountedEarlier.GetValueOrDefault(month));
            CountedEarlier.Set(month, payments);
        }
    }

    /// <summary>
    /// Adds a payment to the current month. If there are payments in later months, the device's clock was wrong then or is wrong now, so the payment
    /// is added to those months as well.
    /// </summary>
    public void Pay(int price, long now)
    {
        foreach (var month in Months.Keys.Where(month => month > Calendar.MonthOf(now)).ToList())
        {
            Months.Increase(month, price);
            CountedEarlier.Increase(month, price);
        }
        Months.Increase(Calendar.MonthOf(now), price);
    }
}

/// <summary>A payment for which a player has already got the goods.</summary>
internal sealed class CreditedPayment
{
    public string UserId = "";
    public ShopGoodsBuyResultList Results = new();
}

/// <summary>
/// The calls of the shop for stars, sets and drinks. What players may run into in normal play, such as an offer that has just ended, is reported as a
/// <see cref="StatusCode"/>. Requests that the client's screens can't send are answered with a <see cref="Refusal"/>.
/// </summary>
internal sealed class Shop : Area
{
    /// <summary>
    /// How much young players can spend in a month, in yen, depending on their age. The client checks this limit before a payment. For adults it gets
    /// 0, which means no limit.
    /// </summary>
    private const int SmallLimit = 5_000, MiddleLimit = 20_000;

    [Path("shop/shopStruct"), CachedByClient]
    public ShopStruct Collect() => new()
    {
        PaymentLimit = Of<Spending>().LimitType switch
        {
            PaymentLimitType.Small => SmallLimit,
            PaymentLimitType.Middle => MiddleLimit,
            _ => 0,
        },
        Payments = Of<Spending>().Months.GetValueOrDefault(Calendar.MonthOf(Now)),
        PaymentLimitType = Of<Spending>().LimitType,
        LimitedTimeShopGoodsList = new() { ListData = OnSale(ShopCategory.Limit).ConvertAll(ShowPaid) },
        PaymentShopGoodsList = new() { ListData = OnSale(ShopCategory.Stone).ConvertAll(ShowPaid) },
        StaminaShopGoodsList = new() { ListData = OnSale(ShopCategory.Stamina).ConvertAll(goods => Show(goods, new ShopGoodsStruct())) },
    };

    /// <summary>
    /// Stores the player's age group. The client waits for the shop's record with the monthly limit, so the reply always contains it. Without
    /// <c>Call.Add</c>, a cached record is only sent if it has changed.
    /// </summary>
    [Path("shop/setpaymentlimittype")]
    public SetPaymentLimitTypeStruct SetLimit(SetPaymentLimitTypeStruct request)
    {
        if (request.PaymentLimitType == PaymentLimitType.NotFix || !Enum.IsDefined(request.PaymentLimitType))
            throw new Refusal(Refusal.Unknown, "There is no such age group.");
        Of<Spending>().LimitType = request.PaymentLimitType;
        Call.Add(Collect());
        return request;
    }

    /// <summary>
    /// Gives the player the goods of a payment, only once for each payment, even if the offer has ended since. If the reply was lost and the client
    /// repeats the request, it gets the same reply. For another player on the same device the reply contains no goods, but no error either, so that
    /// the app store can complete the payment.
    /// </summary>
    [Path("shop/paymentFinishStruct")]
    public PaymentFinishStruct Finish(PaymentFinishStruct request)
    {
        // The client identifies goods for real money by their id in the app stores, and goods for stars by their id in the table.
        var goods = Master.Of<ShopGoods>().FirstOrDefault(goods => goods.ProductId == request.PaymentShopGoodsId);
        if (goods is null
            || StoreBooks.Find(Call.Work, request.PaymentId) is not { } payment
            || payment.ProductId != goods.ProductId
            || payment.Receipt != request.Receipt)
        {
            request.StatusCode = StatusCode.Error;
            return request;
        }
        var key = "credited/" + payment.TransactionId;
        if (Call.Work.Find<CreditedPayment>(key) is not { } credited)
        {
            credited = Call.Work.Put(key, new CreditedPayment { UserId = UserId, Results = Give(goods, 1) });
            Of<Spending>().Pay(goods.Price, Now);
        }
        request.Results = credited.UserId == UserId ? credited.Results : new();
        return request;
    }

    [Path("shop/shopGoodsBuyStruct")]
    public ShopGoodsBuyStruct Buy(ShopGoodsBuyStruct request)
    {
        var goods = Master.Of<ShopGoods>().Find(request.ShopGoodsId);
        var price = new Price(FreeStarId, goods?.Price ?? 0).Times(request.Quantity);
        // IsCoveredBy also rejects a quantity below 1, because the price is then not above 0.
        if (goods is not { IsPaidWithMoney: false }
            || !price.IsCoveredBy(Call.Player, Master)
            || !goods.Goods.TrueForAll(gift => gift.Times(request.Quantity).HasRoom(Call.Player, Master)))
        {
            request.StatusCode = StatusCode.Error;
        }
        else if (!goods.Period.Contains(Now) || goods.Limit > 0 && BoughtOf(goods) + request.Quantity > goods.Limit)
        {
            request.StatusCode = StatusCode.ShopExpired;
        }
        else
        {
            price.TakeFrom(Call.Player, Master);
            request.Results = Give(goods, request.Quantity);
        }
        return request;
    }

    /// <summary>Id of the free stars. A price in free stars can be paid with any stars.</summary>
    private string FreeStarId => Master.Of<Item>().First(static item => item.IsFreeStar).ItemId;

    /// <summary>Id of the stars that are sold in the client's app store. Each store has its own kind.</summary>
    private string PaidStarId => Master.Of<Item>().First(item => item.EffectType == Call.Platform switch
    {
        PlatformType.WebGl => ItemEffectType.QirPcStone,
        PlatformType.Ios => ItemEffectType.IosStone,
        _ => ItemEffectType.AndroidStone,
    }).ItemId;

    private List<ShopGoods> OnSale(ShopCategory category) =>
        [.. Master.Of<ShopGoods>().Where(goods => goods.Category == category && goods.Period.Contains(Now))];

    private int BoughtOf(ShopGoods goods) => Of<Spending>().Bought.GetValueOrDefault(goods.ShopGoodsId);

    private IEnumerable<Gift> ContentOf(ShopGoods goods) =>
        goods.PaidStars > 0 ? [new(PaidStarId, goods.PaidStars), .. goods.Goods] : goods.Goods;

    private ShopGoodsBuyResultList Give(ShopGoods goods, int quantity)
    {
        var results = new ShopGoodsBuyResultList();
        foreach (var gift in ContentOf(goods))
        {
            var before = Held(gift);
            // Goods for stars can't be bought without enough space. A payment with real money may be completed later, so its goods are given in any
            // case.
            gift.Times(quantity).GiveTo(Call.Player, Master, goods.IsPaidWithMoney ? int.MaxValue : gift.MostIn(Master));
            var shown = gift.Show(Master);
            // Elsewhere, paid and free stars have the same name. This list shows both, so it needs different names.
            results.ListData.Add(new()
            {
                Type = shown.Type,
                TypeId = gift.Id,
                Name = shown.Type switch
                {
                    PresentType.PaymentStar => "ShopPaidStars",
                    PresentType.FreeStar => "ShopBonusStars",
                    _ => shown.Name,
                },
                BeforeQuantity = before,
                AfterQuantity = Held(gift),
            });
        }
        Of<Spending>().Bought[goods.ShopGoodsId] = BoughtOf(goods) + quantity;
        return results;
    }

    /// <summary>
    /// Returns how many of the gift's items the player has. For paid stars, those of all app stores count: a price adds them up, a gift doesn't.
    /// </summary>
    private int Held(Gift gift) =>
        gift.Id == PaidStarId ? new Price(gift.Id, 1).HeldBy(Call.Player, Master) : gift.HeldBy(Call.Player, Master);

    private PaymentShopGoodsStruct ShowPaid(ShopGoods goods)
    {
        var record = Show(goods, new PaymentShopGoodsStruct());
        record.ProductId = record.PaymentShopId = goods.ProductId;
        return record;
    }

    private T Show<T>(ShopGoods goods, T record) where T : ShopGoodsBaseStruct
    {
        record.ShopGoodsId = goods.ShopGoodsId;
        record.Category = goods.Category;
        record.Name = goods.Name;
        record.Image = goods.Image;
        record.Description = goods.Description;
        record.Price = goods.Price;
        record.BoughtQuantity = BoughtOf(goods);
        record.LimitQuantity = goods.Limit;
        record.DisplayOrder = int.Parse(goods.ShopGoodsId);
        record.ShopPresentGoodsList = ContentOf(goods).ShowForSale(Master);
        (record.StartAt, record.EndAt) = goods.Period.DatesAt(Now);
        return record;
    }
}
