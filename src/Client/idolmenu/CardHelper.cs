namespace Tivane;

/// <summary>Helper methods for cards and deck slots, shared by several screens.</summary>
public static class CardHelper
{
    /// <summary>Highest skill level of a card for each <see cref="RarityType"/>, in the order of its members.</summary>
    private static readonly int[] skillLevelMax = [2, 2, 2, 2, 3, 3, 4, 4, 5, 5];

    /// <summary>Whether the record is null. A record with an unset id is not empty; <see cref="APIHelper.IsSettingId"/> checks ids.</summary>
    public static bool IsEmpty(UserCardStruct? card) => card is null;

    public static bool IsEmpty(UserCardBaseStruct? card) => card is null;

    public static bool IsEmpty(UserDeckSlotStruct? slot) => slot is null;

    public static RarityType RarityOf(UserCardBaseStruct card) => EnumHelper.Parse<RarityType>(card.RarityId);

    public static int MaxSkillLevelOf(UserCardBaseStruct card) => skillLevelMax[(int)RarityOf(card) - 1];

    public static int TotalOf(UserCardBaseStruct card) => card.Rock + card.Pops + card.Ballade;

    /// <summary>Formats a value of a card or deck for display, with thousands separators.</summary>
    public static string ToText(int value) => LanguageService.Instance.Text("Math002", value);

    /// <summary>Returns the player's card in a deck slot, or null if the slot is empty.</summary>
    public static UserCardStruct? CardIn(UserDeckSlotStruct slot, UserCardList cardList) => cardList.ListData.Find(card => card.UserCardId == slot.UserCardId);

    /// <summary>
    /// Lists the ids of all cards that are in any deck, and of all cards that lead one. A card that is in two decks is listed twice; an empty slot
    /// adds its unset id.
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
