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
}
