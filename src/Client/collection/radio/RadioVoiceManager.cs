namespace Tivane;

/// <summary>The voice of the line that is being said on the radio.</summary>
public sealed class RadioVoiceManager : Component
{
    private SoundUlvoVoicePlayer? player;

    public bool IsPlaying => player.Exists() && player.IsPlaying;

    public bool IsPaused => player.Exists() && player.IsPaused;

    /// <summary>A line was heard to its end.</summary>
    public bool IsFinished => player.Exists() && !player.IsPlaying;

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
