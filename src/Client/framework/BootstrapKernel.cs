using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Brings the game up from its start-up scene.</summary>
public sealed class BootstrapKernel : Kernel
{
    /// <summary>Folders of the data that comes with the application.</summary>
    public static readonly string EmbedAssetBundlesDirectory = "EmbedAssetBundles", EmbedVerdosDirectory = "EmbedVerdos";

    [FromScene] private string firstView = "";

    /// <summary>What a developer wants to look at instead of the game's first view.</summary>
    public static string? ViewAlone { get; set; }

    /// <summary>The list of environments to ask instead of the configured one.</summary>
    public static string? EnvironmentUrl { get; set; }

    /// <summary>True once the start-up is over; nothing but this marks its end.</summary>
    public bool IsSetuped { get; private set; }

    /// <summary>Starts the whole client anew.</summary>
    public void ReloadBootstrap() => StartStep(ReloadCoroutine());

    public IEnumerator ReloadCoroutine()
    {
        Game.Tweens.CancelAll();
        yield return Game.Scenes.Load(Object.Scene.Path, SceneMode.Replace);
    }

    public override IEnumerator OnSetup()
    {
        StartStep(KernelSetup());
        yield break;
    }

    /// <summary>Chooses the servers that the client talks to.</summary>
    public IEnumerator SetupEnvironment() => EnvironmentSelection.Run();

    private IEnumerator KernelSetup()
    {
        Game.Log.IsOutputOn = ConfigService.Instance.Config.IsOutputDebugLog;
        yield return Wait.Until(static () => InputService.Instance.IsInitialized);
        ViewByName.Open(ViewAlone ?? firstView);
        if (EnvironmentSelection.Url.Length > 0) yield return SetupEnvironment();
        yield return LoadingService.Instance.SetupLoading();
        yield return ViewChangeEffectService.Instance.Setup();
        IsSetuped = true;
    }
}
