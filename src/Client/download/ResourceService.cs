using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Calculates download sizes and asks the player before a download. It also releases unused assets whenever a view has closed.</summary>
public sealed class ResourceService : SingletonComponent<ResourceService>
{
    /// <summary>
    /// Calls <paramref name="onAction"/> at once if all the content for it is on the device. Otherwise the player is asked first, and it is called if
    /// they agree to the download.
    /// </summary>
    public void ConfirmIfAssetDownload(string[] assetBundleNames, string[] verdoNames, Action? onAction, Action? onCancel = null)
    {
        // In the first part of the tutorial, content that is built into the application doesn't count as present.
        var isEmbedOrNewVersion = !TutorialService.IsTutorialPart1();
        var remaining = GetAsseBundlesSize(assetBundleNames) + GetVerdosSize(verdoNames)
            - GetCachedAsseBundlesSize(assetBundleNames, isEmbedOrNewVersion) - GetCachedVerdosSize(verdoNames, isEmbedOrNewVersion);
        if (remaining <= 0)
        {
            onAction?.Invoke();
            return;
        }
        ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Title019",
            BodyTextId = "Title020",
            BodyTextParameters = [ContentSize.InMegabytes(remaining)],
            OnYes = onAction,
            OnNo = onCancel,
            isDisplayBackground = true,
        });
    }

    /// <summary>Returns the size in bytes of the packages and of all packages that they depend on. Each package is counted once.</summary>
    public long GetAsseBundlesSize(string[] assetBundleNames) => ContentSize.OfPackages(WithDependencies(assetBundleNames));

    /// <summary>Returns the size in bytes of those packages and dependencies that don't have to be downloaded.</summary>
    /// <param name="assetBundleNames">The packages to check, together with all that they depend on.</param>
    /// <param name="isEmbedOrNewVersion">Whether copies that are built into the application count too, as long as they are up to date.</param>
    public long GetCachedAsseBundlesSize(string[] assetBundleNames, bool isEmbedOrNewVersion) =>
        ContentSize.OfPackages(WithDependencies(assetBundleNames).Where(name =>
            AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name) is { } manifest
                && AssetBundleHelper.IsUsable(manifest, isEmbedOrNewVersion)));

    public long GetVerdosSize(string[] verdoNames) => ContentSize.OfPacks(verdoNames);

    public long GetCachedVerdosSize(string[] verdoNames, bool isEmbedOrNewVersion) => ContentSize.OfPacks(verdoNames.Where(name =>
        BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name) is { } manifest && BindoraHelper.IsUsable(manifest, isEmbedOrNewVersion)));

    protected override IEnumerator OnInitialize()
    {
        yield return Wait.Until(static () => ViewService.IsValid);
        ViewService.Instance.OnViewDidRemove += OnViewDidRemove;
        yield return null;
    }

    private IEnumerator OnViewDidRemove(ViewRemoveContext context)
    {
        var unloading = StartStep(AssetBundleHelper.UnloadUnusedAssets());
        // A new screen fades in without waiting until the assets are released. Behind the loading screen it waits, because the next screen then needs
        // all the memory.
        if (!ViewChangeEffectService.Instance.IsChangingInSight) yield return unloading;
    }

    private static List<string> WithDependencies(string[] assetBundleNames)
    {
        var service = AssetBundleService.Instance;
        var names = new List<string>();
        foreach (var name in assetBundleNames) AssetBundleHelper.GetDependencyAssetBundleNames(name, service.AssetIndex, names, service.ActiveVariants);
        return names;
    }
}
