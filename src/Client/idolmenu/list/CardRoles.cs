using System.Collections;

namespace Tivane;

/// <summary>Finds out which cards are the player's favourite, deck leaders and deck members, and marks them in card lists.</summary>
public sealed class CardRoles
{
    private List<string> members = [], leaders = [];
    private string favourite = "";

    public IEnumerator Load()
    {
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("user/user", new UserStruct(), user => favourite = user.UserCardId),
            APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), decks => CardHelper.ListToEditIdAndLeaderId(decks, out members, out leaders)));
    }

    /// <summary>
    /// Whether the card is the favourite or a member of a deck. Such cards can't be traded in for medals or moved to the waiting room.
    /// </summary>
    public bool HasRole(UserCardBaseStruct card) => card.UserCardId == favourite || members.Contains(card.UserCardId);

    /// <param name="cell">The cell that shows the card with its marks.</param>
    /// <param name="card">The card. Null in the cell that removes a card from its deck slot.</param>
    /// <param name="isDisplayEventBonus">Whether the cell also shows the card's bonus in the current event.</param>
    public void Show(IdolMenuCardData cell, UserCardBaseStruct? card, Action? onClick, bool isDisplayEventBonus)
    {
        var id = card?.UserCardId ?? "";
        cell.SetCardData(card, onClick, isfavoriteCard: id == favourite, isLeader: leaders.Contains(id), isDeckMember: members.Contains(id),
            isWaitingCard: false, isDisplayEventBonus);
    }
}
