namespace Tivane;

/// <summary>What the player has chosen in the options, for each platform by itself.</summary>
public abstract class OptionSettingsBaseStruct(PlatformType platformType) : BaseStruct
{
    public PlatformType PlatformType = platformType;

    /// <summary>Choices of texts and sounds count from 1.</summary>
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

    /// <summary>In tenths; 0 when nothing is chosen.</summary>
    public int TextureQuality;
    public bool IsMute;
    public int NotesSound;
    public bool WasNotifyWhenRecovery;
    public bool WasNotifyWhenQuest;
    public bool WasNotifyWhenEvent;

    public override string Key => PlatformType.ToString();
}

/// <summary>The options as they are.</summary>
public sealed class UserOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public UserOptionSettingsStruct() : this(default) { }
}

/// <summary>The options as they are at first.</summary>
public sealed class DefaultOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public DefaultOptionSettingsStruct() : this(default) { }
}

/// <summary>The options as they are to be.</summary>
public sealed class UpdateUserOptionSettingsStruct(PlatformType platformType) : OptionSettingsBaseStruct(platformType)
{
    public UpdateUserOptionSettingsStruct() : this(default) { }
}
