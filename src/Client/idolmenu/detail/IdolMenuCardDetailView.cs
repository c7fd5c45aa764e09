using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows all details of one card. With two arrows the player can page through the other cards of the list from which this screen was opened.
/// </summary>
public sealed class IdolMenuCardDetailView : TivaneViewBase, IViewDidLoadHandler
{
    private const string lockImageKey = "Lock", unLockImageKey = "UnLock", changeAfterKey = "on", changeBeforeKey = "off";

    [FromScene] private MiniCharacter miniCharacter = null!;
    [FromScene] private CommonCharacterCard characterImage = null!;

    /// <summary>
    /// Buttons that show the card in its form before and after its enhancement. The second one is disabled until the card is enhanced.
    /// </summary>
    [FromScene] private StandardButton changeBeforeButton = null!, changeAfterButton = null!;
    [FromScene] private ImageSelector changeBeforeImage = null!, changeAfterImage = null!;
    [FromScene] private StandardText changeBeforeText = null!, changeAfterText = null!;
    [FromScene] private ImageSelector lockImage = null!;

    /// <summary>Animates the lock icon when the player locks or unlocks the card.</summary>
    [FromScene] private Animator lockAnimator = null!;
    [FromScene] private SceneObject[] arrows = [];
    [FromScene] private StandardText characterName = null!, cardSkillName = null!, cardSkillDetail = null!, leaderSkillName = null!, leaderSkillDetail = null!;
    [FromScene] private StandardText totalParam = null!, rockParam = null!, popsParam = null!, balladeParam = null!, cardSkillLv = null!;

    /// <summary>The card's level and its maximum level.</summary>
    [FromScene] private StandardText phaseReleaseCount = null!;
    [FromScene] private StandardText secretScenarioCount = null!;
    [FromScene] private StandardButton secretScenarioButton = null!;

    /// <summary>Opens the card's training board. Hidden for cards in the waiting room, and for cards that are only displayed.</summary>
    [FromScene] private SceneObject tivaneStageButton = null!;

    /// <summary>Button back to the result of the draw. Shown only for a card that has just been drawn.</summary>
    [FromScene] private SceneObject prevGachaResutObject = null!;

    /// <summary>Controls that only an owned card has, such as the lock. Hidden if <see cref="Context.IsShowOnly"/> is set.</summary>
    [FromScene] private SceneObject[] hideObjects = [];
    [FromScene] private IdolMenuCardScale idolMenuCardZoom = null!;
    private Context context = new();
    private UserCardBaseStruct? nowDetailCard;
    private bool isEnhance;
    private Step? figure;

    /// <summary>The screen from which the player came, to which the back button returns.</summary>
    public enum ChangeType
    {
        Default = 0,
        CardList = 1,
        DeckEdit = 2,
    }

    public override bool FillsScreen => true;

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
        // Without a context, as when a developer opens the screen by its name, the player's first card is shown.
        if (nowDetailCard is null) yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => nowDetailCard = list.ListData[0]);
        yield return OnUpdataCard();
    }

    /// <summary>Whether the card is shown in its enhanced form.</summary>
    private static bool IsEnhanced(UserCardBaseStruct card) => card.EnhanceCardIds.Contains(card.CardId);

    /// <summary>
    /// Shows the card with the newest data from the server. A card that no longer exists there keeps its old data. So does a card that has just been
    /// drawn, because it has no id by which it could be found.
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
        // A card that has just been drawn comes without levels.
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
        // StageCardId is the form that the card has reached by training, even if it is shown in another one.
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

    /// <summary>Shows the card that is the given number of places further in the list. The last card is followed by the first.</summary>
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
        yield return APIHelper.SendOrShowRefusalAsync("card/togglelock", new CardLockToggleStruct(card.UserCardId, !card.IsLocked));
        yield return OnUpdateLock();
        lockAnimator.Play(nowDetailCard!.IsLocked ? "Shut" : "Open", 0, 0);
    }

    /// <summary>Updates only the lock icon, without loading the card's picture and the idol's figure again.</summary>
    private IEnumerator OnUpdateLock()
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
        yield return APIHelper.SendOrShowRefusalAsync("card/changecardimage", new CardImageChangeStruct(nowDetailCard!.UserCardId));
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
        if (context.ChangeViewType == ChangeType.DeckEdit)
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
        /// <summary>Cards through which the player can page with the arrows, in this order. Null without paging.</summary>
        public List<UserCardBaseStruct>? Cards;

        /// <summary>The card that is shown first. Null shows the player's first card.</summary>
        public UserCardBaseStruct? DetailCard;
        public bool ShowArrow = true;
        public Action? OnBeforeClose;

        /// <summary>
        /// Whether the card is only displayed, without the controls that an owned card has. Set for a card that has just been drawn.
        /// </summary>
        public bool IsShowOnly;

        /// <summary>Whether the cards are in the waiting room instead of the player's card list.</summary>
        public bool IsWaitCard;
        public ChangeType ChangeViewType;
        public int SelectDeckIndex = 1;

        /// <summary>
        /// Filters, order and scroll position of the card list from which the player came. The list is restored from them when the player returns.
        /// </summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
