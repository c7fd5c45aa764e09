using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up with the event rewards that the player has reached with a song.</summary>
public sealed class LiveEventResultPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private SceneObject container = null!;
    [FromScene] private Template rewardIcon = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        foreach (var reward in context.rewardList) yield return rewardIcon.Create<EventRewardIcon>(container).SetUp(reward, 0);
    }

    /// <summary>
    /// Ends only after the opening animation. As the pop-up can't be closed before that, <see cref="Context.OnLoaded"/> is always called before <see
    /// cref="Context.OnClosed"/>.
    /// </summary>
    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
        context.OnLoaded?.Invoke();
    }

    private void OnClickCloseButton() => Close(context.OnClosed);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the opening animation has ended.</summary>
        public Action? OnLoaded;
        public Action? OnClosed;
        public List<EventRewardStruct> rewardList = [];

        public override IEnumerator FillSample()
        {
            rewardList = [new() { EventId = "1", RequiredPoint = 300, Category = EventRewardType.Item, ImageId = "101", Name = "ItemName101", Quantity = 30 }];
            yield break;
        }
    }
}
