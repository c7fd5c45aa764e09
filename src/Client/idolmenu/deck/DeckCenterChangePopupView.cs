/*
 * Loads the player's cards, then builds one cell for each slot of the deck in the context. Tapping
 * a cell only records its slot and shows that card's leader skill; nothing is sent until the
 * player confirms. OnDecideCenter then starts DecideCenter, which sends the slot number, plays the
 * new leader's line, runs the caller's callback and closes the pop-up.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player choose which card of a deck is its leader.</summary>
public sealed class DeckCenterChangePopupView : FramedPopupView, IViewDidLoadHandler
{
    private readonly List<IdolMenuCardData> idolMenuCardDataList = [];

    [FromScene] private SceneObject cardRoot = null!;
    [FromScene] private Template card = null!;

    /// <summary>Name and description of the selected card's leader skill.</summary>
    [FromScene] private StandardText skillName = null!, skillDescription = null!;

    /// <summary>Asks the player to tap a card. Hidden after the first tap.</summary>
    [FromScene] private SceneObject hint = null!;
    [FromScene] private StandardButton decideButton = null!;
    private Context context = new();
    /// <summary>
    /// Starts as the current leader's slot, so confirming without a tap sends that slot again.
    /// </summary>
    private UserDeckSlotStruct? decideSlot;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), CreateDeckList);
    }

    private void CreateDeckList(UserCardList cards)
    {
        var deck = context.UserDeckStruct;
        foreach (var slot in deck?.UserDeckSlotList.ListData ?? [])
        {
            // A slot whose id is unset, or whose card is not in the player's list, still gets a
            // cell, but one that can't be tapped.
            var owned = APIHelper.IsSettingId(slot.UserCardId) ? cards.ListData.Find(card => card.UserCardId == slot.UserCardId) : null;
            var cell = card.Create<IdolMenuCardData>(cardRoot);
            cell.Get<StandardButton>()!.Interactable = owned is not null;
            cell.SetCardData(owned, isLeader: slot.SlotIndex == deck!.LearderSlotIndex && owned is not null, () => OnSelectCard(slot), onLongClick: null,
                isChangeable: false);
            idolMenuCardDataList.Add(cell);
            // An empty deck has no leader: then nothing is selected, and the confirm button stays disabled.
            if (cell.IsLeader) decideSlot = slot;
        }
        decideButton.Interactable = decideSlot is not null;
    }

    private void OnSelectCard(UserDeckSlotStruct slot)
    {
        decideSlot = slot;
        hint.Active = false;
        foreach (var cell in idolMenuCardDataList) cell.SetSelectImage(cell.CardData?.UserCardId == slot.UserCardId);
        // Relies on the loop above having marked the tapped cell. Its card is present because
        // cells without one are not interactable.
        var card = idolMenuCardDataList.Find(static cell => cell.IsSelect)!.CardData!;
        skillName.TextId = card.LeaderSkillName;
        skillDescription.TextId = card.LeaderSkillDescription;
    }

    private void OnDecideCenter()
    {
        if (!IsClosing && decideSlot is not null) StartStep(DecideCenter(decideSlot));
    }

    private IEnumerator DecideCenter(UserDeckSlotStruct slot)
    {
        // Blocks input until the coroutine ends, so the choice can't change or be sent twice while
        // the request runs.
        using var input = InputService.Instance.ScopeLock();
        yield return APIHelper.SendOrShowRefusalAsync("deck/leaderchange",
            new LeaderChangeStruct { DeckIndex = context.UserDeckStruct!.DeckIndex, SlotIndex = slot.SlotIndex });
        LeaderVoice.Play(slot.UserCardId);
        // Runs after the reply because the deck screen's callback redraws its decks from the
        // cache.
        context.BeforeClose?.Invoke();
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        public UserDeckStruct? UserDeckStruct;

        /// <summary>Called after the server has changed the leader, before the pop-up closes.</summary>
        public Action? BeforeClose;

        public override IEnumerator FillSample() =>
            APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), decks => UserDeckStruct = decks.ListData[0]);
    }
}
