namespace Tivane;

/// <summary>Holds the live, when it is the player's turn.</summary>
public sealed class LivePauseButton : Component
{
    private static bool IsPlayersTurn => SoundGamePlayer.IsValid && SoundGameSystem.IsValid && !SoundGameSystem.Instance.IsNowDircected()
        && SoundGamePlayer.Instance.PlayState == SoundGamePlayer.State.Play;

    public void OnClick()
    {
        if (IsPlayersTurn) SoundGamePlayer.Instance.Pause(true);
    }

    /// <summary>It is there as long as it answers. The live asks for it in each frame, for what is hidden doesn't update.</summary>
    public void ShowInTurn() => Object.Active = IsPlayersTurn;
}
