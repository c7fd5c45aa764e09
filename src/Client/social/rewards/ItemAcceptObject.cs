namespace Tivane;

/// <summary>One thing in the pop-up of what was received. It is not seen until it lands.</summary>
public sealed class ItemAcceptObject : Component
{
    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantityText = null!;
    [FromScene] private Animator animator = null!;

    public void SetItem(AcceptItem item)
    {
        image.Sprite = item.sprite;
        image.Enabled = item.sprite is not null;
        quantityText.SetTextParams(item.quantity);
    }

    /// <param name="pitch">Of the sound that it makes, in hundredths of a semitone.</param>
    public void Land(float pitch)
    {
        animator.Play("Land", 0, 0);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive).Pitch = pitch;
    }

    /// <summary>It has been lying there all the time.</summary>
    public void Lie() => AnimationHelper.SkipAnimation(animator, "Land");
}
