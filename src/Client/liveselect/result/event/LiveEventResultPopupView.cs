using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The rewards of an event that the player has reached with a live.</summary>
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

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        StartStep(TellLoaded());
        yield break;
    }

    private void OnClickCloseButton() => Close(context.OnClosed);

    private IEnumerator TellLoaded()
    {
        yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
        context.OnLoaded?.Invoke();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>It has opened.</summary>
        public Action? OnLoaded;
        public Action? OnClosed;
        public List<EventRewardStruct> rewardList = [];
    }
}
