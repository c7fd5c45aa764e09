using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>The probability of each card in a lottery. It is used both for drawing cards and for the rates that players can read.</summary>
internal sealed class LotteryOdds
{
    private readonly List<Chance> chances;
    private readonly double totalWeight;

    public LotteryOdds(OpenLottery open, Master master)
    {
        chances = [.. master.Of<Card>().GroupBy(static card => card.Rarity).SelectMany(cards => Share(open, [.. cards]))];
        totalWeight = chances.Sum(static chance => chance.Weight);
    }

    /// <param name="random">The random numbers that decide which card is drawn.</param>
    /// <param name="atLeast">The lowest rarity that can be drawn.</param>
    public Card Draw(Random random, RarityType atLeast)
    {
        var counted = chances.FindAll(chance => chance.Card.Rarity >= atLeast);
        var place = random.NextDouble() * counted.Sum(static chance => chance.Weight);
        foreach (var chance in counted)
            if ((place -= chance.Weight) < 0) return chance.Card;
        return counted[^1].Card;
    }

    /// <summary>Returns the record with the rates that players can read.</summary>
    public GachaProbabilityStruct Show() => new()
    {
        RarityProbabilityList = new()
        {
            ListData =
            [
                .. from chance in chances
                   group chance by chance.Card.Rarity into cards
                   select new GachaRarityProbabilityStruct
                   {
                       RarityId = $"{(int)cards.Key}",
                       Probability = Percent(cards.Sum(static chance => chance.Weight)),
                       Quantity = cards.Count(),
                   },
            ],
        },
        PickUpList = Show(isPicked: true),
        ProbabilityList = Show(isPicked: false),
    };

    /// <summary>
    /// Divides the weight of a rarity among its cards. The featured ones together get <see cref="Lottery.PickedShare"/> percent. If none or all of
    /// them are featured, all are equally likely.
    /// </summary>
    private static IEnumerable<Chance> Share(OpenLottery open, List<Card> cards)
    {
        double weight = open.Lottery.WeightOf(cards[0].Rarity);
        var picked = cards.FindAll(card => open.Theme.Cards.Contains(card.CardId));
        var forPicked = picked.Count == cards.Count ? 1 : picked.Count == 0 ? 0 : open.Lottery.PickedShare / 100d;
        if (weight == 0) return [];
        return cards.Select(card => picked.Contains(card)
            ? new Chance(card, true, weight * forPicked / picked.Count)
            : new Chance(card, false, weight * (1 - forPicked) / (cards.Count - picked.Count)));
    }

    private GachaRarityCardList Show(bool isPicked) => new()
    {
        ListData =
        [
            .. from chance in chances
               where chance.IsPicked == isPicked
               group Show(chance) by chance.Card.Rarity into cards
               select new GachaRarityCardStruct { RarityId = $"{(int)cards.Key}", CardList = new() { ListData = [.. cards] } },
        ],
    };

    private GachaCardProbabilityStruct Show(Chance chance) => new()
    {
        CardId = chance.Card.CardId,
        CardName = "CardName" + chance.Card.CardId,
        CharacterId = chance.Card.CharacterId,
        RarityId = $"{(int)chance.Card.Rarity}",
        Attribute = chance.Card.Attribute,
        Probability = Percent(chance.Weight),
    };

    private string Percent(double weight) => (weight / totalWeight * 100).ToString("0.###", CultureInfo.InvariantCulture) + "%";

    private sealed record Chance(Card Card, bool IsPicked, double Weight);
}
