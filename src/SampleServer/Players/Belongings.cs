namespace Tivane.SampleServer;

/// <summary>How many of each item the player owns. Stars, gold and other currencies are items too.</summary>
internal sealed class Belongings : IHasInitialState, IEssential
{
    public Dictionary<string, int> Quantities = [];

    /// <summary>Number of the month in which the player has earned their present event items. 0 if unknown.</summary>
    public long EventMonth;

    /// <summary>
    /// Event items that were earned in other months, by the number of the month. For an hour after an event's end they can still pay for its lottery.
    /// </summary>
    public PeriodValues<Dictionary<string, int>> OfOtherMonths = [];

    /// <summary>Whether the player is still drawing from the lottery of an event that has just ended, and so pays with items of that event.</summary>
    public bool IsAtEndedLottery;

    public void Begin(Player player, Master master, long now)
    {
        EventMonth = Calendar.MonthOf(now);
        foreach (var item in master.Of<Item>())
            if (item.AtFirst > 0) Quantities.Add(item.ItemId, item.AtFirst);
    }

    /// <summary>
    /// Called with each request. After a change of the month, puts the last event's items aside and restores those that were put aside for the new
    /// month. So a player whose clock was wrong gets their items back when it is right.
    /// </summary>
    public void SwitchEventMonth(Master master, long now)
    {
        var month = Calendar.MonthOf(now);
        IsAtEndedLottery &= Calendar.MonthOf(now - OpenLottery.SecondsAfterEnd) < month;
        if (month == EventMonth) return;
        if (EventMonth > 0)
        {
            var things = master.Of<Item>()
                .Where(item => item.Category == ItemCategory.Event && Quantities.GetValueOrDefault(item.ItemId) > 0)
                .ToDictionary(static item => item.ItemId, item => Quantities[item.ItemId]);
            foreach (var id in things.Keys) Quantities.Remove(id);
            if (things.Count > 0) OfOtherMonths.Set(EventMonth, things);
            if (OfOtherMonths.Remove(month, out var found))
                foreach (var (id, quantity) in found) Quantities[id] = quantity;
        }
        EventMonth = month;
    }

    /// <summary>
    /// Returns how many of an item the player has. While they draw from the lottery of an event that has just ended, that event's items count.
    /// </summary>
    public int QuantityOf(Item item)
    {
        var quantities = IsAtEndedLottery && item.Category == ItemCategory.Event ? OfLastMonth : Quantities;
        return quantities.GetValueOrDefault(item.ItemId);
    }

    private Dictionary<string, int> OfLastMonth => OfOtherMonths.GetValueOrDefault(EventMonth - 1) ?? [];

    /// <exception cref="Refusal">The player had too few of these items when the event ended.</exception>
    public void PayWithEndedItems(Price price)
    {
        var ended = OfLastMonth;
        var left = ended.GetValueOrDefault(price.Id) - price.Quantity;
        if (left < 0) throw new Refusal(ErrorCode.Outdated, $"The player had less than {price.Quantity} of '{price.Id}' when the event ended.");
        (ended[price.Id], IsAtEndedLottery) = (left, true);
    }
}

/// <summary>A row of the table of items, which include the currencies.</summary>
internal sealed class Item : INeedsTexts
{
    public string ItemId = "";
    public ItemCategory Category;
    public AttributeType Attribute;
    public ItemEffectType EffectType;

    /// <summary>Strength of the effect, depending on its type: stamina, milliseconds, or hundredths of a percent.</summary>
    public int EffectValue;

    /// <summary>How many of the item a new player owns.</summary>
    public int AtFirst;

    /// <summary>The effect in the unit that players read: stamina, seconds, or percent.</summary>
    public int Effect => EffectType switch
    {
        ItemEffectType.DecisionConfirm => EffectValue / 1000,
        ItemEffectType.ScoreUp or ItemEffectType.DropUp => EffectValue / 100,
        _ => EffectValue,
    };

    public bool IsFreeStar => Category == ItemCategory.Stone && EffectType == ItemEffectType.FreeStone;

    /// <summary>Whether the item is a kind of stars that players buy with real money. There is one kind for each app store.</summary>
    public bool IsPaidStar => Category == ItemCategory.Stone && !IsFreeStar;

    IEnumerable<string> INeedsTexts.TextIds => ["ItemName" + ItemId, "ItemDescription" + ItemId];
}

internal sealed class Items : Area
{
    [Path("item/collect"), Path("userItemList/getUserItemList"), CachedByClient]
    public UserItemList Collect()
    {
        var items =
            from item in Master.Of<Item>()
            let quantity = Of<Belongings>().QuantityOf(item)
            // Of the currencies, only gold is in this list, because training costs gold together with items.
            where quantity > 0 && item.Category is not (ItemCategory.Stone or ItemCategory.FriendPoint or ItemCategory.Medal)
            select new UserItemStruct
            {
                ItemId = item.ItemId,
                Category = item.Category,
                Name = "ItemName" + item.ItemId,
                Description = "ItemDescription" + item.ItemId,
                GetDescription = "ItemSource" + item.ItemId,
                Quantity = quantity,
                Attribute = item.Attribute,
                EffectType = item.EffectType,
                EffectValue = item.EffectValue,
                EndAt = $"{EndOf(item)}",
            };
        return new() { ListData = [.. items] };

        long EndOf(Item item) => item.Category == ItemCategory.Event
            ? Calendar.BeginOfMonth(Calendar.MonthOf(Now) + 1) - 1
            : ConstList.MAX_UNIX_TIME;
    }

    [Path("user/usermoney"), Path("tutorial/getusermoney"), CachedByClient, WithMasterData]
    public UserMoneyStruct Money() => new()
    {
        FreeStone = Sum(static item => item.IsFreeStar),
        PaidStone = Sum(static item => item.IsPaidStar),
        Gold = Sum(item => item.Category == ItemCategory.Gold),
        FriendPoint = Sum(item => item.Category == ItemCategory.FriendPoint),
        Medal = Sum(item => item.Category == ItemCategory.Medal),
    };

    private int Sum(Func<Item, bool> isMeant) =>
        Master.Of<Item>().Where(isMeant).Sum(item => Of<Belongings>().Quantities.GetValueOrDefault(item.ItemId));
}
