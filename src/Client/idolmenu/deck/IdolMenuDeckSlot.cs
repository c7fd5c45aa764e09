namespace Tivane;

/// <summary>The page of a deck, with a cell for each of its slots.</summary>
public sealed class IdolMenuDeckSlot : Component
{
    [FromScene] private Template cardPrefab = null!;
    [FromScene] private SceneObject cardRoot = null!;
    private readonly List<IdolMenuCardData> cards = [];

    public UserDeckStruct UserDeckStruct { get; private set; } = new();

    /// <param name="userDeck">What the page shows from now on.</param>
    /// <param name="cardList">All cards that the player can use.</param>
    /// <param name="onOpenDetail">A card is held.</param>
    /// <param name="onChangeCard">A slot is tapped, with its card or none.</param>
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

    /// <summary>What all cards are worth together: the total, then Rock, Pops and Ballade.</summary>
    public int[] GetTotalValues()
    {
        var present = cards.Select(static cell => cell.CardData).OfType<UserCardBaseStruct>().ToList();
        return [present.Sum(CardHelper.TotalOf), present.Sum(static card => card.Rock), present.Sum(static card => card.Pops),
            present.Sum(static card => card.Ballade)];
    }

    /// <summary>The text ids of its name and of what it does; while nobody leads, of what to do about that.</summary>
    public (string Name, string Description) GetLeaderSkill() =>
        cards.Find(static cell => cell.IsLeader)?.CardData is { } leader ? (leader.LeaderSkillName, leader.LeaderSkillDescription)
            : ("IdolMenuDeckEdit005", "IdolMenuDeckEdit006");

    private void ClearDeckSlot()
    {
        cards.Clear();
        cardRoot.DestroyChildren();
    }
}
