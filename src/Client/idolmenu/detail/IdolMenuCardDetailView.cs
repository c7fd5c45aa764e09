using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One card in full, and the way through all others of the list from which the player has come.</summary>
public sealed class IdolMenuCardDetailView : TivaneViewBase, IViewDidLoadHandler
{
    private const string lockImageKey = "Lock", unLockImageKey = "UnLock", changeAfterKey = "on", changeBeforeKey = "off";

    [FromScene] private MiniCharacter miniCharacter = null!;
    [FromScene] private CommonCharacterCard characterImage = null!;
    [FromScene] private StandardButton changeBeforeButton = null!, changeAfterButton = null!;
    [FromScene] private ImageSelector changeBeforeImage = null!, changeAfterImage = null!;
    [FromScene] private StandardText changeBeforeText = null!, changeAfterText = null!;
    [FromScene] private ImageSelector lockImage = null!;

    /// <summary>Lets the lock click.</summary>
    [FromScene] private Animator lockAnimator = null!;
    [FromScene] private SceneObject[] arrows = [];
    [FromScene] private StandardText characterName = null!, cardSkillName = null!, cardSkillDetail = null!, leaderSkillName = null!, leaderSkillDetail = null!;
    [FromScene] private StandardText totalParam = null!, rockParam = null!, popsParam = null!, balladeParam = null!, cardSkillLv = null!;

    /// <summary>Its level, and how far it can grow.</summary>
    [FromScene] private StandardText phaseReleaseCount = null!;
    [FromScene] private StandardText secretScenarioCount = null!;
    [FromScene] private StandardButton secretScenarioButton = null!;
    [FromScene] private SceneObject tivaneStageButton = null!;

    /// <summary>Leads back to what was drawn.</summary>
    [FromScene] private SceneObject prevGachaResutObject = null!;

    /// <summary>What is not there for a card that is only looked at.</summary>
    [FromScene] private SceneObject[] hideObjects = [];
    [FromScene] private IdolMenuCardScale idolMenuCardZoom = null!;
    private Context context = new();
    private UserCardBaseStruct? nowDetailCard;
    private bool isEnhance;
    private Step? figure;

    /// <summary>Those that he has looked at here for the first time.</summary>
    private readonly HashSet<string> seenCards = [];

