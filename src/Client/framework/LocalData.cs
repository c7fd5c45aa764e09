namespace Tivane;

/// <summary>Settings that belong to the device and not to the player's account.</summary>
public sealed class LocalData
{
    /// <summary>The step of ten at which every sound group begins.</summary>
    public const int DefaultVolume = 5;

    /// <summary>When the player last confirmed their age for the limit of payments.</summary>
    public string SaveChangeMonthTime = "";

    public int BgmVolume = DefaultVolume;
    public int SeVolume = DefaultVolume;
    public int VoiceVolume = DefaultVolume;
    public bool IsMuteBgm;
    public bool IsMuteSe;
    public bool IsMuteVoice;
    public int LiveBgmVolume = DefaultVolume;
    public int LiveSeVolume = DefaultVolume;
    public int LiveVoiceVolume = DefaultVolume;
    public bool IsMuteLiveBgm;
    public bool IsMuteLiveSe;
    public bool IsMuteLiveVoice;
}
