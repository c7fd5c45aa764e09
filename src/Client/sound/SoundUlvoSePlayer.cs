namespace Tivane;

/// <summary>Sound effects outside of the live.</summary>
public sealed class SoundUlvoSePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.Se);
}
