using System.Collections;

namespace Tivane;

/// <summary>What each list marks on the player's cards: his favourite, who leads a deck, and who stands in one.</summary>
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

    /// <summary>Whether the player would miss the card.</summary>
    public bool HasRole(UserCardBaseStruct card) => card.UserCardId == favourite || members.Contains(card.UserCardId);

    /// <param name="cell">Shows the card with its marks, or that there is none.</param>
    /// <param name="card">The card.</param>
    /// <param name="onClick">Called when it is tapped.</param>
    /// <param name="isDisplayEventBonus">What it is worth in the event is told, too.</param>
    public void Show(IdolMenuCardData cell, UserCardBaseStruct? card, Action? onClick, bool isDisplayEventBonus)
    {
        var id = card?.UserCardId ?? "";
        cell.SetCardData(card, onClick, isfavoriteCard: id == favourite, isLeader: leaders.Contains(id), isDeckMember: members.Contains(id),
            isWaitingCard: false, isDisplayEventBonus);
    }
}
