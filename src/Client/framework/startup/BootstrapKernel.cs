using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Starts the game: opens the first view, selects the servers and loads the first content.</summary>
public sealed class BootstrapKernel : Kernel
{
    /// <summary>The folders of the asset packages and of the sound and movie packs that are built into the application.</summary>
    public static readonly string EmbedAssetBundlesDirectory = "EmbedAssetBundles", EmbedVerdosDirectory = "EmbedVerdos";

    /// <summary>The maximum size of the cache for downloaded asset packages, in bytes.</summary>
    public static readonly long CachingSize = 512 << 20;

    /// <summary>The number of tweens, and of sequences, for which memory is allocated in advance.</summary>
    private const int TweenCount = 512;

    private const string ScenarioTestView = "Tivane/View/Debug/DebugScenarioView" + SceneFile.Extension;

    private bool isReloading;
    private Step? setup;

    /// <summary>True once the whole start-up has succeeded.</summary>
    public bool IsSetuped { get; private set; }

    /// <summary>Restarts the whole client from the start-up scene.</summary>
    public void ReloadBootstrap() => StartStep(ReloadCoroutine());

    public IEnumerator ReloadCoroutine()
    {
        // The button for the restart can be pressed again before the restart is complete.
        if (isReloading) yield break;
        isReloading = true;
        // This lock is never released: the start-up scene creates a new input service.
        InputService.Instance.Lock();
        // A scene that is still being loaded needs its asset packages, which are unloaded below.
        while (Game.Scenes.IsLoading) yield return null;
        // Stops all running operations. They would look for assets in packages that are unloaded now, and replies would be passed to closed screens.
        setup?.Stop();
        ViewService.Instance.StopSteps();
        APIService.Instance.StopSteps();
        Game.Tweens.CancelAll();
        foreach (var view in ViewService.Instance.GetViews<TivaneViewBase>()) view.Object.Active = false;
        AssetBundleService.Instance.Unload(unloadAllLoadedObjects: false);
        AssetBundleService.Instance.StopSteps();
        BindoraService.Instance.UnbindVerdo();
        yield return AssetBundleHelper.UnloadUnusedAssets();
        yield return Game.Scenes.Load(Object.Scene.Path, SceneMode.Replace);
    }

    public override IEnumerator OnSetup()
    {
        setup = StartStep(KernelSetup());
        yield break;
    }

    /// <summary>Selects the game server and the content server to use.</summary>
    public IEnumerator SetupEnvironment() => EnvironmentSelection.Run();

    /// <summary>Loads the indexes of asset packages and of sound and movie packs, and the content that is built into the application.</summary>
    public IEnumerator SetupAssetBundle() => ContentSetup.Run(Get<CueSheetLoader>());

    private IEnumerator KernelSetup()
    {
        Game.Log.IsOutputOn = ConfigService.Instance.Config.IsOutputDebugLog;
        Game.PackageCache.Limit = CachingSize;
        Game.Tweens.Prepare(TweenCount, TweenCount);
        TimeService.Instance.TimeZoneSecond = 0;
        // The input service locks the input while a view opens. It must be initialised first, or the first view would open without that lock.
        yield return Wait.Until(static () => InputService.Instance.IsInitialized);
        if (ClientOptions.Instance.OpenInstead is null) OpenFirstView();
        // Only tests have no address. They run without a server, and so without packages.
        if (EnvironmentSelection.Url.Length > 0)
        {
            yield return SetupEnvironment();
            yield return SetupAssetBundle();
        }
        yield return LoadingService.Instance.SetupLoading();
        yield return ViewChangeEffectService.Instance.Setup();
        IsSetuped = true;
        ClientOptions.Instance.OpenInstead?.Invoke();
    }

    /// <summary>Opens the splash screen, which covers the rest of the start-up and then opens the title screen.</summary>
    private void OpenFirstView()
    {
        var config = ConfigService.Instance.Config;
        if (config is { IsDevelopment: true, IsScenarioPlayerMode: true }) StartStep(DebugAddViewCoroutine(ScenarioTestView));
        else ViewService.Instance.AddView(new SplashView.Context());
    }

    private IEnumerator DebugAddViewCoroutine(string viewName)
    {
        yield return Wait.Until(() => IsSetuped);
        ViewService.Instance.AddView(viewName, null);
    }
}
