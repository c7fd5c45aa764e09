using QIR.CORVANTE;

namespace Tivane;

/// <summary>How many bytes packages and packs have, by the indexes of the content server. What those don't list has none.</summary>
internal static class ContentSize
{
    public static long OfPackages(IEnumerable<string> assetBundleNames) =>
        assetBundleNames.Sum(static name => AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name)?.FileSize ?? 0);

    public static long OfPacks(IEnumerable<string> verdoNames) =>
        verdoNames.Sum(static name => BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)?.FileSize ?? 0);

    /// <summary>For the player, in megabytes with two places; what is to be fetched is never nothing.</summary>
    public static double InMegabytes(long bytes) => Math.Max(Math.Round((double)((float)bytes / (1 << 20)), 2), 0.01);
}
