namespace Tivane;

/// <summary>Plays sound effects outside of live shows.</summary>
public sealed class SoundUlvoSePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.Se);
}
