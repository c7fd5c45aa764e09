using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Cell that shows a card in a list or in a deck's slot: its picture, its marks, and the value by which the list is sorted.</summary>
public sealed class IdolMenuCardData : Component
{
    /// <summary>How far a selected card is raised, in units, and how long that takes, in seconds.</summary>
    private const float Lift = 8, LiftSeconds = 0.16f;

    [FromScene] private SceneObject? eventBonusImage;
    [FromScene] private StandardText? eventBonusText;
    [FromScene] private SceneObject? changeableImage;
    [FromScene] private SceneObject lockImage = null!, favoriteImage = null!;

    /// <summary>
    /// Ribbon on the card. Its keys: Leader and Edit for the leader and the other members of a deck, Wait for a card in the waiting room, None.
    /// </summary>
    [FromScene] private ImageSelector bandImage = null!;
    [FromScene] private SceneObject[] selectImage = [];
    [FromScene] private SceneObject valueTextArea = null!;
    [FromScene] private StandardText valueText = null!;
    [FromScene] private CommonCharacterCard characterCard = null!;

    /// <summary>Text in a cell without a card: in an empty deck slot, and in the cell of a card list with which the player empties a slot.</summary>
    [FromScene] private SceneObject? detachText;

    /// <summary>Dims the card. Shown if the card can't be selected, such as the present favourite when the player chooses a new one.</summary>
    [FromScene] private SceneObject? selectedMaskObject;

    /// <summary>Material that lets the cell's own image shine behind cards of the highest rarity.</summary>
    [FromScene] private Material? enhanceMaterial;

    /// <summary>The parts of the cell that are raised while the card is selected.</summary>
    [FromScene] private Transform? liftedArea;

    private Action? onClick, onLongClick;
    private Step? picture;

    /// <summary>Whether the card's picture still has to be loaded.</summary>
    private bool isPictureDue;

    /// <summary>The card that this cell shows. Null in an empty cell.</summary>
    public UserCardBaseStruct? CardData { get; private set; }

    public bool IsLeader { get; private set; }

    public bool IsSelect { get; private set; }

    /// <summary>Fills a cell in a deck slot, or wherever cards are only displayed: without value and marks, except for the leader's.</summary>
    public void SetCardData(UserCardBaseStruct? card, bool isLeader, Action? onClick, Action? onLongClick, bool isChangeable)
    {
        (CardData, IsLeader, this.onClick, this.onLongClick) = (card, isLeader, onClick, onLongClick);
        bandImage.SelectedKey = isLeader ? "Leader" : "None";
        lockImage.Active = favoriteImage.Active = valueTextArea.Active = false;
        ShowChangeable(isChangeable);
        ShowPicture();
    }

    /// <summary>Fills a cell in a card list, with all marks. The callback for a long press stays as it was.</summary>
    public void SetCardData(UserCardBaseStruct? userCard, Action? onClick, bool isfavoriteCard, bool isLeader, bool isDeckMember, bool isWaitingCard,
        bool isDisplayEventBonus)
    {
        (CardData, IsLeader, this.onClick) = (userCard, isLeader, onClick);
        ShowPicture();
        if (userCard is null || !APIHelper.IsSettingId(userCard.UserCardId)) return;
        if (isDisplayEventBonus && userCard.EventBonusList is { ListData: { Count: > 0 } bonuses } && eventBonusImage is not null)
        {
            eventBonusImage.Active = true;
            // The server sends the bonus in hundredths of a percent.
            eventBonusText?.SetTextParams(bonuses.Sum(static bonus => bonus.Magnification) / 100);
        }
        favoriteImage.Active = isfavoriteCard;
        lockImage.Active = !isfavoriteCard && userCard.IsLocked;
        if (isfavoriteCard) ShowFavoriteCardImageParts();
        if (isWaitingCard || isLeader || isDeckMember) bandImage.SelectedKey = isWaitingCard ? "Wait" : isLeader ? "Leader" : "Edit";
        if (CardHelper.RarityOf(userCard) == RarityType.URP && Get<Image>() is { } own) own.Material = enhanceMaterial;
        valueTextArea.Active = false;
    }

