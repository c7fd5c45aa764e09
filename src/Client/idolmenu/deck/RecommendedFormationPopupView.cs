using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player choose a criterion, then has the server fill a deck with the best cards for it.</summary>
public sealed class RecommendedFormationPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private SceneObject paramRoot = null!;
    [FromScene] private Template recommendButton = null!;
    [FromScene] private ToggleGroup toggleGroup = null!;
    private Context context = new();
    private DeckEditRecommendType nowType;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        OnCreateRecommendType();
        // Loads the cards into the cache, where LeaderVoice looks for the leader's card.
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList());
    }

    private void OnCreateRecommendType()
    {
        foreach (var type in EnumHelper.GetValues<DeckEditRecommendType>())
        {
            var button = recommendButton.Create<IdolMenuRecommendButton>(paramRoot);
            button.OnSetRecommendType(type, DecideType);
            var toggle = button.Get<StandardToggle>()!;
            toggle.Group = toggleGroup;
            toggle.IsOn = type == DeckEditRecommendType.All;
        }
    }

    private void DecideType(DeckEditRecommendType type) => nowType = type;

    private void OnDecide()
    {
        if (!IsClosing) StartStep(Decide());
    }

    private IEnumerator Decide()
    {
        using var input = InputService.Instance.ScopeLock();
        if (context.FromLiveSelectView) yield return FormRecommendedDeckFromLiveSelect();
        else yield return APIHelper.SendOrShowRefusalAsync("deck/deckeditrecommend",
            new DeckEditRecommendStruct { DeckEditRecommendType = nowType, DeckIndex = context.DeckIndex });
        context.OnComplete?.Invoke();
        LeaderVoice.Play(LeaderOf(UserService.Instance.StructCache.Get<UserDeckList>()?.ListData.Find(deck => deck.DeckIndex == context.DeckIndex)));
        Close();
    }

    /// <summary>
    /// Requests the best cards for a song. The reply contains two records, the deck and its values, so each has a receiver of its own.
    /// </summary>
    private IEnumerator FormRecommendedDeckFromLiveSelect()
    {
        var deck = new APIReceiver<UserDeckStruct> { OnReceive = context.OnReceive1 };
        var values = new APIReceiver<DeckSelectUserDeckStruct> { OnReceive = context.OnReceive2 };
        APIService.Instance.AddReceiver(deck);
        APIService.Instance.AddReceiver(values);
        try
        {
            yield return APIService.Instance.SendAsync("deck/deckselectrecommend",
                new DeckSelectRecommendStruct { DeckEditRecommendType = nowType, DeckIndex = context.DeckIndex, MusicAttribute = context.MusicAttribute });
        }
        finally
        {
            APIService.Instance.RemoveReceiver(deck);
            APIService.Instance.RemoveReceiver(values);
        }
    }

    private static string? LeaderOf(UserDeckStruct? deck) => deck?.UserDeckSlotList.ListData.Find(slot => slot.SlotIndex == deck.LearderSlotIndex)?.UserCardId;

    public sealed class Context : TivaneViewContext
    {
        public int DeckIndex = 1;

        /// <summary>
        /// Whether the pop-up was opened from the song selection. Then the cards are chosen for a song of <see cref="MusicAttribute"/>.
        /// </summary>
        public bool FromLiveSelectView;
        public AttributeType MusicAttribute;

        /// <summary>Gets the new deck. Used only if <see cref="FromLiveSelectView"/> is set.</summary>
        public Action<UserDeckStruct>? OnReceive1;

        /// <summary>Gets the new deck's values. Used only if <see cref="FromLiveSelectView"/> is set.</summary>
        public Action<DeckSelectUserDeckStruct>? OnReceive2;

        /// <summary>Called when the server has filled the deck and the cached records are up to date.</summary>
        public Action? OnComplete;
    }
}
