using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Plays the opening and closing animations of a story menu. Their direction depends on whether the player goes forward or back.</summary>
public sealed class ScenarioSelectViewChangeAnimation : Component, IViewWillChangeHandler, IViewDidChangeHandler
{
    /// <summary>Makes the closing animation run before all other handlers of a view change, and the opening animation after all others.</summary>
    public const int ViewWillChangeOrder = int.MinValue, ViewDidChangeOrder = int.MaxValue;

    [FromScene] private Animator animator = null!;
    [FromScene] private string inAnimationName = "scenario_top_next_in", outAnimationName = "scenario_top_next_out";
    [FromScene] private string backInAnimationName = "scenario_top_back_in", backOutAnimationName = "scenario_top_back_out";

    /// <summary>Seconds to wait after the closing animation, unless something covers the screen.</summary>
    [FromScene] private float waitTime = 0.1f;
    private bool isAnimation = true;

    public bool IsBack { get; set; }

    /// <summary>Whether the opening animation is played. If false, the menu is fully visible from the start.</summary>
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
        if (!Object.Scene.IsCovered) yield return Wait.Seconds(waitTime);
    }

    [ViewEventExecutionOrder(ViewDidChangeOrder)]
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        if (IsBack) yield return AnimationHelper.WaitEndPlayAnimation(animator, backInAnimationName);
        else if (IsAnimation) yield return AnimationHelper.WaitEndPlayAnimation(animator, inAnimationName);
    }
}
