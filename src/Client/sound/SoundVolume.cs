using Group = Tivane.SoundUlvoConfig.Group;

namespace Tivane;

/// <summary>How loud each sound group is on this device.</summary>
public static class SoundVolume
{
    /// <summary>Until the device's settings are there.</summary>
    private const float Usual = 0.5f;

    /// <summary>A group's step of ten.</summary>
    public static ref int VolumeOf(this LocalData data, Group group)
    {
        switch (group)
        {
            case Group.Bgm: return ref data.BgmVolume;
            case Group.Voice: return ref data.VoiceVolume;
            case Group.LiveBgm: return ref data.LiveBgmVolume;
            case Group.LiveSe: return ref data.LiveSeVolume;
            case Group.LiveVoice: return ref data.LiveVoiceVolume;
            default: return ref data.SeVolume;
        }
    }

    public static ref bool MuteOf(this LocalData data, Group group)
    {
        switch (group)
        {
            case Group.Bgm: return ref data.IsMuteBgm;
            case Group.Voice: return ref data.IsMuteVoice;
            case Group.LiveBgm: return ref data.IsMuteLiveBgm;
            case Group.LiveSe: return ref data.IsMuteLiveSe;
            case Group.LiveVoice: return ref data.IsMuteLiveVoice;
            default: return ref data.IsMuteSe;
        }
    }

    /// <summary>From 0 to 1: the player's step, or silence while the group is muted.</summary>
    /// <param name="group">The name of a group; any other text reads as Se.</param>
    public static float Of(string group)
    {
        if (!LocalDataService.IsValid || LocalDataService.Instance.Data is not { } data) return Usual;
        if (!Enum.TryParse<Group>(group, out var known)) known = Group.Se;
        return data.MuteOf(known) ? 0 : data.VolumeOf(known) / 10f;
    }

    /// <summary>Brings the group's living players to its volume.</summary>
    public static void Apply(string group)
    {
        foreach (var player in SoundUlvoService.Instance.GetSoundPlayers(group)) player.Volume = Of(group);
    }
}
