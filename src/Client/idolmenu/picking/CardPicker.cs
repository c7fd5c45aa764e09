using System.Collections;

namespace Tivane;

/// <summary>
/// Lets the player pick cards out of one of his lists, up to a limit. What he needs elsewhere can't be picked and comes last. Another order or filter begins
/// anew.
/// </summary>
public sealed class CardPicker : Component
{
    [FromScene] private IdolMenuCardManager cards = null!;

    /// <summary>How many are picked, of how many.</summary>
    [FromScene] private StandardText countText = null!;

    /// <summary>Can be touched as soon as enough are picked.</summary>
    [FromScene] private StandardButton confirmButton = null!;

    private readonly List<IdolMenuCardData> picked = [];
    private readonly CardRoles roles = new();
    private Func<UserCardBaseStruct, bool>? isFree;
    private Action? onChanged;
    private int least = 1;

    /// <summary>How many can be picked at once.</summary>
    [FromScene] public int Limit { get; private set; } = 20;

    /// <summary>In the order in which they were picked.</summary>
    public List<UserCardBaseStruct> Picked => picked.ConvertAll(static cell => cell.CardData!);

    /// <param name="isWaitList">Out of the waiting room.</param>
    /// <param name="isFree">Whether a card that is neither the favourite nor in a deck may be picked.</param>
    /// <param name="onChanged">Called whenever other cards are picked, for what else is said about them.</param>
    public IEnumerator Load(bool isWaitList, Func<UserCardBaseStruct, bool> isFree, Action? onChanged = null)
    {
        List<UserCardBaseStruct> list = [];
        yield return APIHelper.SideBySide(
            roles.Load(),
            isWaitList
                ? APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), found => list = [.. found.ListData])
                : APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), found => list = [.. found.ListData]));
        Show(list, IdolMenuSortView.SortType.UserCardId, isFree, onChanged);
    }

    /// <summary>A number of cards out of all that are like one and could be given for it. Those that wait are seen, but can't be picked.</summary>
    public IEnumerator LoadCopies(UserCardBaseStruct card, int count)
    {
        Limit = least = count;
        List<UserCardBaseStruct> owned = [], waiting = [];
        yield return APIHelper.SideBySide(
            roles.Load(),
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), found => owned = [.. found.ListData.Where(IsCopy)]),
            APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), found => waiting = [.. found.ListData.Where(IsCopy)]));
        Show([.. owned, .. waiting], IdolMenuSortView.SortType.Level, copy => !copy.IsLocked && owned.Contains(copy), onChanged: null);

        bool IsCopy(UserCardBaseStruct other) => other.StageCardId == card.StageCardId && other.UserCardId != card.UserCardId;
    }

    private void Show(List<UserCardBaseStruct> list, IdolMenuSortView.SortType sortType, Func<UserCardBaseStruct, bool> isFree, Action? onChanged)
    {
        (this.isFree, this.onChanged) = (isFree, onChanged);
        cards.InitializeCardList(list, SetCard, sortType, isOrderby: true, Reset, card => !CanBePicked(card));
    }

    private void SetCard(IdolMenuCardData cell, UserCardBaseStruct? card)
    {
        roles.Show(cell, card, () => Pick(cell), isDisplayEventBonus: false);
        cell.Get<StandardButton>()!.Interactable = CanBePicked(card!);
        if (!CanBePicked(card!)) cell.ShowAsTaken();
    }

    private bool CanBePicked(UserCardBaseStruct card) => !roles.HasRole(card) && isFree!(card);

    private void Pick(IdolMenuCardData cell)
    {
        if (!picked.Remove(cell))
        {
            if (picked.Count == Limit) return;
            picked.Add(cell);
        }
        cell.SetSelectImage(!cell.IsSelect);
        Tell();
    }

    private void Reset()
    {
        picked.Clear();
        Tell();
    }

    private void Tell()
    {
        countText.SetTextParams(picked.Count, Limit);
        confirmButton.Interactable = picked.Count >= least;
        onChanged?.Invoke();
    }
}
