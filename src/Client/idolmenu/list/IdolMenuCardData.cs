using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A card in a list or in a deck's slot, with all that is to be said of it: its marks, and the value by which the list is sorted.</summary>
public sealed class IdolMenuCardData : Component
{
    /// <summary>How far a picked card rises, in units and seconds.</summary>
    private const float Lift = 8, LiftSeconds = 0.16f;

    [FromScene] private SceneObject? eventBonusImage;
    [FromScene] private StandardText? eventBonusText;
    [FromScene] private SceneObject? changeableImage;
    [FromScene] private SceneObject lockImage = null!, favoriteImage = null!, newImage = null!;

    /// <summary>Who she is in a deck, or that she waits: None, Leader, Edit or Wait.</summary>
    [FromScene] private ImageSelector bandImage = null!;
    [FromScene] private SceneObject[] selectImage = [];
    [FromScene] private SceneObject valueTextArea = null!;
    [FromScene] private StandardText valueText = null!;
    [FromScene] private CommonCharacterCard characterCard = null!;

    /// <summary>Says that the cell stands for no card.</summary>
    [FromScene] private SceneObject? detachText;

    /// <summary>Lies over the favourite where another one is chosen.</summary>
    [FromScene] private SceneObject? selectedMaskObject;

    /// <summary>What the cell's own picture shines with behind the rarest cards.</summary>
    [FromScene] private Material? enhanceMaterial;

    /// <summary>All that rises when the card is picked.</summary>
    [FromScene] private Transform? liftedArea;

    private Action? onClick, onLongClick;
    private Step? picture;
    private bool isPictureDue;

    /// <summary>None in an empty cell.</summary>
    public UserCardBaseStruct? CardData { get; private set; }

    public bool IsLeader { get; private set; }

    public bool IsSelect { get; private set; }

    /// <summary>In a deck's slot, and wherever cards are only looked at.</summary>
    public void SetCardData(UserCardBaseStruct? card, bool isLeader, Action? onClick, Action? onLongClick, bool isChangeable)
    {
        (CardData, IsLeader, this.onClick, this.onLongClick) = (card, isLeader, onClick, onLongClick);
        bandImage.SelectedKey = isLeader ? "Leader" : "None";
        lockImage.Active = favoriteImage.Active = newImage.Active = valueTextArea.Active = false;
        ShowChangeable(isChangeable);
        ShowPicture();
    }

    /// <summary>In a list. What it does when it is held stays as it was.</summary>
    public void SetCardData(UserCardBaseStruct? userCard, Action? onClick, bool isfavoriteCard, bool isLeader, bool isDeckMember, bool isWaitingCard,
        bool isDisplayEventBonus)
    {
        (CardData, IsLeader, this.onClick) = (userCard, isLeader, onClick);
        ShowPicture();
        if (userCard is null || !APIHelper.IsSettingId(userCard.UserCardId)) return;
        if (isDisplayEventBonus && userCard.EventBonusList is { ListData: { Count: > 0 } bonuses } && eventBonusImage is not null)
        {
            eventBonusImage.Active = true;
            eventBonusText?.SetTextParams(bonuses.Sum(static bonus => bonus.Magnification) / 100);
        }
        favoriteImage.Active = isfavoriteCard;
        newImage.Active = userCard.IsNew;
        lockImage.Active = !isfavoriteCard && userCard.IsLocked;
        if (isfavoriteCard) ShowFavoriteCardImageParts();
        if (isWaitingCard || isLeader || isDeckMember) bandImage.SelectedKey = isWaitingCard ? "Wait" : isLeader ? "Leader" : "Edit";
        if (CardHelper.RarityOf(userCard) == RarityType.URP && Get<Image>() is { } own) own.Material = enhanceMaterial;
        valueTextArea.Active = false;
    }

    /// <summary>Says that something can be done with the card: in a slot, that another one can take its place.</summary>
    public void ShowChangeable(bool isChangeable)
    {
        if (changeableImage is not null) changeableImage.Active = isChangeable;
    }

    /// <summary>Whether cards that are sorted so show by what.</summary>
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

    /// <summary>She is needed elsewhere, and can't be picked.</summary>
    public void ShowAsTaken()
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

    public void ShowFavoriteCardImageParts()
    {
        if (selectedMaskObject is not null && ViewService.Instance.GetView<IdolMenuFavoriteView>() is not null) selectedMaskObject.Active = true;
    }

    /// <summary>A cell may be filled, or hidden, before its picture is there.</summary>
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

    /// <summary>The newest card counts, also for the words of an empty cell.</summary>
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
