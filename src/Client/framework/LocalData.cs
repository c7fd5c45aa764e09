namespace Tivane;

/// <summary>Settings that belong to the device and not to the player's account.</summary>
public sealed class LocalData
{
    /// <summary>When the player last confirmed their age for the limit of payments.</summary>
    public string SaveChangeMonthTime = "";

    public int BgmVolume = OptionHelper.defaultVolume;
    public int SeVolume = OptionHelper.defaultVolume;
    public int VoiceVolume = OptionHelper.defaultVolume;
    public bool IsMuteBgm;
    public bool IsMuteSe;
    public bool IsMuteVoice;
    public int LiveBgmVolume = OptionHelper.defaultVolume;
    public int LiveSeVolume = OptionHelper.defaultVolume;
    public int LiveVoiceVolume = OptionHelper.defaultVolume;
    public bool IsMuteLiveBgm;
    public bool IsMuteLiveSe;
    public bool IsMuteLiveVoice;

    /// <summary>A sound group's step of ten.</summary>
    public ref int VolumeOf(SoundUlvoConfig.Group group)
    {
        switch (group)
        {
            case SoundUlvoConfig.Group.Bgm: return ref BgmVolume;
            case SoundUlvoConfig.Group.Voice: return ref VoiceVolume;
            case SoundUlvoConfig.Group.LiveBgm: return ref LiveBgmVolume;
            case SoundUlvoConfig.Group.LiveSe: return ref LiveSeVolume;
            case SoundUlvoConfig.Group.LiveVoice: return ref LiveVoiceVolume;
            default: return ref SeVolume;
        }
    }

    public ref bool MuteOf(SoundUlvoConfig.Group group)
    {
        switch (group)
        {
            case SoundUlvoConfig.Group.Bgm: return ref IsMuteBgm;
            case SoundUlvoConfig.Group.Voice: return ref IsMuteVoice;
            case SoundUlvoConfig.Group.LiveBgm: return ref IsMuteLiveBgm;
            case SoundUlvoConfig.Group.LiveSe: return ref IsMuteLiveSe;
            case SoundUlvoConfig.Group.LiveVoice: return ref IsMuteLiveVoice;
            default: return ref IsMuteSe;
        }
    }
}
