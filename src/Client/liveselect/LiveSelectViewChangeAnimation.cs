using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets a screen on the way to the stage come in and go out, in the direction in which the player walks.</summary>
public sealed class LiveSelectViewChangeAnimation : Component, IViewWillChangeHandler, IViewDidChangeHandler
{
    /// <summary>It goes out before anything else happens, and comes in when all else is done.</summary>
    public const int ViewWillChangeOrder = int.MinValue, ViewDidChangeOrder = int.MaxValue;

    [FromScene] private Animator animator = null!;
    [FromScene] private string inAnimationName = "liveselect_top_next_in", outAnimationName = "liveselect_top_next_out";
    [FromScene] private string backInAnimationName = "liveselect_top_back_in", backOutAnimationName = "liveselect_top_back_out";

    public bool IsBack { get; set; }

    /// <summary>Called when the screen has come in.</summary>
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
