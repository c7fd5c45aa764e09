namespace Tivane;

/// <summary>Settings that are stored on the device, not in the player's account.</summary>
public sealed class LocalData
{
    /// <summary>The initial volume of every sound group, on a scale from 0 to 10.</summary>
    public const int DefaultVolume = 5;

    /// <summary>When the player last confirmed their age for the monthly payment limit, as a date text. Empty if never.</summary>
    public string SaveChangeMonthTime = "";

    // Volumes (0 to 10) and mute switches of the groups of sounds. Those with "Live" in their name apply during a song, the others everywhere else.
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
