namespace Tivane;

/// <summary>Sounds for scene files to bind to the events of controls.</summary>
public sealed class SoundFunction : Component
{
    /// <summary>What began last, and in which frame.</summary>
    private static (SoundUlvoSePlayer? Player, int Frame) latest;

    public void PlayBgm(string cueName) => BgmService.Instance.Play(cueName, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    public void PlayBgmNotLoop(string cueName) => BgmService.Instance.Play(cueName, false, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    /// <summary>Where several things move together, their sound is heard once: all at once would only be louder, up to a crash.</summary>
    public void PlaySe(int seId)
    {
        if (latest.Frame == Game.Time.Frame && latest.Player.Exists() && latest.Player.CueName == SoundHelper.GetSeCueName(seId)) return;
        latest = (SoundHelper.PlaySeOneShot(this, seId), Game.Time.Frame);
    }

    public void PlaySeByName(string cueName) => SoundHelper.PlaySeOneShot(this, cueName);

    public void PlayVoice(string cueName) => CharacterVoiceService.Instance.Play(cueName, 0);
}
