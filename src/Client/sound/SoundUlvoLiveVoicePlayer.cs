namespace Tivane;

/// <summary>Plays the idols' calls in live shows, which have a volume setting of their own.</summary>
public sealed class SoundUlvoLiveVoicePlayer : SoundUlvoPlayerBase
{
    public override string Group => nameof(SoundUlvoConfig.Group.LiveVoice);
}
