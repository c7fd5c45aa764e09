using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the player's decks, one per page, with name, values, leader skill and idols of the current one. Every change is sent to the server; the
/// screen shows the deck from the reply.
/// </summary>
public sealed class IdolMenuDeckManager : Component
{
    private const int DeckNameLimit = 12, DeckIndexMinValue = 1;

    /// <summary>Values of the current deck: total, Rock, Pops and Ballade, in this order.</summary>
    [FromScene] private StandardText[] totalTexts = [];

    /// <summary>Name and description of the current deck's leader skill.</summary>
    [FromScene] private StandardText[] leaderSkillTexts = [];

    /// <summary>Small figures of the deck's idols, one for each slot.</summary>
    [FromScene] private MiniCharacter[] miniCharacters = [];

    /// <summary>Size factors of the idols' small figures, one for each deck slot.</summary>
    [FromScene] private float[] characterSize = [];

    /// <summary>Divisor for the sizes of all the idols' small figures: a larger number makes them smaller.</summary>
    [FromScene] private float miniCharacterBaseSize = 2.5f;

    /// <summary>Drawing order of the idols' small figures, one value for each deck slot. Figures with higher values are drawn in front.</summary>
    [FromScene] private int[] characterSortIndex = [];
    [FromScene] private StandardText deckName = null!, mainButtonText = null!;
    [FromScene] private ImageToggle mainButton = null!, mainButtonStar = null!;
    [FromScene] private StandardButton mainButtonTouch = null!;
    [FromScene] private SceneObject deckRoot = null!;

    /// <summary>Template of a page. Contains an <see cref="IdolMenuDeckSlot"/>.</summary>
    [FromScene] private Template deckPrefab = null!;
    [FromScene] private IdolMenuDeckScroll idolMenuDeckScroll = null!;
    private readonly List<IdolMenuDeckSlot> decks = [];
    private IdolMenuDeckSlot nowDeckSlot = null!;
    private UserCardList cardList = new();

    /// <summary>
    /// Ids of the dresses that the idols' figures wear, one for each deck slot. A figure whose dress stays the same is not loaded again.
    /// </summary>
    private string[] dresses = [];

    /// <param name="cardList">All of the player's cards, including those in the decks.</param>
    /// <param name="selectIndex">Number of the deck that is shown first, from 1.</param>
    public IEnumerator InitializeDeck(UserDeckList userDeckList, UserCardList cardList, int selectIndex)
    {
        this.cardList = cardList;
        dresses = [.. miniCharacters.Select(static _ => "")];
        foreach (var deck in userDeckList.ListData.OrderBy(static deck => deck.DeckIndex))
            decks.Add(SetDeck(deckPrefab.Create<IdolMenuDeckSlot>(deckRoot), deck));
        idolMenuDeckScroll.Initialize(ChangeNextDeck, ChangePrevDeck);
        var page = Math.Clamp(selectIndex - DeckIndexMinValue, 0, decks.Count - 1);
        idolMenuDeckScroll.OnSelectIndicatorPosition(page);
        // Negative numbers scroll forward.
        idolMenuDeckScroll.ScrollSelectMoment(-page);
        yield return SelectDeck(decks[page]);
    }

    private IdolMenuDeckSlot SetDeck(IdolMenuDeckSlot page, UserDeckStruct deck)
    {
        page.SetDeck(deck, cardList, OnOpenDetailView, OnOpenCardChangeView);
        return page;
    }

    private IEnumerator SelectDeck(IdolMenuDeckSlot page)
    {
        if (idolMenuDeckScroll.IsHeld) yield break;
        using var input = InputService.Instance.ScopeLock();
        idolMenuDeckScroll.IsHeld = true;
        try
        {
            nowDeckSlot = page;
            deckName.SetTextParams(page.UserDeckStruct.DeckName);
            foreach (var (text, value) in totalTexts.Zip(page.GetTotalValues())) text.Text = CardHelper.ToText(value);
            var (name, description) = page.GetLeaderSkill();
            leaderSkillTexts[0].SetTextId(name);
            leaderSkillTexts[1].SetTextId(description);
            APIHelper.SendOrFindCache("user/user", new UserStruct(), user => SetMainButton(user.MainDeckIndex == page.UserDeckStruct.DeckIndex));
            yield return SetMiniCharacters(page.UserDeckStruct);
        }
        finally
        {
            idolMenuDeckScroll.IsHeld = false;
        }
    }

    private void SetMainButton(bool isMain)
    {
        mainButton.IsOn = mainButtonStar.IsOn = isMain;
        mainButtonTouch.Interactable = !isMain;
        mainButtonText.SetTextId(isMain ? "IdolMenuDeckEdit030" : "IdolMenuDeckEdit001");
        mainButtonText.ShowChosen(isMain);
    }

