namespace Tivane;

/// <summary>Holds the live, when it is the player's turn.</summary>
public sealed class LivePauseButton : Component
{
    public void OnClick()
    {
        if (!SoundGamePlayer.IsValid || !SoundGameSystem.IsValid || SoundGameSystem.Instance.IsNowDircected()) return;
        var player = SoundGamePlayer.Instance;
        if (player.PlayState == SoundGamePlayer.State.Play) player.Pause(true);
    }
}
