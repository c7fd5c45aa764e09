namespace Tivane.SampleServer;

/// <summary>The settings that a player has made in the options, for each platform separately.</summary>
internal sealed class Choices
{
    public Dictionary<PlatformType, UserOptionSettingsStruct> Options = [];
}

internal sealed class Options : Area
{
    [Path("setting/get")]
    public UserOptionSettingsStruct Get(UserOptionSettingsStruct request) => ChosenFor(request.PlatformType);

    [Path("setting/default")]
    public DefaultOptionSettingsStruct Default(DefaultOptionSettingsStruct request) =>
        Copy(Defaults, new DefaultOptionSettingsStruct(request.PlatformType));

    [Path("setting/update")]
    public UpdateUserOptionSettingsStruct Update(UpdateUserOptionSettingsStruct request)
    {
        Of<Choices>().Options[request.PlatformType] = WithStaging(Copy(request, ChosenFor(request.PlatformType)));
        return request;
    }

    [CachedByClient, WithMasterData]
    public UserOptionSettingsStruct Current() => ChosenFor(Call.Platform);

    private OptionSettingsBaseStruct Defaults => Master.Of<DefaultOptionSettingsStruct>()[0];

    private UserOptionSettingsStruct ChosenFor(PlatformType platform) =>
        Of<Choices>().Options.GetValueOrDefault(platform) ?? DefaultsFor(platform);

    private UserOptionSettingsStruct DefaultsFor(PlatformType platform) => Copy(Defaults, new UserOptionSettingsStruct(platform)
    {
        ShouldDoLiveStaging = Defaults.ShouldDoLiveStaging,
        IsShowStagingCharacter = Defaults.IsShowStagingCharacter,
        IsShowStagingMonitor = Defaults.IsShowStagingMonitor,
        IsShowStagingParticle = Defaults.IsShowStagingParticle,
        IsShowStagingCyalume = Defaults.IsShowStagingCyalume,
        TextureQuality = Defaults.TextureQuality,
    });

    /// <summary>Derives the settings for single parts of the stage from the only one that players can change, the level of stage effects.</summary>
    private static UserOptionSettingsStruct WithStaging(UserOptionSettingsStruct options)
    {
        var isRich = options.LiveStagingType != LiveStagingType.Poor;
        options.IsShowStagingMonitor = options.IsShowStagingParticle = options.IsShowStagingCyalume = isRich;
        options.IsShowStagingCharacter = true;
        return options;
    }

    /// <summary>
    /// Copies only the settings that players can change. For the others, clients always send false, which would leave the stage empty.
    /// </summary>
    private static T Copy<T>(OptionSettingsBaseStruct from, T to) where T : OptionSettingsBaseStruct
    {
        to.TextDisplaySpeed = from.TextDisplaySpeed;
        to.NotesSpeed = from.NotesSpeed;
        to.HitTestAdjustment = from.HitTestAdjustment;
        to.LiveStagingType = from.LiveStagingType;
        to.ShouldDisplayLane = from.ShouldDisplayLane;
        to.IsMute = from.IsMute;
        to.NotesSound = from.NotesSound;
        to.WasNotifyWhenRecovery = from.WasNotifyWhenRecovery;
        to.WasNotifyWhenQuest = from.WasNotifyWhenQuest;
        to.WasNotifyWhenEvent = from.WasNotifyWhenEvent;
        return to;
    }
}
