using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets a story screen come in and go out, in the direction in which the player walks.</summary>
public sealed class ScenarioSelectViewChangeAnimation : Component, IViewWillChangeHandler, IViewDidChangeHandler
{
    /// <summary>It goes out before anything else happens, and comes in when all else is done.</summary>
    public const int ViewWillChangeOrder = int.MinValue, ViewDidChangeOrder = int.MaxValue;

    [FromScene] private Animator animator = null!;
    [FromScene] private string inAnimationName = "scenario_top_next_in", outAnimationName = "scenario_top_next_out";
    [FromScene] private string backInAnimationName = "scenario_top_back_in", backOutAnimationName = "scenario_top_back_out";

    /// <summary>Seconds after the screen has gone out.</summary>
    [FromScene] private float waitTime = 0.1f;
    private bool isAnimation = true;

    public bool IsBack { get; set; }

    /// <summary>Without it the screen is there from the beginning.</summary>
    public bool IsAnimation
    {
        get => isAnimation;
        set
        {
            isAnimation = value;
            if (!value) AnimationHelper.SkipAnimation(animator, inAnimationName);
        }
    }

    [ViewEventExecutionOrder(ViewWillChangeOrder)]
    public IEnumerator OnViewWillChange(ViewLoadContext viewLoadEvent)
    {
        yield return AnimationHelper.WaitEndPlayAnimation(animator, IsBack ? backOutAnimationName : outAnimationName);
        yield return Wait.Seconds(waitTime);
    }

    [ViewEventExecutionOrder(ViewDidChangeOrder)]
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        if (IsBack) yield return AnimationHelper.WaitEndPlayAnimation(animator, backInAnimationName);
        else if (IsAnimation) yield return AnimationHelper.WaitEndPlayAnimation(animator, inAnimationName);
    }
}
