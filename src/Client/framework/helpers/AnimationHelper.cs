using System.Collections;

namespace Tivane;

/// <summary>Plays the states of an animator's first layer, which are identified by name.</summary>
public static class AnimationHelper
{
    public static bool IsPlayAnimation(Animator animator, string animationName) => animator.IsPlaying(animationName);

    /// <summary>Waits until the animator has played the given state to its end. Doesn't start the state.</summary>
    public static IEnumerator WaitEndAnimation(Animator animator, string animationName)
    {
        yield return animator.WaitForEnd(animationName);
    }

    /// <summary>Plays the state from its beginning, and waits until it has reached its end.</summary>
    public static IEnumerator WaitEndPlayAnimation(Animator animator, string animationName)
    {
        animator.Play(animationName, 0, 0);
        yield return animator.WaitForEnd(animationName);
    }

    /// <summary>Jumps to the end of the state.</summary>
    public static void SkipAnimation(Animator animator, string animationName) => animator.Play(animationName, 0, 1);
}