    /// <summary>Shows or hides the mark for a card that can be enhanced.</summary>
    public void ShowChangeable(bool isChangeable)
    {
        if (changeableImage is not null) changeableImage.Active = isChangeable;
    }

    /// <summary>Whether the cells show a value while the list is sorted by this criterion.</summary>
    public static bool HasValue(IdolMenuSortView.SortType sortType) => sortType is IdolMenuSortView.SortType.Level or IdolMenuSortView.SortType.SkillLevel
        or IdolMenuSortView.SortType.Total or IdolMenuSortView.SortType.Rock or IdolMenuSortView.SortType.Pops or IdolMenuSortView.SortType.Ballade;

    public void SetCardValue(IdolMenuSortView.SortType idolMenuSort)
    {
        var value = CardData is { } card ? ValueOf(card, idolMenuSort) : "";
        valueTextArea.Active = value.Length > 0;
        valueText.Text = value;
    }

    public void SetSelectImage(bool display)
    {
        foreach (var image in selectImage) image.Active = display;
        if (IsSelect == display) return;
        IsSelect = display;
        if (liftedArea is not null) Game.Tweens.Create().MoveLocal(liftedArea, new(0, display ? Lift : 0, 0), LiftSeconds).SetEase(EaseType.easeOutBack);
    }

    /// <summary>Dims a card that the player can't pick, for example because it is in a deck or locked.</summary>
    public void ShowAsUnavailable()
    {
        if (selectedMaskObject is not null) selectedMaskObject.Active = true;
    }

    public IEnumerator LoadCharacterCard(string? cardId)
    {
        if (detachText is not null) detachText.Active = false;
        if (APIHelper.IsSettingId(cardId))
        {
            yield return characterCard.LoadCard(cardId, CommonCharacterCard.CardType.Middle, CommonCharacterCard.CardDecorationType.Frame, isSetNative: true);
            yield break;
        }
        yield return characterCard.LoadDetachCard();
        if (detachText is not null) detachText.Active = true;
    }

    /// <summary>Dims the favourite card on the screen where the player chooses a new favourite.</summary>
    public void ShowFavoriteCardImageParts()
    {
        if (selectedMaskObject is not null && ViewService.Instance.GetView<IdolMenuFavoriteView>() is not null) selectedMaskObject.Active = true;
    }

    /// <summary>Loads the picture if the cell got its card while it was inactive, or was deactivated before the picture had loaded.</summary>
    protected override void OnEnable()
    {
        if (isPictureDue) ShowPicture();
    }

    private void OnClickCard() => onClick?.Invoke();

    private void OnLongClick()
    {
        if (APIHelper.IsSettingId(CardData?.UserCardId)) onLongClick?.Invoke();
    }

    private static string ValueOf(UserCardBaseStruct card, IdolMenuSortView.SortType sortType) => sortType switch
    {
        IdolMenuSortView.SortType.Level => LanguageService.Instance.Text("IdolMenuCardList026", card.Level, card.MaxLevel),
        IdolMenuSortView.SortType.SkillLevel => LanguageService.Instance.Text("IdolMenuCardList026", card.SkillLevel, CardHelper.MaxSkillLevelOf(card)),
        IdolMenuSortView.SortType.Total => CardHelper.ToText(CardHelper.TotalOf(card)),
        IdolMenuSortView.SortType.Rock => CardHelper.ToText(card.Rock),
        IdolMenuSortView.SortType.Pops => CardHelper.ToText(card.Pops),
        IdolMenuSortView.SortType.Ballade => CardHelper.ToText(card.Ballade),
        _ => "",
    };

    /// <summary>
    /// Starts loading the current card's picture. Stops the load for the cell's previous card, so that its picture can't appear later.
    /// </summary>
    private void ShowPicture()
    {
        isPictureDue = true;
        picture?.Stop();
        if (Object.IsActive) picture = StartStep(LoadPicture());
    }

    private IEnumerator LoadPicture()
    {
        yield return LoadCharacterCard(CardData?.CardId);
        isPictureDue = false;
    }
}
