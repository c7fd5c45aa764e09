namespace Tivane;

/// <summary>Questions about cards and the slots of decks that several screens ask.</summary>
public static class CardHelper
{
    /// <summary>The highest skill level of each rarity, from N on.</summary>
    private static readonly int[] skillLevelMax = [2, 2, 2, 2, 3, 3, 4, 4, 5, 5];

    /// <summary>Whether there is no record. One without an id counts as there: see <see cref="APIHelper.IsSettingId"/>.</summary>
    public static bool IsEmpty(UserCardStruct? card) => card is null;

    /// <inheritdoc cref="IsEmpty(UserCardStruct?)"/>
    public static bool IsEmpty(UserCardBaseStruct? card) => card is null;

    /// <inheritdoc cref="IsEmpty(UserCardStruct?)"/>
    public static bool IsEmpty(UserDeckSlotStruct? slot) => slot is null;

    public static RarityType RarityOf(UserCardBaseStruct card) => EnumHelper.Parse<RarityType>(card.RarityId);

    public static int MaxSkillLevelOf(UserCardBaseStruct card) => skillLevelMax[(int)RarityOf(card) - 1];

    public static int TotalOf(UserCardBaseStruct card) => card.Rock + card.Pops + card.Ballade;

    /// <summary>A value of a card or a deck, as players read it.</summary>
    public static string ToText(int value) => LanguageService.Instance.Text("Math002", value);

    /// <summary>None in an empty slot.</summary>
    public static UserCardStruct? CardIn(UserDeckSlotStruct slot, UserCardList cardList) => cardList.ListData.Find(card => card.UserCardId == slot.UserCardId);

    /// <summary>
    /// Who stands in any deck, and who leads one, by the ids of their cards. A card in two decks is there twice, an empty slot with its unset id.
    /// </summary>
    public static void ListToEditIdAndLeaderId(UserDeckList deckList, out List<string> editMemberIds, out List<string> leaderIds)
    {
        (editMemberIds, leaderIds) = ([], []);
        foreach (var deck in deckList.ListData)
            foreach (var slot in deck.UserDeckSlotList.ListData)
            {
                if (slot.SlotIndex == deck.LearderSlotIndex) leaderIds.Add(slot.UserCardId);
                editMemberIds.Add(slot.UserCardId);
            }
    }
}
