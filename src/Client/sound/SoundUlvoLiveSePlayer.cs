namespace Tivane;

/// <summary>Plays the sound effects of live shows, which have a volume setting of their own.</summary>
public sealed class SoundUlvoLiveSePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.LiveSe);
}
