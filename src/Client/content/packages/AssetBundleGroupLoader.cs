using System.Collections;
using System.Text.RegularExpressions;

namespace QIR.CORVANTE;

/// <summary>
/// Downloads a group of asset packages before the player needs them: packages with given names, packages whose names match a pattern, and all
/// packages on which these depend. The object must also have a <see cref="QIR.CORVANTE.HttpRequestHandler"/>.
/// </summary>
[Requires(typeof(HttpRequestHandler))]
public sealed class AssetBundleGroupLoader : Component
{
    [FromScene] private List<string> assetBundleNames = [];

    // The misspelt name can't be corrected, because template files contain it.
    [FromScene] private List<string> assetBubdlePatterns = [];
    [FromScene] private bool isEmbedOrNewVersion;
    private HttpRequestHandler? httpRequestHandler;
    private Step[] loads = [];

    public List<string> AssetBundleNames => assetBundleNames;

    /// <summary>Regular expressions. All packages of the content server whose names match one of them belong to the group.</summary>
    public List<string> AssetBubdlePatterns => assetBubdlePatterns;

    /// <summary>
    /// Whether newer versions of built-in packages are downloaded, and a built-in package without a newer version counts as needing no download. If
    /// not, <see cref="Load"/> uses built-in packages as long as they suffice, even outdated ones; only packages in the download cache count as
    /// needing no download.
    /// </summary>
    public bool IsEmbedOrNewVersion => isEmbedOrNewVersion;

    public HttpRequestHandler HttpRequestHandler => httpRequestHandler ??= Get<HttpRequestHandler>()!;

    /// <summary>
    /// Sum of the progress of all requested packages, each from 0 to 1. A package that the server doesn't have counts as 1; one that failed because
    /// of a lost connection or a full disk stays below 1.
    /// </summary>
    public float TotalProgress => HttpRequestHandler.TotalProgress();

    /// <summary>
    /// Whether a package is still being loaded. <see cref="TotalProgress"/> may be complete earlier, because it counts both attempts of a package that
    /// is requested again after a failure.
    /// </summary>
    public bool IsLoading => Array.Exists(loads, static load => !load.HasEnded);

    /// <summary>Whether a package is missing because the server has replied with the HTTP status of a failure.</summary>
    public bool HasServerFailed => Array.Exists(GetAssetBundleDependencyNames(), AssetBundleService.Instance.HasServerFailed);

    public float RequestCount => HttpRequestHandler.RequestCount();

    /// <summary>Progress of the packages that have been requested so far, from 0 to 1.</summary>
    public float Progress => RequestCount > 0 ? TotalProgress / RequestCount : 0;

    /// <summary>The number of all packages that the group needs, including those that are already on the device.</summary>
    public int DownloadCount => GetAssetBundleDependencyNames().Length;

    /// <summary>Returns the names of the group's packages, each once, without the packages on which they depend.</summary>
    public string[] GetAssetBundleNames()
    {
        var known = AssetBundleService.Instance.AssetIndex.Index.Keys;
        return [.. assetBundleNames.Concat(assetBubdlePatterns.SelectMany(pattern => known.Where(name => Regex.IsMatch(name, pattern)))).Distinct()];
    }

    /// <summary>Returns the names of the group's packages and of all packages on which they depend, each once.</summary>
    public string[] GetAssetBundleDependencyNames()
    {
        var service = AssetBundleService.Instance;
        var names = new List<string>();
        foreach (var name in GetAssetBundleNames()) AssetBundleHelper.GetDependencyAssetBundleNames(name, service.AssetIndex, names, service.ActiveVariants);
        return [.. names.Distinct()];
    }

    /// <summary>Returns the names of those packages in <see cref="GetAssetBundleDependencyNames"/> that need no download.</summary>
    public string[] GetCachedAssetBundleDependencyNames() => [.. GetAssetBundleDependencyNames()
        .Select(static name => AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name))
        .Where(manifest => manifest is not null && AssetBundleHelper.IsUsable(manifest, isEmbedOrNewVersion))
        .Select(static manifest => manifest!.Name)];

    /// <summary>Starts loading all packages of the group and returns at once.</summary>
    public void Load() => loads = [.. GetAssetBundleNames().Select(name => StartStep(LoadOne(name)))];

    private IEnumerator LoadOne(string name)
    {
        var service = AssetBundleService.Instance;
        yield return isEmbedOrNewVersion ? service.LoadAssetBundleFromNewVersion(name, HttpRequestHandler) : service.LoadAssetBundle(name, HttpRequestHandler);
        service.ReportProblem(name);
    }
}
