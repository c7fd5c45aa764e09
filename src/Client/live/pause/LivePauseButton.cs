namespace Tivane;

/// <summary>Pauses the live as soon as the button is touched, even if other fingers are on the lanes.</summary>
public sealed class LivePauseButton : Component, IPointerDown
{
    /// <summary>The live can be paused only while the song plays, not during the opening, the countdown after a pause, or the closing.</summary>
    private static bool CanPause => SoundGamePlayer.IsValid && SoundGameSystem.IsValid && !SoundGameSystem.Instance.IsNowDircected()
        && SoundGamePlayer.Instance.PlayState == SoundGamePlayer.State.Play;

    public void OnClick()
    {
        if (CanPause) SoundGamePlayer.Instance.Pause(true);
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!CanPause) return;
        Get<StandardButton>()!.PlaySe();
        OnClick();
    }

    /// <summary>
    /// Shows the button only while the live can be paused. The live's screen calls this in each frame, because a hidden button doesn't update itself.
    /// </summary>
    public void UpdateVisibility() => Object.Active = CanPause;
}