    /// <summary>Where the player has come from.</summary>
    public enum ChangeType
    {
        Default = 0,
        CardList = 1,
        DeckEdit = 2,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        nowDetailCard = context.DetailCard;
        foreach (var hidden in hideObjects) hidden.Active = !context.IsShowOnly;
        foreach (var arrow in arrows) arrow.Active = context.ShowArrow;
        tivaneStageButton.Active = context is { IsWaitCard: false, IsShowOnly: false };
        prevGachaResutObject.Active = context.IsShowOnly;
        if (!context.IsShowOnly)
        {
            GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
            GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        }
        idolMenuCardZoom.SetCard(context.IsShowOnly, OnLoadCard);
        // Whoever opens the screen by its name alone sees the first card.
        if (nowDetailCard is null) yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => nowDetailCard = list.ListData[0]);
        yield return OnUpdataCard();
    }

    /// <summary>The server hears of it, and the books, which mark the same cards.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (seenCards.Count > 0) APIService.Instance.Tell("book/updatecard", new BookCardDisplayUpdateStruct([.. seenCards]));
        return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    private static bool IsEnhanced(UserCardBaseStruct card) => card.EnhanceCardIds.Contains(card.CardId);

    /// <summary>
    /// Takes the card as the server knows it now. One that has gone stays as it was; one of several equal ones that were drawn is that which was tapped.
    /// </summary>
    private IEnumerator OnUpdataCard()
    {
        UserCardBaseStruct? found = null;
        var id = nowDetailCard!.UserCardId;
        if (context.IsShowOnly) found = nowDetailCard;
        else if (context.IsWaitCard)
            yield return APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(),
                list => found = list.ListData.Find(card => card.UserCardId == id));
        else yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => found = list.ListData.Find(card => card.UserCardId == id));
        found ??= nowDetailCard;
        if (context.Cards is { } cards && cards.IndexOf(nowDetailCard) is >= 0 and var place) cards[place] = found;
        Show(found);
    }

    private void Show(UserCardBaseStruct card)
    {
        nowDetailCard = card;
        if (card.IsNew) seenCards.Add(card.BaseCardId);
        card.IsNew = false;
        figure?.Stop();
        figure = StartStep(OnSetLoadCharacter(card.DressId));
        OnLoadCard(CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame, false);
        ShowLock();
        characterName.SetTextId(card.CardName);
        totalParam.SetTextParams(CardHelper.TotalOf(card));
        rockParam.SetTextParams(card.Rock);
        popsParam.SetTextParams(card.Pops);
        balladeParam.SetTextParams(card.Ballade);
        cardSkillName.SetTextId(card.CardSkillName);
        cardSkillLv.SetTextParams(card.SkillLevel);
        cardSkillDetail.SetTextId(card.CardSkillDescription);
        leaderSkillName.SetTextId(card.LeaderSkillName);
        leaderSkillDetail.SetTextId(card.LeaderSkillDescription);
        phaseReleaseCount.SetTextParams(card.Level, card.MaxLevel);
        // One that has just been drawn has no path to tell of.
        phaseReleaseCount.Object.Active = card.MaxLevel > 0;
        ShowStories(card);
        ShowForm(card);
    }

    private void ShowStories(UserCardBaseStruct card)
    {
        var count =
            context.IsShowOnly ? null : UserService.Instance.StructCache.Get<SecretScenarioCountList>()?.ListData.Find(count => count.Key == card.BaseCardId);
        secretScenarioButton.Object.Active = count is { TotalCount: > 0 };
        if (count is null) return;
        secretScenarioCount.SetTextParams(count.UnlockedCount, count.TotalCount);
        secretScenarioButton.Interactable = count.UnlockedCount > 0;
    }

    private void ShowForm(UserCardBaseStruct card)
    {
        changeAfterButton.Interactable = card.EnhanceCardIds.Contains(card.StageCardId);
        isEnhance = IsEnhanced(card);
        changeAfterImage.SelectedKey = isEnhance ? changeAfterKey : changeBeforeKey;
        changeBeforeImage.SelectedKey = isEnhance ? changeBeforeKey : changeAfterKey;
        changeAfterText.ShowChosen(isEnhance);
        changeBeforeText.ShowChosen(!isEnhance);
        changeAfterButton.IsPlaySe = !isEnhance;
        changeBeforeButton.IsPlaySe = isEnhance;
    }

    private void ShowLock() => lockImage.SelectedKey = nowDetailCard!.IsLocked ? lockImageKey : unLockImageKey;

    private IEnumerator OnSetLoadCharacter(string dressId)
    {
        yield return miniCharacter.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.HomeMotion, miniCharacter.SetLoadedCharacterController);
    }

    private void OnLoadCard(CommonCharacterCard.CardType cardType, CommonCharacterCard.CardDecorationType decorationType, bool isSetNative) =>
        StartStep(characterImage.LoadCard(nowDetailCard!.CardId, cardType, decorationType, isSetNative));

    private void OnNext() => Turn(1);

    private void OnPrev() => Turn(-1);

    /// <summary>Behind the last card comes the first.</summary>
    private void Turn(int pages)
    {
        if (context.Cards is not { Count: > 0 } cards) return;
        var place = cards.IndexOf(nowDetailCard!);
        Show(place < 0 ? cards[pages > 0 ? 0 : ^1] : cards[(place + pages + cards.Count) % cards.Count]);
    }

    private void OnLockSwitch() => StartStep(SwitchLock());

    private IEnumerator SwitchLock()
    {
        var card = nowDetailCard!;
        yield return APIHelper.SendAgreedAsync("card/togglelock", new CardLockToggleStruct(card.UserCardId, !card.IsLocked));
        yield return OnUpdataLock();
        lockAnimator.Play(nowDetailCard!.IsLocked ? "Shut" : "Open", 0, 0);
    }

    /// <summary>Only the lock has changed: picture and figure stay.</summary>
    private IEnumerator OnUpdataLock()
    {
        var card = nowDetailCard!;
        if (context.IsWaitCard)
            yield return APIHelper.SendOrFindCacheAsync("card/collectWaiting", new WaitingCardList(),
                list => Take(list.ListData.Find(found => found.UserCardId == card.UserCardId)));
        else yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(),
            list => Take(list.ListData.Find(found => found.UserCardId == card.UserCardId)));

        void Take(UserCardBaseStruct? found)
        {
            if (found is not null) card.IsLocked = found.IsLocked;
            ShowLock();
        }
    }

    private void OnChangeCard(bool isEnhance)
    {
        if (isEnhance != this.isEnhance) StartStep(ChangeCard());
    }

    private IEnumerator ChangeCard()
    {
        yield return APIHelper.SendAgreedAsync("card/changecardimage", new CardImageChangeStruct(nowDetailCard!.UserCardId));
        yield return OnUpdataCard();
    }

    private void OnChangeTrainingBoard()
    {
        var state = context is { ChangeViewType: ChangeType.CardList, FilterSortData: { } saved }
            ? new IdolMenuCardManager.FilterSortData(saved) { FilterSortCardList = context.Cards ?? [] } : null;
        ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context
        {
            TrainingCharacter = nowDetailCard,
            FilterSortData = state,
            ChangeViewType = IdolMenuTrainingBoardView.ChangeType.CardDetail,
        });
    }

    private void OnChangeSecretScenario() => ViewService.Instance.ChangeView(new SecretScenarioSelectView.Context());

    private void OnBack()
    {
        // A card that is looked at closely is put back first.
        if (idolMenuCardZoom.Display != IdolMenuCardScale.DisplayType.None) idolMenuCardZoom.PutBack();
        else if (context.ChangeViewType == ChangeType.DeckEdit)
            ViewService.Instance.ChangeView(new IdolMenuDeckEditView.Context { SelectDeckIndex = context.SelectDeckIndex });
        else if (context.ChangeViewType == ChangeType.CardList || !context.IsShowOnly)
            ViewService.Instance.ChangeView(new IdolMenuCardListView.Context
            {
                IsDisplayWaitCardList = context.IsWaitCard,
                FilterSortData = context.FilterSortData is { } state ? new(state) : null,
            });
        else OnClose();
    }

    private void OnClose()
    {
        context.OnBeforeClose?.Invoke();
        ViewService.Instance.RemoveView(this);
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Those through which the player can page, in their order.</summary>
        public List<UserCardBaseStruct>? Cards;

        /// <summary>The one that he sees first.</summary>
        public UserCardBaseStruct? DetailCard;
        public bool ShowArrow = true;
        public Action? OnBeforeClose;

        /// <summary>Only to look at, such as one that has just been drawn.</summary>
        public bool IsShowOnly;

        /// <summary>The cards are those of the waiting room.</summary>
        public bool IsWaitCard;
        public ChangeType ChangeViewType;
        public int SelectDeckIndex = 1;

        /// <summary>What the list was like from which the player has come.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
