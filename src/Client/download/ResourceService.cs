using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Knows how much has to be fetched for what the player is about to do, and asks first. After each view it tidies up.</summary>
public sealed class ResourceService : SingletonComponent<ResourceService>
{
    /// <summary>Does something at once when all that it needs is on this device, or else when the player agrees to the download.</summary>
    public void ConfirmIfAssetDownload(string[] assetBundleNames, string[] verdoNames, Action? onAction, Action? onCancel = null)
    {
        // The tutorial's first part plays what the content server has, not what came with the application.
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

    /// <summary>Of packages with all that they depend on, each once.</summary>
    public long GetAsseBundlesSize(string[] assetBundleNames) => ContentSize.OfPackages(WithDependencies(assetBundleNames));

    /// <summary>Of those among them that need no download.</summary>
    /// <param name="assetBundleNames">The same names.</param>
    /// <param name="isEmbedOrNewVersion">The copies that came with the application will do while they are not outdated.</param>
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
        var tidying = StartStep(AssetBundleHelper.UnloadUnusedAssets());
        // A screen that follows need not wait for it, unless it comes under a loading screen because it needs all the memory.
        if (!ViewChangeEffectService.Instance.IsChangingInSight) yield return tidying;
    }

    private static List<string> WithDependencies(string[] assetBundleNames)
    {
        var service = AssetBundleService.Instance;
        var names = new List<string>();
        foreach (var name in assetBundleNames) AssetBundleHelper.GetDependencyAssetBundleNames(name, service.AssetIndex, names, service.ActiveVariants);
        return names;
    }
}
