using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Calculates the size of packages and packs in bytes, from the indexes of the content server. Those that aren't in the index count as 0.
/// </summary>
internal static class ContentSize
{
    public static long OfPackages(IEnumerable<string> assetBundleNames) =>
        assetBundleNames.Sum(static name => AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name)?.FileSize ?? 0);

    public static long OfPacks(IEnumerable<string> verdoNames) =>
        verdoNames.Sum(static name => BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)?.FileSize ?? 0);

    /// <summary>Converts a download size to megabytes with two decimals, for display.</summary>
    public static double InMegabytes(long bytes) => Math.Round((double)((float)bytes / (1 << 20)), 2);
}
