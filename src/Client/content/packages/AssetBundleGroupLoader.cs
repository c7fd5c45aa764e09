using System.Collections;
using System.Text.RegularExpressions;

namespace QIR.CORVANTE;

/// <summary>
/// Fetches a group of packages before the player needs them: those named, those whose names match a pattern, and all that they depend on. A
/// <see cref="QIR.CORVANTE.HttpRequestHandler"/> lies beside it.
/// </summary>
[Requires(typeof(HttpRequestHandler))]
public sealed class AssetBundleGroupLoader : Component
{
    [FromScene] private List<string> assetBundleNames = [];
    [FromScene] private List<string> assetBubdlePatterns = [];
    [FromScene] private bool isEmbedOrNewVersion;
    private HttpRequestHandler? httpRequestHandler;

    public List<string> AssetBundleNames => assetBundleNames;

    /// <summary>Looked for anywhere in the names of all packages that the content server has.</summary>
    public List<string> AssetBubdlePatterns => assetBubdlePatterns;

    /// <summary>The copies that came with the program will do while they are not outdated.</summary>
    public bool IsEmbedOrNewVersion => isEmbedOrNewVersion;

    public HttpRequestHandler HttpRequestHandler => httpRequestHandler ??= Get<HttpRequestHandler>()!;

    /// <summary>
    /// A whole number for each package that is there, or that the server does not have. One that the connection has kept back never counts as whole.
    /// </summary>
    public float TotalProgress => HttpRequestHandler.TotalProgress();

    public float RequestCount => HttpRequestHandler.RequestCount();

    /// <summary>From 0 to 1, of what has been asked for so far.</summary>
    public float Progress => RequestCount > 0 ? TotalProgress / RequestCount : 0;

    public int DownloadCount => GetAssetBundleDependencyNames().Length;

    /// <summary>The group without what it depends on, each package once.</summary>
    public string[] GetAssetBundleNames()
    {
        var known = AssetBundleService.Instance.AssetIndex.Index.Keys;
        return [.. assetBundleNames.Concat(assetBubdlePatterns.SelectMany(pattern => known.Where(name => Regex.IsMatch(name, pattern)))).Distinct()];
    }

    /// <summary>The whole group, each package once.</summary>
    public string[] GetAssetBundleDependencyNames()
    {
        var service = AssetBundleService.Instance;
        var names = new List<string>();
        foreach (var name in GetAssetBundleNames()) AssetBundleHelper.GetDependencyAssetBundleNames(name, service.AssetIndex, names, service.ActiveVariants);
        return [.. names.Distinct()];
    }

    /// <summary>Those of the whole group that need no download.</summary>
    public string[] GetCachedAssetBundleDependencyNames() => [.. GetAssetBundleDependencyNames()
        .Select(static name => AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name))
        .Where(manifest => manifest is not null && AssetBundleHelper.IsUsable(manifest, isEmbedOrNewVersion))
        .Select(static manifest => manifest!.Name)];

    /// <summary>Starts on all of them and returns at once.</summary>
    public void Load()
    {
        foreach (var name in GetAssetBundleNames()) StartStep(LoadOne(name));
    }

    private IEnumerator LoadOne(string name)
    {
        var service = AssetBundleService.Instance;
        yield return isEmbedOrNewVersion ? service.LoadAssetBundleFromNewVersion(name, HttpRequestHandler) : service.LoadAssetBundle(name, HttpRequestHandler);
        if (service.GetProblem(name) is { Length: > 0 } problem) Game.Log.Error(problem);
    }
}
