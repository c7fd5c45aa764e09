namespace Tivane;

/// <summary>The speech balloon of a small idol on the home screen, in her colour.</summary>
public sealed class HomeMiniCharacterTalk : Component
{
    [FromScene] private SpriteSelector talkFrameImage = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private StandardText talkText = null!;
    [FromScene] private string inAnimationName = "MiniCharacterTalkIn", outAnimationName = "MiniCharacterTalkOut";

    private bool isOpen;

    public void SetTalk(string textId) => talkText.SetTextId(textId);

    /// <summary>Opens the balloon. It is drawn above older balloons that are still fading out.</summary>
    public void PlayInAnimation()
    {
        isOpen = true;
        Get<Canvas>()!.Order = Game.Time.Frame;
        animator.Play(inAnimationName, 0, 0);
    }

    /// <summary>Closes the balloon. Does nothing if it is already closed.</summary>
    public void PlayOutAnimation()
    {
        if (isOpen) animator.Play(outAnimationName, 0, 0);
        isOpen = false;
    }

    public void SetTalkFrameImage(string characterId) => talkFrameImage.SelectedKey = characterId;

    /// <summary>Moves the balloon to the left or the right side of the idol, where there is enough space.</summary>
    public void LeanTo(bool isLeft)
    {
        var place = Transform.LocalPosition;
        Transform.LocalPosition = place with { X = MathF.Abs(place.X) * (isLeft ? -1 : 1) };
        // Mirrors the frame, so that the balloon's tail points at the idol.
        talkFrameImage.Transform.Scale = new(isLeft ? -1 : 1, 1, 1);
    }
}
