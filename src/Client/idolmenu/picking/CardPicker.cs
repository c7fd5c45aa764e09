using System.Collections;

namespace Tivane;

/// <summary>Lets the player pick cards from a list, up to a limit. Cards that can't be picked, such as members of decks, are dimmed.</summary>
public sealed class CardPicker : Component
{
    [FromScene] private IdolMenuCardManager cards = null!;

    /// <summary>Shows the number of picked cards, and the maximum.</summary>
    [FromScene] private StandardText countText = null!;

    /// <summary>Enabled when at least the required number of cards is picked.</summary>
    [FromScene] private StandardButton confirmButton = null!;

    private readonly CardRoles roles = new();
    private Func<UserCardBaseStruct, bool>? isFree;
    private Action? onChanged;

    /// <summary>Number of cards that the player has to pick at least.</summary>
    private int minimum = 1;

    /// <summary>Maximum number of cards that can be picked.</summary>
    [FromScene] public int Limit { get; private set; } = 20;

    /// <summary>The picked cards, in the order in which the player picked them.</summary>
    public List<UserCardBaseStruct> Picked => [.. cards.Selected];

    /// <summary>Lists the player's cards. Sorting or filtering them clears the selection.</summary>
    /// <param name="isWaitList">Whether to list the waiting room's cards instead of the card list's.</param>
    /// <param name="isFree">
    /// Returns whether the player may pick a card. Not called for the favourite and members of decks, which can never be picked.
    /// </param>
    /// <param name="onChanged">Called whenever the selection changes.</param>
    public IEnumerator Load(bool isWaitList, Func<UserCardBaseStruct, bool> isFree, Action? onChanged = null)
    {
        List<UserCardBaseStruct> list = [];
        yield return APIHelper.SideBySide(
            roles.Load(),
            isWaitList
                ? APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), found => list = [.. found.ListData])
                : APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), found => list = [.. found.ListData]));
        this.onChanged = onChanged;
        Show(list, IdolMenuSortView.SortType.UserCardId, isFree, Reset);
    }

    /// <summary>
    /// Lists the copies of a card, of which exactly <paramref name="count"/> must be picked. Copies in the waiting room are shown too, but can't be
    /// picked. Sorting and filtering don't change the selection.
    /// </summary>
    public IEnumerator LoadCopies(UserCardBaseStruct card, int count)
    {
        Limit = minimum = count;
        List<UserCardBaseStruct> owned = [], waiting = [];
        yield return APIHelper.SideBySide(
            roles.Load(),
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), found => owned = [.. found.ListData.Where(IsCopy)]),
            APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), found => waiting = [.. found.ListData.Where(IsCopy)]));
        Show([.. owned, .. waiting], IdolMenuSortView.SortType.Level, copy => !copy.IsLocked && owned.Contains(copy), UpdateCount);

        bool IsCopy(UserCardBaseStruct other) => other.StageCardId == card.StageCardId && other.UserCardId != card.UserCardId;
    }

    private void Show(List<UserCardBaseStruct> list, IdolMenuSortView.SortType sortType, Func<UserCardBaseStruct, bool> isFree, Action onDone)
    {
        this.isFree = isFree;
        cards.InitializeCardList(list, SetCard, sortType, isOrderby: true, onDone);
    }

    private void SetCard(IdolMenuCardData cell, UserCardBaseStruct? card)
    {
        roles.Show(cell, card, () => Pick(cell), isDisplayEventBonus: false);
        cell.Get<StandardButton>()!.Interactable = CanBePicked(card!);
        if (!CanBePicked(card!)) cell.ShowAsUnavailable();
    }

    private bool CanBePicked(UserCardBaseStruct card) => !roles.HasRole(card) && isFree!(card);

    private void Pick(IdolMenuCardData cell)
    {
        if (cards.Selected.Count == Limit && !cell.IsSelect) return;
        cards.SwitchSelection(cell);
        UpdateCount();
    }

    private void Reset()
    {
        cards.AllOffSelectImage();
        UpdateCount();
    }

    private void UpdateCount()
    {
        countText.SetTextParams(cards.Selected.Count, Limit);
        confirmButton.Interactable = cards.Selected.Count >= minimum;
        onChanged?.Invoke();
    }
}
