namespace Tivane;

/// <summary>The settings that the player has chosen on the options screen. The server stores them separately for each platform.</summary>
public abstract class OptionSettingsBaseStruct(PlatformType platformType) : BaseStruct
{
    public PlatformType PlatformType = platformType;

    /// <summary>How fast the texts of stories appear, from 1 (very slow) to 5 (at once).</summary>
    public int TextDisplaySpeed;
    public int NotesSpeed;
    public int HitTestAdjustment;
    public bool ShouldDoLiveStaging;
    public bool ShouldDisplayLane;
    public LiveStagingType LiveStagingType;
    public bool IsShowStagingCharacter;
    public bool IsShowStagingMonitor;
    public bool IsShowStagingParticle;
    public bool IsShowStagingCyalume;

    /// <summary>
    /// The resolution of the stage's picture during a song, in tenths. 0 means that nothing has been chosen, which gives the full resolution.
    /// </summary>
    public int TextureQuality;
    public bool IsMute;
    public int NotesSound;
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
