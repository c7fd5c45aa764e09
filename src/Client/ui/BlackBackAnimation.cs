using System.Collections;

namespace Tivane;

/// <summary>The dark background behind a menu, with its fade-in and fade-out.</summary>
public sealed class BlackBackAnimation : Component
{
    /// <summary>Blocks touches on everything behind the menu, until the fade-out starts.</summary>
    [FromScene] private Image image = null!;

    [FromScene] private Animator animator = null!;
    [FromScene] private string fadeInAnimationName = "fadein";
    [FromScene] private string fadeOutAnimationName = "fadeout";

    public bool IsShown => image.Enabled;

    public IEnumerator PlayFadeInAnimation()
    {
        image.Enabled = true;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, fadeInAnimationName);
    }

    public IEnumerator PlayFadeOutAnimation()
    {
        image.Enabled = false;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, fadeOutAnimationName);
    }
}
