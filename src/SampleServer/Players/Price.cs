namespace Tivane.SampleServer;

/// <summary>
/// A quantity of an item or currency that something costs. A price in free stars can be paid with any stars, of which the paid ones are used up
/// first. A price in paid stars can only be paid with those, from whichever app store.
/// </summary>
internal sealed record Price(string Id, int Quantity) : Amount(Id, Quantity)
{
    /// <summary>Returns the price of buying the same thing several times.</summary>
    public Price Times(int count) => this with { Quantity = QuantityTimes(count) };

    public bool IsCoveredBy(Player player, Master master) => Quantity > 0 && HeldBy(player, master) >= Quantity;

    /// <summary>Returns how much the player has of everything that can pay this price.</summary>
    public int HeldBy(Player player, Master master) =>
        (int)Math.Min(int.MaxValue, ItemsThatPay(master).Sum(id => (long)player.Of<Belongings>().Quantities.GetValueOrDefault(id)));

    /// <exception cref="Refusal">The player can't pay the price, or it isn't above 0. The request fails without saving anything.</exception>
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

    /// <summary>Returns the ids of all items that can pay this price, in the order in which they are used up.</summary>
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

/// <summary>Methods for several prices that are paid together.</summary>
internal static class Costs
{
    /// <inheritdoc cref="Price.TakeFrom"/>
    public static void TakeFrom(this IEnumerable<Price> costs, Player player, Master master)
    {
        foreach (var price in costs) price.TakeFrom(player, master);
    }
}
