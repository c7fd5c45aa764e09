using System.Collections;

namespace Tivane;

/// <summary>An item that the player has received for the song. It is invisible until its animation plays.</summary>
public sealed class LiveResultRewardItem : Component
{
    private const string OpenItemAnimationName = "ResultGetItem";

    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantitytText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>Whether the item's picture has finished loading.</summary>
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
