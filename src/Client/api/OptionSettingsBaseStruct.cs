namespace Tivane;

/// <summary>The settings that the player has chosen on the options screen. The server stores them separately for each platform.</summary>
public abstract class OptionSettingsBaseStruct(PlatformType platformType) : BaseStruct
{
    public PlatformType PlatformType = platformType;

    /// <summary>How fast the texts of stories appear, from 1 (very slow) to 5 (at once).</summary>
    public int TextDisplaySpeed;

    /// <summary>How fast notes approach, from 1 (3.5 seconds until they arrive) to 7 (0.5 seconds).</summary>
    public int NotesSpeed;

    /// <summary>The player's timing offset in steps of 2 ms. If it is positive, notes have to be touched earlier.</summary>
    public int HitTestAdjustment;

    /// <summary>Not read by the client.</summary>
    public bool ShouldDoLiveStaging;
    public bool ShouldDisplayLane;
    public LiveStagingType LiveStagingType;
    public bool IsShowStagingCharacter;
    public bool IsShowStagingMonitor;
    public bool IsShowStagingParticle;

    /// <summary>Whether the audience's glow sticks are shown.</summary>
    public bool IsShowStagingCyalume;

    /// <summary>
    /// The resolution of the stage's picture during a song, in tenths. 0 means that nothing has been chosen, which gives the full resolution.
    /// </summary>
    public int TextureQuality;

    /// <summary>Whether voices are muted. The client only writes this; it reads the setting in <see cref="LocalData"/>.</summary>
    public bool IsMute;

    /// <summary>The choice of sound effects for touched notes, starting at 1.</summary>
    public int NotesSound;

    // Whether the device notifies the player when stamina is full again, when there are new offers, and about events.
    public bool WasNotifyWhenRecovery;
    public bool WasNotifyWhenQuest;
    public bool WasNotifyWhenEvent;

    public override string Key => PlatformType.ToString();
}

/// <summary>The player's current settings.</summary>
public sealed class UserOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public UserOptionSettingsStruct() : this(default) { }
}

/// <summary>The settings with which every player begins.</summary>
public sealed class DefaultOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public DefaultOptionSettingsStruct() : this(default) { }
}

/// <summary>The new settings that the client sends to the server.</summary>
public sealed class UpdateUserOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public UpdateUserOptionSettingsStruct() : this(default) { }
}
