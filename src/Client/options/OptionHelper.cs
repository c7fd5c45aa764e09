namespace Tivane;

/// <summary>What the player has chosen in the options, as those need it who follow it.</summary>
public static class OptionHelper
{
    /// <summary>The step of ten at which every group begins.</summary>
    public const int defaultVolume = LocalData.DefaultVolume;

    private static readonly Dictionary<TextSpeedType, float> textSpeeds = new()
    {
        [TextSpeedType.VerySlow] = 0.1f,
        [TextSpeedType.Slow] = 0.075f,
        [TextSpeedType.Normal] = 0.05f,
        [TextSpeedType.Fast] = 0.025f,
        [TextSpeedType.Moment] = 0,
    };

    private static UserOptionSettingsStruct? Cached => UserService.IsValid ? UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() : null;

    /// <summary>Seconds for each character.</summary>
    /// <param name="type">None for the speed that the player has chosen.</param>
    public static float GetTextSpeed(TextSpeedType type)
    {
        if (textSpeeds.TryGetValue(type, out var seconds)) return seconds;
        return textSpeeds.GetValueOrDefault((TextSpeedType)(Cached?.TextDisplaySpeed ?? 0), textSpeeds[TextSpeedType.Normal]);
    }

    /// <summary>A group's volume from 0 to 1: the player's step, or silence while it is muted.</summary>
    /// <param name="group">The name of a <see cref="SoundUlvoConfig.Group"/>; any other text reads as Se.</param>
    public static float GetVolume(string group) => SoundVolume.Of(group);

    /// <summary>Players are never muted themselves: they get the volume 0.</summary>
    public static bool IsMute(string group) => false;

    /// <summary>Brings all living players to the volumes of the settings.</summary>
    public static void SetApplyVolume()
    {
        foreach (var group in Enum.GetNames<SoundUlvoConfig.Group>()) SetApplyVolume(group);
    }

    public static void SetApplyVolume(string group) => SoundVolume.Apply(group);

    /// <summary>The player's options as they are, to be changed and sent to "setting/update". They must have arrived from the server before.</summary>
    public static UpdateUserOptionSettingsStruct CreateUpdateUserOptionSettings()
    {
        var present = Cached ?? throw new InvalidOperationException("The player's options have not been fetched yet; ask for \"setting/get\" first.");
        return new(PlatformHelper.PlatformType)
        {
            TextDisplaySpeed = present.TextDisplaySpeed,
            NotesSpeed = present.NotesSpeed,
            HitTestAdjustment = present.HitTestAdjustment,
            LiveStagingType = present.LiveStagingType,
            ShouldDisplayLane = present.ShouldDisplayLane,
            IsMute = present.IsMute,
            NotesSound = present.NotesSound,
            WasNotifyWhenRecovery = present.WasNotifyWhenRecovery,
            WasNotifyWhenQuest = present.WasNotifyWhenQuest,
            WasNotifyWhenEvent = present.WasNotifyWhenEvent,
        };
    }
}
