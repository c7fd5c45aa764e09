using QIR.CORVANTE;

namespace Tivane;

/// <summary>A page that shows the cards of a deck and the card of the supporter.</summary>
public sealed class LiveSelectDeckObject : Component
{
    /// <summary>Shows the cards: one slot for each of the deck's, in their order, and a last one for the supporter's card.</summary>
    [FromScene] private LiveSelectDeckSlot[] deckSlots = [];

    public UserDeckStruct DeckStruct { get; private set; } = new();

    public bool IsInitialized => Array.TrueForAll(deckSlots, static slot => slot.IsLoaded);

    public void SetDeckSlot(UserDeckStruct deck, UserCardList cards, SupportSelectSupporterStruct? supporter)
    {
        DeckStruct = deck;
        for (var i = 0; i < deckSlots.Length - 1; i++)
        {
            var slot = deck.UserDeckSlotList.ListData.Find(slot => slot.SlotIndex == i + 1);
            var card = APIHelper.IsSettingId(slot?.UserCardId) ? cards.ListData.Find(card => card.UserCardId == slot!.UserCardId) : null;
            Show(deckSlots[i], card?.CardId, isLeader: card is not null && deck.LearderSlotIndex == i + 1);
        }
        Show(deckSlots[^1], supporter?.CardId, isLeader: false);

        static void Show(LiveSelectDeckSlot slot, string? cardId, bool isLeader) =>
            slot.StartStep(slot.SetDeckSlot(cardId is null ? null : PathHelper.SmallCardIconPath(cardId), isLeader));
    }
}
