namespace Tivane;

/// <summary>The live's own effects.</summary>
public sealed class SoundUlvoLiveSePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.LiveSe);
}
