using System.Collections;

namespace Tivane;

/// <summary>States of an animator's first layer, by their names.</summary>
public static class AnimationHelper
{
    public static bool IsPlayAnimation(Animator animator, string animationName) => animator.IsPlaying(animationName);

    /// <summary>Until the state is shown and has played through once.</summary>
    public static IEnumerator WaitEndAnimation(Animator animator, string animationName)
    {
        yield return animator.WaitForEnd(animationName);
    }

    /// <summary>Plays the state from its beginning, and waits in the same way.</summary>
    public static IEnumerator WaitEndPlayAnimation(Animator animator, string animationName)
    {
        animator.Play(animationName, 0, 0);
        yield return animator.WaitForEnd(animationName);
    }

    /// <summary>Shows the end of the state at once.</summary>
    public static void SkipAnimation(Animator animator, string animationName) => animator.Play(animationName, 0, 1);
}
