namespace Tivane;

/// <summary>The balloon of a small idol at home, in her colour.</summary>
public sealed class HomeMiniCharacterTalk : Component
{
    [FromScene] private SpriteSelector talkFrameImage = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private StandardText talkText = null!;
    [FromScene] private string inAnimationName = "MiniCharacterTalkIn", outAnimationName = "MiniCharacterTalkOut";

    private bool isOpen;

    public void SetTalk(string textId) => talkText.SetTextId(textId);

    /// <summary>The latest words lie over all that are still fading.</summary>
    public void PlayInAnimation()
    {
        isOpen = true;
        Get<Canvas>()!.Order = Game.Time.Frame;
        animator.Play(inAnimationName, 0, 0);
    }

    /// <summary>Nothing happens when it has closed already.</summary>
    public void PlayOutAnimation()
    {
        if (isOpen) animator.Play(outAnimationName, 0, 0);
        isOpen = false;
    }

    public void SetTalkFrameImage(string characterId) => talkFrameImage.SelectedKey = characterId;

    /// <summary>It lies on this side of her, where there is room.</summary>
    public void LeanTo(bool isLeft)
    {
        var place = Transform.LocalPosition;
        Transform.LocalPosition = place with { X = MathF.Abs(place.X) * (isLeft ? -1 : 1) };
        // Its tail points at her.
        talkFrameImage.Transform.Scale = new(isLeft ? -1 : 1, 1, 1);
    }
}
