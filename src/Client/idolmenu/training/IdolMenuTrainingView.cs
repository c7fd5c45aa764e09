using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Lets the player choose the card to train, and marks cards that can be enhanced. The training board of an enhanced card has music of its own, which
/// continues here when the player returns: this screen doesn't change the music.
/// </summary>
public sealed class IdolMenuTrainingView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    [FromScene] private StandardText cardCountText = null!;
    [FromScene] private Animator transitionAnimator = null!;
    [FromScene] private IdolMenuCardManager idolMenuCardManagement = null!;
    [FromScene] private ScrollView scrollRect = null!;
    private readonly CardRoles roles = new();
    private EnhanceableUserCardIdListStruct enhanceTargetList = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SideBySide(
            roles.Load(),
            APIService.Instance.SendAsync("training/collect-enhanceable", new EnhanceableUserCardIdListStruct(), list => enhanceTargetList = list),
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList()));
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        // Building the card list is expensive, so it gets a frame of its own.
        yield return null;
        if (viewLoadEvent.GetContext<Context>()?.FilterSortData is { } saved) yield return Restore(saved);
        else
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list =>
            {
                idolMenuCardManagement.InitializeCardList(list.ListData, SetCardData, IdolMenuSortView.SortType.UserCardId, isOrderby: true);
                ShowCount(list.ListData.Count);
            });
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        // Preloads the training board, which opens next, while the player chooses a card.
        AssetBundleService.Instance.ReadAhead(new IdolMenuTrainingBoardView.Context().GetViewPath(), []);
        StartStep(Enter());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) =>
        AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetBackOutAnimation(IdolMenuHelper.AnimationType.IdolMenu2));

    /// <summary>
    /// Restores the list as the player left it. It scrolls one frame after the last cell is created, when the layout includes all cells.
    /// </summary>
    private IEnumerator Restore(IdolMenuCardManager.FilterSortData saved)
    {
        var position = saved.ListPosition;
        idolMenuCardManagement.OnReSetCardList(false, saved, SetCardData);
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => ShowCount(list.ListData.Count));
        if (position >= 1) yield break;
        while (!idolMenuCardManagement.IsComplete) yield return null;
        yield return null;
        scrollRect.VerticalPosition = position;
    }

    private void ShowCount(int count) => cardCountText.SetTextParams(count, ConstList.CARD_LIST_MAX_QUANTITY);

    private IEnumerator Enter()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetNextInAnimation(IdolMenuHelper.AnimationType.IdolMenu2));
        transitionAnimator.Play(IdolMenuHelper.GetRepeatAnimation(IdolMenuHelper.AnimationType.IdolMenu2));
    }

    private void SetCardData(IdolMenuCardData cell, UserCardBaseStruct? card)
    {
        roles.Show(cell, card, () => OnChangeTrainingBoard(card!), isDisplayEventBonus: false);
        cell.ShowChangeable(enhanceTargetList.UserCardIds.Contains(card!.UserCardId));
    }

    private void OnChangeTrainingBoard(UserCardBaseStruct card)
    {
        idolMenuCardManagement.FilterSort.ListPosition = scrollRect.VerticalPosition;
        ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context
        {
            TrainingCharacter = card,
            FilterSortData = new(idolMenuCardManagement.FilterSort),
        });
    }

    private void OnBack() => ViewService.Instance.ChangeView(new IdolMenuView.Context { IsBackAnim = true });

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Filters, order and scroll position to restore when the player returns to the list. Null shows the default list.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
