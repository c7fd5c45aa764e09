namespace Tivane;

/// <summary>The calls of the idols during a live.</summary>
public sealed class SoundUlvoLiveVoicePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.LiveVoice);
}
