/*
 * Shows the strength and the skills of the deck that the caller passes in the context. Once
 * loaded, it first fills the texts from the strength list, then creates the rows: the leader's
 * skill, the supporter's, and one for each card found. The strengths come from the context, but
 * the cards from the user's cache.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows the strength of a deck and all skills that are active with it.</summary>
public sealed class LiveSelectDeckInformationPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Template cardSkillContent = null!;
    [FromScene] private SceneObject cardSkillGroup = null!;
    [FromScene] private StandardText deckNameText = null!, totalText = null!, totalUpText = null!, rockText = null!, popsText = null!, balladeText = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        UpdateText();
        CreateSkillContent();
        yield break;
    }

    private void UpdateText()
    {
        var deck = context.UserDeckStruct;
        // Without a list or an entry for this deck, an empty record is used, so that the numbers
        // show as 0.
        var info = context.DeckSelectUserDeckList?.ListData.Find(info => info.DeckIndex == deck.DeckIndex) ?? new();
        deckNameText.Text = deck.DeckName;
        totalText.SetTextParams(info.Total);
        totalUpText.SetTextParams(info.UpParameter);
        totalUpText.Object.Active = info.UpParameter > 0;
        rockText.SetTextParams(info.Rock);
        popsText.SetTextParams(info.Pops);
        balladeText.SetTextParams(info.Ballade);
    }

    private void CreateSkillContent()
    {
        var owned = UserService.Instance.StructCache.Get<UserCardList>()?.ListData ?? [];
        var slots = context.UserDeckStruct.UserDeckSlotList.ListData;
        // Null for each empty slot.
        var cards = slots.ConvertAll(slot => APIHelper.IsSettingId(slot.UserCardId) ? owned.Find(card => card.UserCardId == slot.UserCardId) : null);
        // The cards still stand at the positions of their slots here, so the slot's position finds
        // the leader: with slots 1, 2, 3 and leader slot 2, FindIndex gives 1, the second card. If
        // no slot matches, it gives -1, for which ElementAtOrDefault returns null, and the row is
        // left out.
        if (cards.ElementAtOrDefault(slots.FindIndex(slot => slot.SlotIndex == context.UserDeckStruct.LearderSlotIndex)) is { } leader)
            Add().SetLeaderSkillText(leader);
        if (context.SupporterStruct is { } supporter) Add().SetFrindSkillText(supporter);
        // Must come after the leader's lookup, as it shifts the positions. Without it, an empty
        // last slot would keep the final row from being marked as last.
        cards.RemoveAll(static card => card is null);
        for (var i = 0; i < cards.Count; i++) Add().SetCardSkillText(cards[i]!, isLast: i == cards.Count - 1);
    }

    private LiveSelectCardSkillContent Add() => cardSkillContent.Create<LiveSelectCardSkillContent>(cardSkillGroup);

    public sealed class Context : TivaneViewContext
    {
        public SupportSelectSupporterStruct? SupporterStruct;
        public DeckSelectUserDeckList? DeckSelectUserDeckList;
        public UserDeckStruct UserDeckStruct = new();

        /// <summary>
        /// Loads the first deck and its strengths, without a supporter. The cards need no callback,
        /// because CreateSkillContent looks them up in the cache.
        /// </summary>
        public override IEnumerator FillSample()
        {
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList());
            yield return APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), decks => UserDeckStruct = decks.ListData[0]);
            yield return APIService.Instance.SendAsync("deck/collectdeckselectdeck", new DeckSelectDisplayStruct(),
                reply => DeckSelectUserDeckList = reply.UserDeckList);
        }
    }
}
