namespace Tivane;

/// <summary>Sound effects outside of the live.</summary>
public sealed class SoundUlvoSePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.Se);

    public override bool Play()
    {
        MivraAtomSource.IsLowLatency = true;
        return base.Play();
    }
}
