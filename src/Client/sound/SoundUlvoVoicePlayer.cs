namespace Tivane;

/// <summary>Plays voices outside of live shows. The background music is quieter meanwhile.</summary>
public sealed class SoundUlvoVoicePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.Voice);

    protected override void PlayToInternal()
    {
        base.PlayToInternal();
        if (BgmService.IsValid) BgmService.Instance.LowerUnderVoices();
    }
}
