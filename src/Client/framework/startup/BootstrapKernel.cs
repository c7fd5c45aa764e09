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

    /// <summary>How many tweens and sequences can run before more memory is needed.</summary>
    private const int TweenCount = 512;

    private const string ScenarioTestView = "Tivane/View/Debug/DebugScenarioView" + SceneFile.Extension;

    private bool isReloading;
    private Step? setup;

    /// <summary>Opens what a developer wants to look at instead of the game's first view.</summary>
    public static Action? OpenInstead { get; set; }

    /// <summary>Takes the configured address of the environment list, which may be empty, and gives the one to ask.</summary>
    public static Func<string, string> ChooseEnvironmentUrl { get; set; } = static configured => configured;

    /// <summary>True once the start-up is over; nothing but this marks its end.</summary>
    public bool IsSetuped { get; private set; }

    /// <summary>Starts the whole client anew.</summary>
    public void ReloadBootstrap() => StartStep(ReloadCoroutine());

    public IEnumerator ReloadCoroutine()
    {
        // The button that asks for it can be pressed again meanwhile.
        if (isReloading) yield break;
        isReloading = true;
        // For good: the start-up scene brings another input service.
        InputService.Instance.Lock();
        // What is being read needs its packages until then.
        while (Game.Scenes.IsLoading) yield return null;
        // What is on its way would look for its templates in packages that are gone, and an answer for its screen.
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

    /// <summary>Chooses the servers that the client talks to.</summary>
    public IEnumerator SetupEnvironment() => EnvironmentSelection.Run();

    /// <summary>Makes the content known that comes in packages and packs.</summary>
    public IEnumerator SetupAssetBundle() => ContentSetup.Run(Get<CueSheetLoader>());

    private IEnumerator KernelSetup()
    {
        Game.Log.IsOutputOn = ConfigService.Instance.Config.IsOutputDebugLog;
        Game.PackageCache.Limit = CachingSize;
        Game.Tweens.Prepare(TweenCount, TweenCount);
        TimeService.Instance.TimeZoneSecond = 0;
        // Who opens a view before the input service listens leaves a lock too few.
        yield return Wait.Until(static () => InputService.Instance.IsInitialized);
        if (OpenInstead is null) OpenFirstView();
        if (EnvironmentSelection.Url.Length > 0)
        {
            yield return SetupEnvironment();
            yield return SetupAssetBundle();
        }
        yield return LoadingService.Instance.SetupLoading();
        yield return ViewChangeEffectService.Instance.Setup();
        IsSetuped = true;
        OpenInstead?.Invoke();
    }

    /// <summary>The splash screen covers the rest of the start, and goes on to the title after it.</summary>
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
