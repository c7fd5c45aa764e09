namespace Tivane;

/// <summary>Sounds for scene files to bind to the events of controls.</summary>
public sealed class SoundFunction : Component
{
    public void PlayBgm(string cueName) => BgmService.Instance.Play(cueName, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    public void PlayBgmNotLoop(string cueName) => BgmService.Instance.Play(cueName, false, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);

    public void PlaySe(int seId) => SoundHelper.PlaySeOneShot(this, seId);

    public void PlaySeByName(string cueName) => SoundHelper.PlaySeOneShot(this, cueName);

    public void PlayVoice(string cueName) => CharacterVoiceService.Instance.Play(cueName, 0);
}
