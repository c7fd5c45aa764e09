using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays the opening and closing animations of the screens for song and supporter selection. The direction of movement depends on whether the player
/// goes forward or back.
/// </summary>
public sealed class LiveSelectViewChangeAnimation : Component, IViewWillChangeHandler, IViewDidChangeHandler
{
    /// <summary>
    /// Execution orders: the closing animation runs before all other handlers of a view change, the opening animation after all others.
    /// </summary>
    public const int ViewWillChangeOrder = int.MinValue, ViewDidChangeOrder = int.MaxValue;

    [FromScene] private Animator animator = null!;
    [FromScene] private string inAnimationName = "liveselect_top_next_in", outAnimationName = "liveselect_top_next_out";
    [FromScene] private string backInAnimationName = "liveselect_top_back_in", backOutAnimationName = "liveselect_top_back_out";

    public bool IsBack { get; set; }

    /// <summary>Called when the opening animation has ended.</summary>
    public Action? OnAnimationEnd { get; set; }

    [ViewEventExecutionOrder(ViewDidChangeOrder)]
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        yield return AnimationHelper.WaitEndPlayAnimation(animator, IsBack ? backInAnimationName : inAnimationName);
        OnAnimationEnd?.Invoke();
    }

    [ViewEventExecutionOrder(ViewWillChangeOrder)]
    public IEnumerator OnViewWillChange(ViewLoadContext viewLoadEvent) =>
        AnimationHelper.WaitEndPlayAnimation(animator, IsBack ? backOutAnimationName : outAnimationName);
}
