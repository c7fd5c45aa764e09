namespace Tivane;

/// <summary>Page that shows one deck, with a cell for each of its slots.</summary>
public sealed class IdolMenuDeckSlot : Component
{
    [FromScene] private Template cardPrefab = null!;
    [FromScene] private SceneObject cardRoot = null!;
    private readonly List<IdolMenuCardData> cards = [];

    public UserDeckStruct UserDeckStruct { get; private set; } = new();

    /// <param name="userDeck">The deck that the page shows from now on.</param>
    /// <param name="cardList">All of the player's cards.</param>
    /// <param name="onOpenDetail">Called when the player holds a card (long press).</param>
    /// <param name="onChangeCard">Called when the player taps a slot. The card is null if the slot is empty; the number is that of the deck.</param>
    public void SetDeck(UserDeckStruct userDeck, UserCardList cardList, Action<UserDeckStruct, UserCardStruct> onOpenDetail,
        Action<UserCardStruct?, UserDeckSlotStruct, int> onChangeCard)
    {
        ClearDeckSlot();
        UserDeckStruct = userDeck;
        foreach (var slot in userDeck.UserDeckSlotList.ListData)
        {
            var card = CardHelper.CardIn(slot, cardList);
            var cell = cardPrefab.Create<IdolMenuCardData>(cardRoot);
            cell.SetCardData(card, isLeader: card is not null && slot.SlotIndex == userDeck.LearderSlotIndex,
                () => onChangeCard(card, slot, userDeck.DeckIndex), () => OpenDetail(card!), isChangeable: false);
            cards.Add(cell);
        }

        void OpenDetail(UserCardStruct card)
        {
            SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SeOk);
            onOpenDetail(userDeck, card);
        }
    }

    /// <summary>Returns the sums of the cards' values: total, Rock, Pops and Ballade, in this order.</summary>
    public int[] GetTotalValues()
    {
        var present = cards.Select(static cell => cell.CardData).OfType<UserCardBaseStruct>().ToList();
        return [present.Sum(CardHelper.TotalOf), present.Sum(static card => card.Rock), present.Sum(static card => card.Pops),
            present.Sum(static card => card.Ballade)];
    }

    /// <summary>Returns the text ids of the leader skill's name and description. Without a leader, they are those of a hint to add idols.</summary>
    public (string Name, string Description) GetLeaderSkill() =>
        cards.Find(static cell => cell.IsLeader)?.CardData is { } leader ? (leader.LeaderSkillName, leader.LeaderSkillDescription)
            : ("IdolMenuDeckEdit005", "IdolMenuDeckEdit006");

    private void ClearDeckSlot()
    {
        cards.Clear();
        cardRoot.DestroyChildren();
    }
}
