using QIR.CORVANTE;

namespace Tivane;

/// <summary>Contains the group of content that a screen downloads, separately for each platform.</summary>
public sealed class GroupLoaderProvider : Component
{
    [FromScene] private PlatformGroupLoader[] groupLoaders = [];

    public AssetBundleGroupLoader GetAssetBundleGroupLoader() => GetPlatformGroupLoader().AssetBundleGroupLoader!;

    public VerdoGroupLoader GetVerdoGroupLoader() => GetPlatformGroupLoader().VerdoGroupLoader!;

    /// <summary>Returns how many bytes of the screen's content still have to be downloaded.</summary>
    public long GetDownloadSize() => GetVerdoSize() + GetAssetBundleSize();

    public void SetAssetBundleNames(List<string> assetBundleNames, List<string> assetBundlePatterns)
    {
        var loader = GetAssetBundleGroupLoader();
        Replace(loader.AssetBundleNames, assetBundleNames);
        Replace(loader.AssetBubdlePatterns, assetBundlePatterns);
    }

    public void SetVerdoNames(List<string> verdoNames, List<string> verdoPatterns)
    {
        var loader = GetVerdoGroupLoader();
        Replace(loader.VerdoNames, verdoNames);
        Replace(loader.VerdoPatterns, verdoPatterns);
    }

    private static void Replace(List<string> list, List<string> by)
    {
        // Copies the names first, because both parameters may be the same list.
        string[] next = [.. by];
        list.Clear();
        list.AddRange(next);
    }

    private PlatformGroupLoader GetPlatformGroupLoader() => Array.Find(groupLoaders, static entry => entry.PlatformType == PlatformHelper.PlatformType)
        ?? throw new InvalidOperationException($"{this} has nothing for {PlatformHelper.PlatformType}; add an entry to its groupLoaders.");

    private long GetVerdoSize() => GetDownloadVerdoSize() - GetCachedVerdoSize();

    private long GetAssetBundleSize() => GetDownloadAssetBundleSize() - GetCachedAssetBundleSize();

    // The next four methods return sizes in bytes: of all content in the group, and of the part that is already on the device.
    private long GetDownloadVerdoSize() => ContentSize.OfPacks(GetVerdoGroupLoader().GetVerdoNames());

    private long GetCachedVerdoSize() => ContentSize.OfPacks(GetVerdoGroupLoader().GetCachedVerdoNames());

    private long GetDownloadAssetBundleSize() => ContentSize.OfPackages(GetAssetBundleGroupLoader().GetAssetBundleDependencyNames());

    private long GetCachedAssetBundleSize() => ContentSize.OfPackages(GetAssetBundleGroupLoader().GetCachedAssetBundleDependencyNames());

    /// <summary>The packages and packs that the screen downloads on one platform.</summary>
    public sealed class PlatformGroupLoader
    {
        [FromScene] public PlatformType PlatformType = PlatformType.WebGl;
        [FromScene] public AssetBundleGroupLoader? AssetBundleGroupLoader;
        [FromScene] public VerdoGroupLoader? VerdoGroupLoader;
    }
}
