namespace Tivane;

/// <summary>Voices outside of the live.</summary>
public sealed class SoundUlvoVoicePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.Voice);

    protected override void PlayToInternal()
    {
        base.PlayToInternal();
        if (BgmService.IsValid) BgmService.Instance.StepBack();
    }
}
