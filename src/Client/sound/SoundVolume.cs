using Group = Tivane.SoundUlvoConfig.Group;

namespace Tivane;

/// <summary>The volume settings of each group of sounds, which are stored on the device.</summary>
public static class SoundVolume
{
    /// <summary>Volume until the device's settings have been loaded.</summary>
    private const float Usual = 0.5f;

    /// <summary>The group's volume setting, from 0 to 10.</summary>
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

    /// <summary>Returns a group's volume from 0 to 1. 0 if the group is muted.</summary>
    /// <param name="group">Name of a member of <see cref="SoundUlvoConfig.Group"/>. Any other text counts as Se.</param>
    public static float Of(string group)
    {
        if (!LocalDataService.IsValid || LocalDataService.Instance.Data is not { } data) return Usual;
        if (!Enum.TryParse<Group>(group, out var known)) known = Group.Se;
        return data.MuteOf(known) ? 0 : data.VolumeOf(known) / 10f;
    }

    /// <summary>Sets all existing players of a group to the group's volume setting. Called after the setting has been changed.</summary>
    public static void Apply(string group)
    {
        foreach (var player in SoundUlvoService.Instance.GetSoundPlayers(group)) player.Volume = Of(group);
    }
}
