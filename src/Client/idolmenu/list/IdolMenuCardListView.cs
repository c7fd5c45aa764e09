using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>All of the player's cards: those that he can use, and those that wait.</summary>
public sealed class IdolMenuCardListView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>The move button's picture: to the waiting room, or back from there.</summary>
    private const string SendKey = "Wait", ReturnKey = "Return";

    /// <summary>Cards of all lists and their limit.</summary>
    [FromScene] private StandardText cardCountText = null!;
    [FromScene] private Animator transitionAnimator = null!;
    [FromScene] private IdolMenuCardManager idolMenuCardManagement = null!;
    [FromScene] private ImageToggle userCardListTab = null!, userCardWaitListTab = null!;

    /// <summary>In the order of the tabs.</summary>
    [FromScene] private StandardText[] cardTabText = [];
    [FromScene] private SpriteSelector moveRoomButton = null!;
    [FromScene] private StandardText moveRoomText = null!;
    [FromScene] private ScrollView scrollRect = null!;
    private readonly CardRoles roles = new();
    private bool isWaitList;
    private Context context = new();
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
        // Hundreds of cells have a frame to themselves.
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
        context.FilterSortData = null;
        ShowRoom(isWaitList);
        idolMenuCardManagement.OnReSetCardList(isWaitList, saved, SetCard);
        ShowCount(saved.OriginCardList.Count);
    }

    /// <param name="isWaitRoomCard">Of the waiting room.</param>
    /// <param name="isReLoad">Filtered and sorted as before.</param>
    private IEnumerator SetCardList(bool isWaitRoomCard, bool isReLoad)
    {
        ShowRoom(isWaitRoomCard);
        List<UserCardBaseStruct> cards = [];
        if (isWaitRoomCard) yield return APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(), list => cards = [.. list.ListData]);
        else yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = [.. list.ListData]);
        // The player may have gone to the other room meanwhile.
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

    /// <param name="room">Where the cards are to go.</param>
    /// <param name="count">How many are there.</param>
    private void MoveTo(ImageToggle room, int count)
    {
        var isSendWaitRoom = room == userCardWaitListTab;
        var free = Math.Max(0, (isSendWaitRoom ? ConstList.WAITING_CARD_LIST_MAX_QUANTITY : ConstList.CARD_LIST_MAX_QUANTITY) - count);
        if (free > 0)
            ViewService.Instance.AddView(new IdolMenuMoveCardPopupView.Context
            {
                IsSendWaitRoom = isSendWaitRoom,
                OnOverSelect = () => TellFull(isSendWaitRoom, free, null),
                MaxCount = count,
                OnDecide = Reload,
            });
        else TellFull(isSendWaitRoom, free, () => OnDisplayCardList(room));
    }

    private static void TellFull(bool isWaitRoom, int free, Action? onYes) => ViewService.Instance.AddView(new CommonConfirmView.YesContext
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

    /// <summary>The list has its length one frame after it has its cells.</summary>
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
        /// <summary>The waiting room is shown first.</summary>
        public bool IsDisplayWaitCardList;

        /// <summary>The player comes to give up cards.</summary>
        public bool IsWithdrawal;

        /// <summary>The list as he left it.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
