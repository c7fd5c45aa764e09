using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Lists all of the player's cards, on two tabs: those that can be used, and those in the waiting room, which has space for further cards.
/// </summary>
public sealed class IdolMenuCardListView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>Keys for the picture of the move button: it sends cards to the waiting room, or returns them from there.</summary>
    private const string SendKey = "Wait", ReturnKey = "Return";

    /// <summary>Number of cards in the open tab's list, and the list's maximum.</summary>
    [FromScene] private StandardText cardCountText = null!;
    [FromScene] private Animator transitionAnimator = null!;
    [FromScene] private IdolMenuCardManager idolMenuCardManagement = null!;
    [FromScene] private ImageToggle userCardListTab = null!, userCardWaitListTab = null!;

    /// <summary>Labels of the tabs: card list, waiting room.</summary>
    [FromScene] private StandardText[] cardTabText = [];
    [FromScene] private SpriteSelector moveRoomButton = null!;
    [FromScene] private StandardText moveRoomText = null!;
    [FromScene] private ScrollView scrollRect = null!;
    private readonly CardRoles roles = new();
    private bool isWaitList;
    private Context context = new();

    /// <summary>The open tab.</summary>
    private ImageToggle? prevToggle;
    private Step? building;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        isWaitList = context.IsDisplayWaitCardList;
        yield return APIHelper.SideBySide(
            roles.Load(),
            isWaitList ? APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList())
                : APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList()));
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        // Building the card list is expensive, so it gets a frame of its own.
        yield return null;
        OnDisplayCardList(isWaitList ? userCardWaitListTab : userCardListTab);
        yield return building;
        if (idolMenuCardManagement.FilterSort.ListPosition is < 1 and var position) yield return RestorePosition(position);
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        StartStep(Enter());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) =>
        AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetBackOutAnimation(IdolMenuHelper.AnimationType.IdolMenu2));

    private void OnDisplayCardList(ImageToggle imageToggle)
    {
        foreach (var (tab, text) in ((ImageToggle[])[userCardListTab, userCardWaitListTab]).Zip(cardTabText))
        {
            tab.IsOn = tab == imageToggle;
            text.ShowChosen(tab.IsOn);
        }
        if (imageToggle == prevToggle) return;
        prevToggle = imageToggle;
        if (context.FilterSortData is not { } saved)
        {
            idolMenuCardManagement.FilterSort = new();
            scrollRect.VerticalPosition = 1;
            idolMenuCardManagement.InitializeDisplaySotrFilter();
            building = StartStep(SetCardList(imageToggle == userCardWaitListTab, isReLoad: false));
            return;
        }
        // A saved state is restored only once, when the screen opens.
        context.FilterSortData = null;
        ShowRoom(isWaitList);
        idolMenuCardManagement.OnReSetCardList(isWaitList, saved, SetCard);
        ShowCount(saved.OriginCardList.Count);
    }

    /// <param name="isWaitRoomCard">Whether to show the waiting room instead of the card list.</param>
    /// <param name="isReLoad">Whether to keep the current filters and order.</param>
    private IEnumerator SetCardList(bool isWaitRoomCard, bool isReLoad)
    {
        ShowRoom(isWaitRoomCard);
        List<UserCardBaseStruct> cards = [];
        if (isWaitRoomCard) yield return APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), list => cards = [.. list.ListData]);
        else yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = [.. list.ListData]);
        // The player may have switched to the other tab while the cards were loading.
        if (isWaitRoomCard != isWaitList) yield break;
        if (isReLoad) idolMenuCardManagement.OnUpdateCardList(cards);
        else idolMenuCardManagement.InitializeCardList(cards, SetCard, IdolMenuSortView.SortType.UserCardId, isOrderby: true);
        ShowCount(cards.Count);
    }

    private void ShowRoom(bool isWaitRoomCard)
    {
        isWaitList = isWaitRoomCard;
        moveRoomButton.SelectedKey = isWaitList ? ReturnKey : SendKey;
        moveRoomText.SetTextId(isWaitList ? "IdolMenuCardList030" : "IdolMenuCardList029");
    }

    private void ShowCount(int count) =>
        cardCountText.SetTextParams(count, isWaitList ? ConstList.WAITING_CARD_LIST_MAX_QUANTITY : ConstList.CARD_LIST_MAX_QUANTITY);

    private void SetCard(IdolMenuCardData card, UserCardBaseStruct? cardStruct) =>
        roles.Show(card, cardStruct, () => OpenDetailView(cardStruct!), isDisplayEventBonus: true);

    private void OpenDetailView(UserCardBaseStruct cardStruct)
    {
        var state = idolMenuCardManagement.FilterSort;
        state.ListPosition = scrollRect.VerticalPosition;
        ViewService.Instance.ChangeView(new IdolMenuCardDetailView.Context
        {
            Cards = idolMenuCardManagement.UserCardList,
            DetailCard = cardStruct,
            IsWaitCard = isWaitList,
            ChangeViewType = IdolMenuCardDetailView.ChangeType.CardList,
            FilterSortData = new(state),
        });
    }

    private void OnMoveCardList()
    {
        if (isWaitList) APIHelper.SendOrFindCache("card/collect", new UserCardList(), list => MoveTo(userCardListTab, list.ListData.Count));
        else APIHelper.SendOrFindCache("card/collectWaiting", new WaitingCardList(), list => MoveTo(userCardWaitListTab, list.ListData.Count));
    }

    /// <param name="room">Tab of the list to which the player wants to move cards.</param>
    /// <param name="count">Number of cards that are already in that list.</param>
    private void MoveTo(ImageToggle room, int count)
    {
        var isSendWaitRoom = room == userCardWaitListTab;
        var free = Math.Max(0, (isSendWaitRoom ? ConstList.WAITING_CARD_LIST_MAX_QUANTITY : ConstList.CARD_LIST_MAX_QUANTITY) - count);
        if (free > 0)
            ViewService.Instance.AddView(new IdolMenuMoveCardPopupView.Context
            {
                IsSendWaitRoom = isSendWaitRoom,
                OnOverSelect = () => ShowFullMessage(isSendWaitRoom, free, null),
                MaxCount = count,
                OnDecide = Reload,
            });
        else ShowFullMessage(isSendWaitRoom, free, () => OnDisplayCardList(room));
    }

    private static void ShowFullMessage(bool isWaitRoom, int free, Action? onYes) => ViewService.Instance.AddView(new CommonConfirmView.YesContext
    {
        TitleTextId = isWaitRoom ? "IdolMenuCardList021" : "IdolMenuCardList024",
        BodyTextId = isWaitRoom ? "IdolMenuCardList022" : "IdolMenuCardList025",
        BodyTextParameters = [free],
        isDisplayBackground = true,
        OnYes = onYes,
    });

    private void OnWithdrawalPopup() =>
        ViewService.Instance.AddView(new IdolMenuWithdrawalPopupView.Context { IsWaitList = isWaitList, OnResetCardList = Reload });

    private void Reload() => StartStep(SetCardList(isWaitList, isReLoad: true));

    private void OnBack() => ViewService.Instance.ChangeView(new IdolMenuView.Context { IsBackAnim = true });

    /// <summary>
    /// Scrolls to a saved position: 1 is the top, 0 the bottom. Waits until the layout includes all cells, one frame after the last is created.
    /// </summary>
    private IEnumerator RestorePosition(float position)
    {
        while (!idolMenuCardManagement.IsComplete) yield return null;
        yield return null;
        scrollRect.VerticalPosition = position;
    }

    private IEnumerator Enter()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetNextInAnimation(IdolMenuHelper.AnimationType.IdolMenu2));
        transitionAnimator.Play(IdolMenuHelper.GetRepeatAnimation(IdolMenuHelper.AnimationType.IdolMenu2));
        if (context.IsWithdrawal) OnWithdrawalPopup();
        else HelpPage.OpenOnce(FlagType.TUTORIAL_IDOL_LIST);
    }

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_IDOL_LIST);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the waiting room's tab is open at first, instead of the card list's.</summary>
        public bool IsDisplayWaitCardList;

        /// <summary>Whether the pop-up for withdrawing cards opens immediately.</summary>
        public bool IsWithdrawal;

        /// <summary>Filters, order and scroll position to restore when the player returns to the list. Null shows the default list.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
