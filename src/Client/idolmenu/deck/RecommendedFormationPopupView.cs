using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Has a deck filled with the player's best cards.</summary>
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
        // The leader's voice needs them.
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
        else yield return APIHelper.SendAgreedAsync("deck/deckeditrecommend",
            new DeckEditRecommendStruct { DeckEditRecommendType = nowType, DeckIndex = context.DeckIndex });
        context.OnComplete?.Invoke();
        LeaderVoice.Play(LeaderOf(UserService.Instance.StructCache.Get<UserDeckList>()?.ListData.Find(deck => deck.DeckIndex == context.DeckIndex)));
        Close();
    }

    /// <summary>The reply brings the deck and its worth as records of their own.</summary>
    private IEnumerator FormRecommendedDeckFromLiveSelect()
    {
        var deck = new APIReceiver<UserDeckStruct> { OnReceive = context.OnReceive1 };
        var worth = new APIReceiver<DeckSelectUserDeckStruct> { OnReceive = context.OnReceive2 };
        APIService.Instance.AddReceiver(deck);
        APIService.Instance.AddReceiver(worth);
        try
        {
            yield return APIService.Instance.SendAsync("deck/deckselectrecommend",
                new DeckSelectRecommendStruct { DeckEditRecommendType = nowType, DeckIndex = context.DeckIndex, MusicAttribute = context.MusicAttribute });
        }
        finally
        {
            APIService.Instance.RemoveReceiver(deck);
            APIService.Instance.RemoveReceiver(worth);
        }
    }

    private static string? LeaderOf(UserDeckStruct? deck) => deck?.UserDeckSlotList.ListData.Find(slot => slot.SlotIndex == deck.LearderSlotIndex)?.UserCardId;

    public sealed class Context : TivaneViewContext
    {
        public int DeckIndex = 1;

        /// <summary>The cards are for a song of this attribute, and the two callbacks get what has become of the deck.</summary>
        public bool FromLiveSelectView;
        public AttributeType MusicAttribute;
        public Action<UserDeckStruct>? OnReceive1;
        public Action<DeckSelectUserDeckStruct>? OnReceive2;

        /// <summary>The deck is filled, and the records that the client keeps are up to date.</summary>
        public Action? OnComplete;
    }
}
