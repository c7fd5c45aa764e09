namespace Tivane;

/// <summary>Plays the voice of the current line in a radio show.</summary>
public sealed class RadioVoiceManager : Component
{
    private SoundUlvoVoicePlayer? player;

    /// <summary>Whether a voice has started and not yet ended. Also true while it is paused.</summary>
    public bool IsPlaying => player.Exists() && player.IsPlaying;

    public bool IsPaused => player.Exists() && player.IsPaused;

    /// <returns>False if the voice's sound is missing.</returns>
    public bool Play(string voiceId, string characterId)
    {
        Stop();
        player = int.TryParse(characterId, out var character) ? CharacterVoiceService.Instance.PlayForCharacterId(voiceId, character) : null;
        return player is not null;
    }

    public void Pause()
    {
        if (IsPlaying) player!.Pause();
    }

    public void UnPause()
    {
        if (IsPaused) player!.UnPause();
    }

    public void Stop()
    {
        UnPause();
        if (IsPlaying) player!.Stop();
        player = null;
    }

    /// <summary>Stops the voice when the screen is destroyed.</summary>
    protected override void OnDestroy() => Stop();
}
