namespace Tivane;

/// <summary>Gives the other parts of the game access to the options that the player has chosen.</summary>
public static class OptionHelper
{
    /// <summary>The initial volume of each sound group, on a scale from 0 to 10.</summary>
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

    /// <summary>Returns how fast texts appear, in seconds for each character.</summary>
    /// <param name="type">The speed; <see cref="TextSpeedType.None"/> for the one that the player has chosen in the options.</param>
    public static float GetTextSpeed(TextSpeedType type)
    {
        if (textSpeeds.TryGetValue(type, out var seconds)) return seconds;
        return textSpeeds.GetValueOrDefault((TextSpeedType)(Cached?.TextDisplaySpeed ?? 0), textSpeeds[TextSpeedType.Normal]);
    }

    /// <summary>Returns the volume of a sound group, from 0 to 1. A muted group has volume 0.</summary>
    /// <param name="group">The name of a <see cref="SoundUlvoConfig.Group"/>. Any other text counts as Se.</param>
    public static float GetVolume(string group) => SoundVolume.Of(group);

    /// <summary>Always returns false, as a muted sound group is played with volume 0 instead.</summary>
    public static bool IsMute(string group) => false;

    /// <summary>Applies the volume settings to all existing sound players.</summary>
    public static void SetApplyVolume()
    {
        foreach (var group in Enum.GetNames<SoundUlvoConfig.Group>()) SetApplyVolume(group);
    }

    public static void SetApplyVolume(string group) => SoundVolume.Apply(group);

    /// <summary>
    /// Returns a copy of the options that the player can change, for a request to "setting/update". The options must have been loaded from the server
    /// before.
    /// </summary>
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
