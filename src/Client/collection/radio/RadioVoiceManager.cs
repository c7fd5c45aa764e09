namespace Tivane;

/// <summary>The voice of the line that is being said on the radio.</summary>
public sealed class RadioVoiceManager : Component
{
    private SoundUlvoVoicePlayer? player;

    /// <summary>Also while it is paused.</summary>
    public bool IsPlaying => player.Exists() && player.IsPlaying;

    public bool IsPaused => player.Exists() && player.IsPaused;

    /// <returns>False when there is nothing to be heard of it.</returns>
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

    /// <summary>Nobody talks on when the screen has gone.</summary>
    protected override void OnDestroy() => Stop();
}
