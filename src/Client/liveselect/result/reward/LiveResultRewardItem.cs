using System.Collections;

namespace Tivane;

/// <summary>Something found in the live. It is not seen until it lands.</summary>
public sealed class LiveResultRewardItem : Component
{
    private const string OpenItemAnimationName = "ResultGetItem";

    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantitytText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>Its picture is there, or there is none.</summary>
    public bool IsInitialized { get; private set; }

    public void SetItem(LiveResultItemStruct item)
    {
        quantitytText.SetTextParams(item.Quantity);
        StartStep(LoadImage(item.Icon));
    }

    public IEnumerator PlayAnimation()
    {
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive);
        yield return AnimationHelper.WaitEndPlayAnimation(animator, OpenItemAnimationName);
    }

    public void SkipAnimation() => AnimationHelper.SkipAnimation(animator, OpenItemAnimationName);

    private IEnumerator LoadImage(string icon)
    {
        yield return image.Load(PathHelper.ItemIconPath(icon));
        IsInitialized = true;
    }
}
