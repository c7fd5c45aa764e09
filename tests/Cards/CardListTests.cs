/*
 * Calls the filter and the sorting of IdolMenuCardManager directly on four fixed cards and
 * compares the resulting IDs, joined into one string.
 */
using static Tivane.IdolMenuFilterView;
using static Tivane.IdolMenuSortView;

namespace Tivane.Tests.Cards;

/// <summary>Tests the filters and the order of card lists.</summary>
public sealed class CardListTests
{
    /// <summary>
    /// Cards 1 and 2 share level and total to test ties, and their CardIds run against their order
    /// in the list. The ID 10 would come before 2 if IDs were compared as text.
    /// </summary>
    private static readonly List<UserCardBaseStruct> cards =
    [
        Card("1", "5", AttributeType.Rock, level: 10, total: 30, character: "1", kind: "300"),
        Card("2", "7", AttributeType.Rock, level: 10, total: 30, character: "01", kind: "200"),
        Card("3", "7", AttributeType.Pops, level: 20, total: 10, character: "9", kind: "100"),
        Card("10", "10", AttributeType.Ballade, level: 5, total: 20, character: "2", kind: "100"),
    ];

    /// <summary>
    /// Values of the same type are alternatives, but each type must match: card 3 has rarity 7 and
    /// still drops out when Rock is added. The filter 01 finds card 1, whose character is 1, and
    /// not card 2, whose character is written 01.
    /// </summary>
    [Theory]
    [InlineData("", "1 2 3 10")]
    [InlineData("5:RarityId 7:RarityId", "1 2 3")]
    [InlineData("5:RarityId 7:RarityId Rock:Attribute", "1 2")]
    [InlineData("Rock:Attribute Ballade:Attribute", "1 2 10")]
    [InlineData("01:CharacterId", "1")]
    [InlineData("9:RarityId", "")]
    public void The_card_filter_keeps_cards_that_match_one_chosen_value_of_every_type(string filters, string expected) =>
        Assert.Equal(expected, Ids(IdolMenuCardManager.Filter(cards, filters.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static filter => filter.Split(':')).ToDictionary(static filter => filter[0], static filter => Enum.Parse<FilterType>(filter[1])))));

    /// <summary>
    /// Ties are ordered by rising CardId even when sorting downwards: by level, card 2 (200) comes
    /// before card 1 (300). By total, the two stay in the order of the list.
    /// </summary>
    [Theory]
    [InlineData(SortType.UserCardId, true, "1 2 3 10")]
    [InlineData(SortType.UserCardId, false, "10 3 2 1")]
    [InlineData(SortType.Attribute, true, "10 3 2 1")]
    [InlineData(SortType.Level, false, "3 2 1 10")]
    [InlineData(SortType.Total, false, "1 2 10 3")]
    public void Cards_with_equal_values_are_sorted_by_card_id_but_keep_their_order_if_sorted_by_total(SortType sortType, bool isUpwards, string expected) =>
        Assert.Equal(expected, Ids(IdolMenuCardManager.Sort(cards, sortType, isUpwards, NextSortType.CardId)));

    private static string Ids(List<UserCardBaseStruct> cards) => string.Join(' ', cards.Select(static card => card.UserCardId));

    /// <summary>
    /// The total is put into Rock alone, with Pops and Ballade left at 0.
    /// </summary>
    private static UserCardStruct Card(string id, string rarity, AttributeType attribute, int level, int total, string character, string kind) => new()
    {
        UserCardId = id, RarityId = rarity, Attribute = attribute, Level = level, Rock = total, CharacterId = character, CardId = kind,
    };
}
