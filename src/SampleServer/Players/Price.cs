namespace Tivane.SampleServer;

/// <summary>
/// What something costs, in items or money: the twin of <see cref="Gift"/>. Free stars stand for stars of any kind, of which the paid ones go
/// first; paid stars stand for paid ones alone, from whatever store.
/// </summary>
internal sealed record Price(string Id, int Quantity) : Amount(Id, Quantity)
{
    /// <summary>For several at once.</summary>
    public Price Times(int count) => this with { Quantity = QuantityTimes(count) };

    public bool IsCoveredBy(Player player, Master master) => Quantity > 0 && HeldBy(player, master) >= Quantity;

    /// <summary>How much the player has of what pays it.</summary>
    public int HeldBy(Player player, Master master) =>
        (int)Math.Min(int.MaxValue, ItemsThatPay(master).Sum(id => (long)player.Of<Belongings>().Quantities.GetValueOrDefault(id)));

    /// <exception cref="Refusal">It is too dear, or no price at all. Then nothing is taken, whatever else the request has cost so far.</exception>
    public void TakeFrom(Player player, Master master)
    {
        if (!IsCoveredBy(player, master)) throw new Refusal(ErrorCode.Outdated, $"The player can't pay {Quantity} of '{Id}'.");
        var quantities = player.Of<Belongings>().Quantities;
        var open = Quantity;
        foreach (var id in ItemsThatPay(master))
        {
            var part = Math.Min(open, quantities.GetValueOrDefault(id));
            if (part > 0) quantities[id] -= part;
            open -= part;
        }
    }

    /// <summary>All that it can be paid with, in this order.</summary>
    private IEnumerable<string> ItemsThatPay(Master master)
    {
        var paidStars = master.Of<Item>().Where(static item => item.IsPaidStar).Select(static item => item.ItemId);
        var freeStars = master.Of<Item>().Where(static item => item.IsFreeStar).Select(static item => item.ItemId);
        return master.Of<Item>().Find(Id) switch
        {
            { IsFreeStar: true } => paidStars.Concat(freeStars),
            { IsPaidStar: true } => paidStars,
            _ => [Id],
        };
    }
}

/// <summary>Prices that are paid together.</summary>
internal static class Costs
{
    /// <inheritdoc cref="Price.TakeFrom"/>
    public static void TakeFrom(this IEnumerable<Price> costs, Player player, Master master)
    {
        foreach (var price in costs) price.TakeFrom(player, master);
    }
}