    /// <summary>
    /// Loads the small figures of a deck's idols in parallel, and ends when the last one is loaded. The player can't turn the page before that.
    /// </summary>
    private IEnumerator SetMiniCharacters(UserDeckStruct deck)
    {
        var entrances = new List<Step>();
        foreach (var slot in deck.UserDeckSlotList.ListData)
            if (slot.SlotIndex <= miniCharacters.Length) entrances.Add(StartStep(Dress(slot.SlotIndex - 1, CardHelper.CardIn(slot, cardList)?.DressId ?? "")));
        foreach (var entrance in entrances) yield return entrance;
    }

    /// <summary>
    /// Loads the idol's figure for a deck slot. <paramref name="place"/> is the slot's index, from 0. Without a dress id, the slot stays empty.
    /// </summary>
    private IEnumerator Dress(int place, string dressId)
    {
        if (dresses[place] == dressId) yield break;
        dresses[place] = dressId;
        var figure = miniCharacters[place];
        figure.AllClear();
        if (dressId.Length == 0) yield break;
        yield return figure.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.HomeMotion, figure.SetLoadedCharacterController);
        if (figure.Character is not { } model) yield break;
        var size = characterSize[place] * ScreenHelper.CanvasSpriteScale / miniCharacterBaseSize;
        figure.Transform.Scale = new(size, size, 1);
        if (model.Get<SortingGroup>() is { } group) group.Order += characterSortIndex[place];
    }

    private void ChangeNextDeck() => ChangeDeck(1);

    private void ChangePrevDeck() => ChangeDeck(-1);

    /// <summary>Selects the deck that is the given number of pages further. The last deck is followed by the first.</summary>
    private void ChangeDeck(int pages) => StartStep(SelectDeck(decks[(decks.IndexOf(nowDeckSlot) + pages + decks.Count) % decks.Count]));

    /// <summary>Updates the pages of all decks from the cache, which contains the decks from the server's last reply.</summary>
    private void OnReloadDeck() => APIHelper.SendOrFindCache("deck/collect", new UserDeckList(), list =>
    {
        foreach (var deck in list.ListData) SetDeck(decks[deck.DeckIndex - DeckIndexMinValue], deck);
        StartStep(SelectDeck(nowDeckSlot));
    });

    private void OnChangeNextDeck() => idolMenuDeckScroll.ScrollNext();

    private void OnChangePrevDeck() => idolMenuDeckScroll.ScrollPrev();

    private void OnSendSetMainDeck()
    {
        if (!mainButton.IsOn)
            APIHelper.SendOrShowRefusal("deck/maindeckchange", new MainDeckChangeStruct { DeckIndex = nowDeckSlot.UserDeckStruct.DeckIndex },
                _ => SetMainButton(isMain: true));
    }

    private void OnSetDeckName() => ViewService.Instance.AddView(new TextEditPopupView.Context
    {
        HeaderTextId = "IdolMenuDeckEdit024",
        BodyTextId = "IdolMenuDeckEdit025",
        LimitTextId = "IdolMenuDeckEdit026",
        TextLimit = DeckNameLimit,
        ContentText = nowDeckSlot.UserDeckStruct.DeckName,
        OnDeceide = OnDecideDeckName,
    });

    /// <summary>Renames the current deck. An empty name is ignored.</summary>
    private void OnDecideDeckName(string name)
    {
        if (!string.IsNullOrEmpty(name))
            APIHelper.SendOrShowRefusal("deck/setname", new DeckNameChangeStruct { DeckIndex = nowDeckSlot.UserDeckStruct.DeckIndex, DeckName = name },
                _ => OnReloadDeck());
    }

    private void OnChangeCenter() =>
        ViewService.Instance.AddView(new DeckCenterChangePopupView.Context { UserDeckStruct = nowDeckSlot.UserDeckStruct, BeforeClose = OnReloadDeck });

    private void OnSetRecommendedDeck() =>
        ViewService.Instance.AddView(new RecommendedFormationPopupView.Context { DeckIndex = nowDeckSlot.UserDeckStruct.DeckIndex, OnComplete = OnReloadDeck });

    private static void OnOpenDetailView(UserDeckStruct deck, UserCardStruct card) => ViewService.Instance.ChangeView(new IdolMenuCardDetailView.Context
    {
        DetailCard = card, ShowArrow = false, ChangeViewType = IdolMenuCardDetailView.ChangeType.DeckEdit, SelectDeckIndex = deck.DeckIndex,
    });

    private static void OnOpenCardChangeView(UserCardStruct? card, UserDeckSlotStruct slot, int deckIndex) =>
        ViewService.Instance.ChangeView(new IdolMenuCardChangeView.Context { ChangeCard = card, ChangeCardSlot = slot, DeckIndex = deckIndex });
}
