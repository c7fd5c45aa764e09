using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Brings the game up from its start-up scene.</summary>
public sealed class BootstrapKernel : Kernel
{
    /// <summary>Folders of the data that comes with the application.</summary>
    public static readonly string EmbedAssetBundlesDirectory = "EmbedAssetBundles", EmbedVerdosDirectory = "EmbedVerdos";

    /// <summary>How much downloaded packages may take on this device, in bytes.</summary>
    public static readonly long CachingSize = 512 << 20;

    [FromScene] private string firstView = "";

    /// <summary>What a developer wants to look at instead of the game's first view.</summary>
    public static string? ViewAlone { get; set; }

    /// <summary>Takes the configured address of the environment list, which may be empty, and gives the one to ask.</summary>
    public static Func<string, string> ChooseEnvironmentUrl { get; set; } = static configured => configured;

    /// <summary>True once the start-up is over; nothing but this marks its end.</summary>
    public bool IsSetuped { get; private set; }

    /// <summary>Starts the whole client anew.</summary>
    public void ReloadBootstrap() => StartStep(ReloadCoroutine());

    public IEnumerator ReloadCoroutine()
    {
        Game.Tweens.CancelAll();
        AssetBundleService.Instance.Unload(unloadAllLoadedObjects: false);
        BindoraService.Instance.UnbindVerdo();
        yield return AssetBundleHelper.UnloadUnusedAssets();
        yield return Game.Scenes.Load(Object.Scene.Path, SceneMode.Replace);
    }

    public override IEnumerator OnSetup()
    {
        StartStep(KernelSetup());
        yield break;
    }

    /// <summary>Chooses the servers that the client talks to.</summary>
    public IEnumerator SetupEnvironment() => EnvironmentSelection.Run();

    /// <summary>Makes the content known that comes in packages and packs.</summary>
    public IEnumerator SetupAssetBundle() => ContentSetup.Run(Get<CueSheetLoader>());

    private IEnumerator KernelSetup()
    {
        Game.Log.IsOutputOn = ConfigService.Instance.Config.IsOutputDebugLog;
        yield return Wait.Until(static () => InputService.Instance.IsInitialized);
        Game.PackageCache.Limit = CachingSize;
        // Loose content is there at once.
        if (!Game.Loop.Options.IsPackaged) ViewByName.Open(ViewAlone ?? firstView);
        if (EnvironmentSelection.Url.Length > 0) yield return SetupEnvironment();
        if (Game.Loop.Options.IsPackaged) yield return SetupAssetBundle();
        yield return LoadingService.Instance.SetupLoading();
        yield return ViewChangeEffectService.Instance.Setup();
        if (Game.Loop.Options.IsPackaged) ViewByName.Open(ViewAlone ?? firstView);
        IsSetuped = true;
    }
}
