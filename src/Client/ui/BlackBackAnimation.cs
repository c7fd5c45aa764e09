using System.Collections;

namespace Tivane;

/// <summary>The dark background behind a menu.</summary>
public sealed class BlackBackAnimation : Component
{
    /// <summary>Keeps touches from what lies behind, until the background begins to leave.</summary>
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
