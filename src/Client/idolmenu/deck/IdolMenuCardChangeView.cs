using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Replaces the card in a slot of a deck. Shows beforehand how the new card's values differ from the old one's.</summary>
public sealed class IdolMenuCardChangeView : TivaneViewBase, IViewDidLoadHandler
{
    /// <summary>
    /// Line of the idol who is put into the deck. <see cref="CharacterVoiceService.PlayForCharacterId"/> inserts her number into this cue name.
    /// </summary>
    private readonly string editDecideVoiceCueBase = "720010018";
    private readonly CardRoles roles = new();

    /// <summary>Number of the player's cards, and the maximum.</summary>
    [FromScene] private StandardText cardCount = null!;
    [FromScene] private IdolMenuCardManager idolMenuCardManager = null!;

    /// <summary>The card that is in the deck slot now (left) and the selected new one (right).</summary>
    [FromScene] private IdolMenuCardData leftCharacterCard = null!, rightCharacterCard = null!;
    [FromScene] private SceneObject arrowImage = null!;

    /// <summary>
    /// Total, Rock, Pops and Ballade, in this order: <c>paramTexts</c> show the selected card's values, <c>paramPair</c> their difference from the
    /// old card's.
    /// </summary>
    [FromScene] private StandardText[] paramTexts = [], paramPair = [];
    private Context context = new();
    private UserDeckList userDeckList = new();

    /// <summary>The selected card, at first the one that is in the deck slot. Null empties the slot.</summary>
    private UserCardStruct? selectCard;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        List<UserCardStruct> cards = [];
        yield return APIHelper.SideBySide(roles.Load(), APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = list.ListData));
        // These decks come from the cache: roles.Load has already requested them.
        yield return APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), list => userDeckList = list);
        // Without a context, as when a developer opens the screen by its name, the first slot of the first deck is edited.
        if (context.ChangeCardSlot is null)
        {
            (context.DeckIndex, context.ChangeCardSlot) = (1, userDeckList.ListData[0].UserDeckSlotList.ListData[0]);
            context.ChangeCard = cards.Find(card => card.UserCardId == context.ChangeCardSlot.UserCardId);
        }
        cardCount.SetTextParams(cards.Count, ConstList.CARD_LIST_MAX_QUANTITY);
        selectCard = context.ChangeCard;
        LoadComparisonCard(leftCharacterCard, selectCard);
        SetCardParam(selectCard);
        rightCharacterCard.Object.Active = arrowImage.Active = false;
        foreach (var difference in paramPair) difference.Object.Active = false;
        // Building the card list is expensive, so it gets a frame of its own.
        yield return null;
        idolMenuCardManager.InitializeCardList(cards.Where(card => card.UserCardId != selectCard?.UserCardId), SetCard, IdolMenuSortView.SortType.UserCardId,
            isOrderby: true);
    }

    private static int[] ParamsOf(UserCardStruct? card) => card is null ? [0, 0, 0, 0] : [CardHelper.TotalOf(card), card.Rock, card.Pops, card.Ballade];

    private static void LoadComparisonCard(IdolMenuCardData cell, UserCardStruct? card) =>
        cell.SetCardData(card, isLeader: false, onClick: null, onLongClick: null, isChangeable: false);

    private void SetCard(IdolMenuCardData cell, UserCardBaseStruct? record)
    {
        var card = record as UserCardStruct;
        roles.Show(cell, card, () => SelectCard(cell, card), isDisplayEventBonus: true);
    }

    private void SelectCard(IdolMenuCardData cell, UserCardStruct? card)
    {
        selectCard = card;
        idolMenuCardManager.Select(cell);
        SetCardParam(card);
        rightCharacterCard.Object.Active = arrowImage.Active = true;
        LoadComparisonCard(rightCharacterCard, card);
        foreach (var (text, (now, then)) in paramPair.Zip(ParamsOf(context.ChangeCard).Zip(ParamsOf(card))))
        {
            text.Object.Active = true;
            // An equal value is shown as a gain of 0.
            text.SetTextId(then >= now ? "IdolMenuCardChange010" : "IdolMenuCardChange011", Math.Abs(then - now));
            (text.FontColor, text.Tint) = (then >= now ? FontColor.Red : FontColor.Blue, ColorHelper.ReadableOnWhite);
        }
    }

    private void SetCardParam(UserCardStruct? card)
    {
        foreach (var (text, value) in paramTexts.Zip(ParamsOf(card))) text.SetTextParams(value);
    }

    private void OnDecide()
    {
        if (selectCard?.UserCardId == context.ChangeCard?.UserCardId) OnClose();
        else if (selectCard is null && IsLastSlot())
            ViewService.Instance.AddView(new CommonConfirmView.YesContext
            {
                TitleTextId = "IdolMenuDeckEdit028",
                BodyTextId = "IdolMenuDeckEdit027",
                isDisplayBackground = true,
            });
        else
            APIHelper.SendOrShowRefusal("deck/edit",
                new UserDeckEditStruct
                {
                    DeckIndex = context.DeckIndex,
                    SlotIndex = context.ChangeCardSlot!.SlotIndex,
                    UserCardId = selectCard?.UserCardId ?? "0",
                }, _ =>
            {
                if (selectCard is not null) CharacterVoiceService.Instance.PlayForCharacterId(editDecideVoiceCueBase, int.Parse(selectCard.CharacterId));
                OnClose();
            });
    }

    /// <summary>Whether the slot's card is the only one in the deck. It can't be removed then, because a deck must not be empty.</summary>
    private bool IsLastSlot() => context.ChangeCard is { } present && userDeckList.ListData.Find(deck => deck.DeckIndex == context.DeckIndex) is { } deck
        && !deck.UserDeckSlotList.ListData.Exists(slot => APIHelper.IsSettingId(slot.UserCardId) && slot.UserCardId != present.UserCardId);

    private void OnClose() => ViewService.Instance.ChangeView(new IdolMenuDeckEditView.Context { SelectDeckIndex = context.DeckIndex });

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The card that is in the deck slot now. Null if the slot is empty.</summary>
        public UserCardStruct? ChangeCard;
        public UserDeckSlotStruct? ChangeCardSlot;
        public int DeckIndex;
    }
}
