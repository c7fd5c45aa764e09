namespace Tivane;

/// <summary>The volumes that the player has chosen, group by group.</summary>
public static class OptionHelper
{
    /// <summary>The step of ten at which every group begins.</summary>
    public const int defaultVolume = 5;

    /// <summary>A group's volume from 0 to 1: the player's step, or silence while it is muted.</summary>
    /// <param name="group">The name of a <see cref="SoundUlvoConfig.Group"/>; any other text reads as Se.</param>
    public static float GetVolume(string group)
    {
        if (!LocalDataService.IsValid || LocalDataService.Instance.Data is not { } data) return 0.5f;
        var (step, isMute) = group switch
        {
            nameof(SoundUlvoConfig.Group.Bgm) => (data.BgmVolume, data.IsMuteBgm),
            nameof(SoundUlvoConfig.Group.Voice) => (data.VoiceVolume, data.IsMuteVoice),
            nameof(SoundUlvoConfig.Group.LiveBgm) => (data.LiveBgmVolume, data.IsMuteLiveBgm),
            nameof(SoundUlvoConfig.Group.LiveSe) => (data.LiveSeVolume, data.IsMuteLiveSe),
            nameof(SoundUlvoConfig.Group.LiveVoice) => (data.LiveVoiceVolume, data.IsMuteLiveVoice),
            _ => (data.SeVolume, data.IsMuteSe),
        };
        return isMute ? 0 : step / 10f;
    }

    /// <summary>Brings all living players to the volumes of the settings.</summary>
    public static void SetApplyVolume()
    {
        foreach (var group in Enum.GetNames<SoundUlvoConfig.Group>()) SetApplyVolume(group);
    }

    public static void SetApplyVolume(string group)
    {
        foreach (var player in SoundUlvoService.Instance.GetSoundPlayers(group)) player.Volume = GetVolume(group);
    }
}
