namespace Tivane;

/// <summary>Holds the live, when it is the player's turn: as soon as it is touched, and whatever other fingers do on the lanes.</summary>
public sealed class LivePauseButton : Component, IPointerDown
{
    private static bool IsPlayersTurn => SoundGamePlayer.IsValid && SoundGameSystem.IsValid && !SoundGameSystem.Instance.IsNowDircected()
        && SoundGamePlayer.Instance.PlayState == SoundGamePlayer.State.Play;

    public void OnClick()
    {
        if (IsPlayersTurn) SoundGamePlayer.Instance.Pause(true);
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!IsPlayersTurn) return;
        Get<StandardButton>()!.PlaySe();
        OnClick();
    }

    /// <summary>It is there as long as it answers. The live asks for it in each frame, for what is hidden doesn't update.</summary>
    public void ShowInTurn() => Object.Active = IsPlayersTurn;
}
