namespace Tivane;

/// <summary>Methods that play sounds. Scene files bind them to events, such as the click of a button.</summary>
public sealed class SoundFunction : Component
{
    /// <summary>The sound effect that was started last, and the frame in which that happened.</summary>
    private static (SoundUlvoSePlayer? Player, int Frame) latest;

    public void PlayBgm(string cueName) => BgmService.Instance.Play(cueName, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    public void PlayBgmNotLoop(string cueName) => BgmService.Instance.Play(cueName, false, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    /// <summary>
    /// Plays a sound effect. If several objects start the same effect in one frame, it is played only once, because the copies would add up to a much
    /// louder sound.
    /// </summary>
    public void PlaySe(int seId)
    {
        if (latest.Frame == Game.Time.Frame && latest.Player.Exists() && latest.Player.CueName == SoundHelper.GetSeCueName(seId)) return;
        latest = (SoundHelper.PlaySeOneShot(this, seId), Game.Time.Frame);
    }

    public void PlaySeByName(string cueName) => SoundHelper.PlaySeOneShot(this, cueName);

    /// <summary>Plays a voice line without stopping another one, because no idol has the id 0.</summary>
    public void PlayVoice(string cueName) => CharacterVoiceService.Instance.Play(cueName, 0);
}
