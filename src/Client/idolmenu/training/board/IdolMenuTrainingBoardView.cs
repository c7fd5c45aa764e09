using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Screen with a card's training board. Shows the card's values, what the selected squares would add to them, and what they cost.</summary>
public sealed partial class IdolMenuTrainingBoardView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>Music for the training boards of enhanced cards, and for the other screens of the idol menu.</summary>
    private readonly string enhanceBgm = "651000015", idolBgm = "651000014";

    [FromScene] private CommonCharacterCard characterIcon = null!;

    /// <summary>
    /// Pictures of the card before and after its enhancement. Shown instead of <see cref="characterIcon"/> if an enhancement is selected.
    /// </summary>
    [FromScene] private SceneObject enhanceCharacterIcon = null!;
    [FromScene] private CommonCharacterCard enhanceCharacterIconLeft = null!, enhanceCharacterIconRight = null!;
    [FromScene] private StandardText characterName = null!, characterTotalParam = null!, characterRockParam = null!, characterPopsParam = null!,
        characterBalladeParam = null!;
    [FromScene] private StandardText characterSkillLvParam = null!, characterSkillDetailParam = null!;

    /// <summary>What the selected training squares would add to the total, Rock, Pops, Ballade and the skill level, in this order.</summary>
    [FromScene] private ParameterPair[] characterPlusParams = [];
    [FromScene] private Animator transitionAnimator = null!;
    [FromScene] private IdolMenuTrainingBoardManager idolMenuTrainingBoardManager = null!;

    /// <summary>
    /// Buttons that open the selected training squares: the first pays with items, the second with stars, or starts an enhancement.
    /// </summary>
    [FromScene] private StandardButton releseButton = null!, starReleseButton = null!;
    [FromScene] private StandardText starReleseText = null!;
    [FromScene] private SceneObject starBalloon = null!;
    [FromScene] private IdolMenuTrainingBoardEnhanceManager enhanceManager = null!;
    private Context context = new();

    /// <summary>The square that the player has tapped. <see cref="openSquares"/> contains all squares that would open together with it.</summary>
    private TrainingBoardNodeStruct? targetNode;
    private List<IdolMenuTrainingBoardSquare> openSquares = [];
    private TrainingBoardStruct trainingBoardStruct = new();

    /// <summary>Whether no enhancement is selected.</summary>
    private bool isNormalSquare;

    /// <summary>The screen from which the player came: the list of cards to train, or a card's details.</summary>
    public enum ChangeType
    {
        Default = 0,
        CardDetail = 1,
    }

    private UserCardBaseStruct Card => context.TrainingCharacter!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        if (context.TrainingCharacter is null) yield return context.FillSample();
        HidePlusParams();
        var items = StartStep(APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList()));
        yield return idolMenuTrainingBoardManager.SetBoard(Card, OnClickSquare, board => trainingBoardStruct = board);
        yield return SetCharacterParam();
        yield return items;
        yield return ShowHoldItem();
        if (trainingBoardStruct.Nodes.Exists(static node => node is { NodeType: TrainingBoardNodeType.Enhance, Opened: true })) Play(enhanceBgm);
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        StartStep(PlayTransitionMotion());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // The training screen lets the board's music continue, but the card's details have the usual music.
        if (context.ChangeViewType == ChangeType.CardDetail) Play(idolBgm);
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetBackOutAnimation(IdolMenuHelper.AnimationType.IdolMenu1));
    }

    private static void Play(string music)
    {
        if (!BgmService.Instance.Keep("Bgm/" + music)) BgmService.Instance.Play("Bgm/" + music, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }

    private IEnumerator PlayTransitionMotion()
    {
        using var input = InputService.Instance.ScopeLock();
        const IdolMenuHelper.AnimationType screen = IdolMenuHelper.AnimationType.IdolMenu1;
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetNextInAnimation(screen));
        transitionAnimator.Play(IdolMenuHelper.GetRepeatAnimation(screen));
        HelpPage.OpenOnce(FlagType.TUTORIAL_TRAINING);
    }

    /// <summary>Shows the card with its newest data, and stores the new record in the context, from which <see cref="Card"/> returns it.</summary>
    private IEnumerator SetCharacterParam()
    {
        List<UserCardStruct> cards = [];
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = list.ListData);
        context.TrainingCharacter = cards.Find(card => card.UserCardId == Card.UserCardId) ?? Card;
        characterIcon.Object.Active = true;
        enhanceCharacterIcon.Active = false;
        StartStep(characterIcon.LoadCard(Card.CardId, CommonCharacterCard.CardType.Small, CommonCharacterCard.CardDecorationType.Frame, isSetNative: false));
        characterName.SetTextId(Card.CardName);
        characterTotalParam.SetTextParams(CardHelper.TotalOf(Card));
        characterRockParam.SetTextParams(Card.Rock);
        characterPopsParam.SetTextParams(Card.Pops);
        characterBalladeParam.SetTextParams(Card.Ballade);
        characterSkillLvParam.SetTextParams(Card.SkillLevel);
        characterSkillDetailParam.SetTextId(Card.CardSkillDescription);
    }

    private void OnClickSquare(TrainingBoardNodeStruct node, List<IdolMenuTrainingBoardSquare> openList)
    {
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeCheck);
        StartStep(ShowNeedItem(node, openList));
    }

    private void SetPlusTextParam(List<IdolMenuTrainingBoardSquare> openList)
    {
        openSquares = openList;
        SetChangeSquareParam(openList);
        HidePlusParams();
        SetPlusValue(openList.ConvertAll(static square => square.BoardNode));
        foreach (var plus in characterPlusParams)
        {
            plus.Key!.SetTextParams(plus.Value);
            plus.Key.Object.Active = plus.Value > 0;
        }
    }

    private void SetPlusValue(List<TrainingBoardNodeStruct> nodes)
    {
        var (rock, pops, ballade) = (nodes.Sum(static node => node.Rock), nodes.Sum(static node => node.Pops), nodes.Sum(static node => node.Ballade));
        foreach (var (plus, value) in characterPlusParams.Zip([rock + pops + ballade, rock, pops, ballade, nodes.Sum(static node => node.SkillLevel)]))
            plus.Value = value;
    }

    private void HidePlusParams()
    {
        foreach (var plus in characterPlusParams) plus.Key!.Object.Active = false;
    }

    /// <summary>Updates icons and buttons for the selected squares. An enhancement can be opened only if all squares before it are open.</summary>
    private void SetChangeSquareParam(List<IdolMenuTrainingBoardSquare> openList)
    {
        var enhancement = openList.Find(static square => square.BoardNode is { NodeType: TrainingBoardNodeType.Enhance, Opened: false })?.BoardNode;
        enhanceCharacterIcon.Active = enhancement is not null;
        characterIcon.Object.Active = enhancement is null;
        SetReleseButtons(enhancement is null, enhancement is not null && openList.Count > 1);
        if (enhancement is null) return;
        StartStep(enhanceCharacterIconLeft.LoadCard(Card.CardId, CommonCharacterCard.CardType.Small, CommonCharacterCard.CardDecorationType.Frame,
            isSetNative: false));
        StartStep(enhanceCharacterIconRight.LoadCard($"{enhancement.EnhanceCardId}", CommonCharacterCard.CardType.Small,
            CommonCharacterCard.CardDecorationType.Frame, isSetNative: false));
    }

    /// <param name="noAdjacent">Whether an enhancement is selected although squares before it are closed.</param>
    private void SetReleseButtons(bool isNormalSquare, bool noAdjacent)
    {
        this.isNormalSquare = isNormalSquare;
        releseButton.Object.Active = isNormalSquare;
        cautionText.Active = noAdjacent && !isNormalSquare;
        canUseStars = !noAdjacent;
        starBalloon.Active = isNormalSquare && !noAdjacent;
        starReleseText.SetTextId(isNormalSquare ? "IdolMenuTrainingBoard020" : "IdolMenuTrainingBoard029");
    }

    private void OnOpenNormalSquarePopup() => ViewService.Instance.AddView(new IdolMenuTrainingPopupView.UseMaterialContext
    {
        UseMaterial = useItems,
        OnYes = () => UpdateSquareDisplay(TrainingBoardMaterialType.Item),
        OnNo = () => StartStep(ShowHoldItem()),
    });

    private void OnOpenUseStarPopup()
    {
        if (isNormalSquare)
            ViewService.Instance.AddView(new IdolMenuTrainingPopupView.UseStarContext
            {
                UseStar = sumStar,
                OpenSquare = openSquares.Count,
                OnYes = () => UpdateSquareDisplay(TrainingBoardMaterialType.Stone),
                OnNo = () => StartStep(ShowHoldItem()),
            });
        else OpenEnhanceSquare();
    }

    private void OpenEnhanceSquare()
    {
        var target = targetNode!;
        ViewService.Instance.AddView(new IdolMenuTrainingEnhanceCardPopupView.Context
        {
            NeedCardCount = target.MaterialGroups.Find(static group => group.MaterialGroup == TrainingBoardMaterialType.Card)?.Materials.Find(
                static material => material.MaterialType == TrainingBoardMaterialType.Card)?.NeedQuantity ?? 0,
            SelectCard = Card,
            StartEnhance = cards => enhanceManager.OnStartEnhance(Card, target, () => UpdateSquareDisplay(TrainingBoardMaterialType.Card, cards)),
        });
    }

    private void UpdateSquareDisplay(TrainingBoardMaterialType useType, List<UserCardBaseStruct>? selectList = null) =>
        StartStep(idolMenuTrainingBoardManager.UpdateSquares(targetNode!, useType, () =>
        {
            StartStep(SetCharacterParam());
            StartStep(ShowHoldItem());
        }, selectList));

    /// <summary>
    /// Returns to the previous screen. Its card list is restored, without the cards that an enhancement has used up. From the details of a card in a
    /// deck, which have no card list, the player gets to the list of cards to train instead.
    /// </summary>
    private IEnumerator ChangeTraining()
    {
        using var input = InputService.Instance.ScopeLock();
        List<UserCardStruct> owned = [];
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => owned = list.ListData);
        if (context is { ChangeViewType: ChangeType.CardDetail, FilterSortData: { } state })
            ViewService.Instance.ChangeView(new IdolMenuCardDetailView.Context
            {
                Cards =
                [
                    .. state.FilterSortCardList.Select(card => owned.Find(now => now.UserCardId == card.UserCardId)).OfType<UserCardBaseStruct>(),
                ],
                DetailCard = owned.Find(now => now.UserCardId == Card.UserCardId),
                ChangeViewType = IdolMenuCardDetailView.ChangeType.CardList,
                FilterSortData = state,
                ShowArrow = true,
            });
        else ViewService.Instance.ChangeView(new IdolMenuTrainingView.Context { FilterSortData = context.FilterSortData });
    }

    private void OnBack() => StartStep(ChangeTraining());

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_TRAINING);

    /// <summary>How much a value would increase, and the text that shows it.</summary>
    public sealed class ParameterPair
    {
        [FromScene] public StandardText? Key;
        public int Value;
    }

    public sealed class Context : TivaneViewContext
    {
        public UserCardBaseStruct? TrainingCharacter;

        /// <summary>Filters, order and scroll position of the previous screen's card list, to restore it when the player returns.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
        public ChangeType ChangeViewType;

        public override IEnumerator FillSample() =>
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => TrainingCharacter ??= cards.ListData[0]);
    }
}
