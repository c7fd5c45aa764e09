using System.Collections;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

/// <summary>
/// The asset packages: which there are, and those that are loaded. A package is requested once, together with all that it depends on, and
/// every later user shares it.
/// </summary>
public sealed partial class AssetBundleService : SingletonComponent<AssetBundleService>
{
    private readonly Dictionary<string, AssetBundleLoaderBase> loaders = [];

    [FromScene] private bool forceUseAssetBundle;
    [FromScene] private List<string> activeVariants = [];

    /// <summary>Whether content comes in packages, and not loose from the folder of its makers.</summary>
    public bool UseAssetBundle { get; private set; }

    /// <summary>Tried one after the other for a name that an index does not have.</summary>
    public IReadOnlyList<string> ActiveVariants => activeVariants;

    /// <summary>What the content server offers. Nothing is found that it does not list, even when it is built in.</summary>
    public AssetIndex AssetIndex { get; } = new();

    /// <summary>What came with the program.</summary>
    public AssetIndex EmbedAssetIndex { get; } = new();

    public Func<string>? BaseAssetUrlDelegate { get; set; }
    public Func<string>? EncryptKeyDelegate { get; set; }
    public Func<string>? EncryptIvDelegate { get; set; }
    public Func<string>? EmbedAssetPathDelegate { get; set; }

    /// <summary>Empty until the index of the content server is read.</summary>
    public string AssetVersion => AssetIndex.Version;

    public string GetBaseUrl() => BaseAssetUrlDelegate?.Invoke() ?? "";

    public string GetEmbedPath() => Path.Combine(AssetBundleHelper.GetEmbedPath(), EmbedAssetPathDelegate?.Invoke() ?? "");

    /// <summary>The package that holds an asset; empty when none does.</summary>
    public string GetAssetBundleName(string assetPath) =>
        AssetBundleHelper.GetManifestByFilepath(AssetIndex, AssetBundleHelper.ComplementBasePath(assetPath))?.Name ?? "";

    /// <summary>Reads the index of the built-in packages.</summary>
    public IEnumerator LoadEmbedIndex(string indexName, Action<HttpRequester>? onError = null)
    {
        var path = Path.GetFullPath(AssetBundleHelper.Join(GetEmbedPath(), indexName));
        yield return ReadIndex(path, EmbedAssetIndex, onError, problem => Game.Log.Warning($"There are no built-in packages: {problem}"));
    }

    /// <summary>Reads the index of the content server. Without it there is no game, so its failure is an error.</summary>
    public IEnumerator LoadAssetIndex(string indexName, string appVersion, Action<HttpRequester>? onError = null)
    {
        var url = AssetBundleHelper.Join(GetBaseUrl(), AssetBundleHelper.GetIndexFilename(indexName, appVersion));
        yield return ReadIndex($"{url}?{TimeService.Instance.RealUnixTime}", AssetIndex, onError,
            problem => Game.Log.Error($"The asset index can't be loaded: {problem}"));
        if (AssetIndex.List.Length == 0) yield break;
        // The rest is of earlier versions, and new ones need the room.
        yield return Game.Jobs.Run(() => Game.PackageCache.KeepOnly(AssetIndex.List.Select(static manifest => manifest.Hash)));
        yield return UseNewPackagesOnDevice();
    }

    /// <summary>Loads all built-in packages, side by side.</summary>
    public IEnumerator LoadEmbedAssetBundles()
    {
        if (!UseAssetBundle) yield break;
        var started = new List<(string Name, AssetBundleLoaderBase Loader)>();
        foreach (var manifest in EmbedAssetIndex.List)
        {
            if (AssetBundleHelper.GetManifest(EmbedAssetIndex, manifest.Name, activeVariants) is null)
            {
                Game.Log.Warning($"The built-in package '{manifest.NameAndVariant}' is left out: its variant is not in use.");
                continue;
            }
            if (!loaders.TryGetValue(manifest.Name, out var loader)) loaders[manifest.Name] = loader = new EmbedAssetBundleLoader(this, manifest.Name);
            loader.Load();
            started.Add((manifest.Name, loader));
        }
        foreach (var (name, loader) in started)
        {
            yield return loader.WaitLoad(null);
            // The content server has it too.
            if (loader.IsFailed) Game.Log.Warning($"The built-in package '{name}' can't be read: {loader.Problem}");
        }
    }

    /// <summary>
    /// Loads a package and all that it depends on, one after the other. One that the index does not list is no package. A built-in package that
    /// is outdated will do until what is to replace it lies on this device.
    /// </summary>
    public IEnumerator LoadAssetBundle(string assetBundleName, HttpRequestHandler? handler = null) =>
        LoadAssetBundle(assetBundleName, "", handler, HttpService.ConnectionGroup.Asset);

    /// <summary>The same, with the newest of each package, also where a built-in one would do.</summary>
    public IEnumerator LoadAssetBundleFromNewVersion(string assetBundleName, HttpRequestHandler? handler = null)
    {
        // Loaded packages come first: the handler counts them at once, not only after the downloads that precede them.
        foreach (var name in GetLoadOrder(assetBundleName).OrderByDescending(name => !IsOutdated(name) && GetLoader(name) is { IsLoaded: true }))
        {
            AssetBundleLoaderBase loader = IsOutdated(name) ? GetSuccessor(name) : GetLoaderToUse(name);
            loader.Load();
            yield return loader.WaitLoad(handler);
        }
        ReplaceOutdated();
    }

    /// <summary>Unloads every package.</summary>
    public void Unload(bool unloadAllLoadedObjects)
    {
        foreach (var name in loaders.Keys.ToArray()) Unload(name, unloadAllLoadedObjects);
    }

    /// <summary>Unloads a package. What was loaded from it goes too, or stays as long as it is used.</summary>
    public void Unload(string assetBundleName, bool unloadAllLoadedObjects)
    {
        if (loaders.Remove(assetBundleName, out var loader) && loader.AssetBundle is { } package) Game.Assets.Unmount(package, unloadAllLoadedObjects);
    }

    /// <summary>The loader of a package that was asked for.</summary>
    public AssetBundleLoaderBase? GetLoader(string assetBundleName) => loaders.GetValueOrDefault(assetBundleName);

    /// <summary>Whether a package came with the program and is not older than what the content server has, or the very same.</summary>
    public bool HasCurrentEmbed(string assetBundleName) => EmbedAssetIndex.Version.Length > 0
        && AssetBundleHelper.GetManifest(EmbedAssetIndex, assetBundleName) is { } manifest
        && (!AssetBundleHelper.IsVersionUp(EmbedAssetIndex.Version, AssetIndex.Version)
            || manifest.Hash != 0 && manifest.Hash == AssetBundleHelper.GetManifest(AssetIndex, assetBundleName)?.Hash);

    /// <summary>
    /// Warns of packages that the server doesn't have, or only damaged ones: the game goes on without them. Gives what has kept one back that the
    /// player could have, because he can mend it; else nothing.
    /// </summary>
    /// <param name="assetBundleName">The package, which has been asked for with all that it needs.</param>
    public string GetProblem(string assetBundleName)
    {
        IsWhole(assetBundleName, "", out var problem);
        return problem;
    }

    protected override IEnumerator OnInitialize()
    {
        UseAssetBundle = forceUseAssetBundle || Game.Loop.Options.IsPackaged;
        yield break;
    }

    /// <param name="assetBundleName">The package.</param>
    /// <param name="assetPath">What is wanted out of it, if that is known: an outdated package may not have it yet.</param>
    /// <param name="handler">Collects the progress.</param>
    /// <param name="group">Among whom downloads wait for their turn.</param>
    /// <param name="isWanted">Asked while they do.</param>
    private IEnumerator LoadAssetBundle(string assetBundleName, string assetPath, HttpRequestHandler? handler, HttpService.ConnectionGroup group,
        Func<bool>? isWanted = null)
    {
        if (WillDo(assetBundleName, assetPath)) yield break;
        var names = GetLoadOrder(assetBundleName);
        // New packages go with new ones only.
        if (names.Exists(IsOutdated)) yield return LoadSuccessors();
        // Side by side: whoever waits would else lose some frames with each of them.
        var loading = names.ConvertAll(GetLoaderToUse);
        foreach (var loader in loading) loader.Load(group);
        try
        {
            foreach (var loader in loading) yield return loader.WaitLoad(handler, isWanted);
        }
        finally
        {
            foreach (var loader in loading) loader.Leave();
        }
    }

    /// <summary>
    /// Whether something can be made of a package that has been asked for with all that it needs. A picture that isn't there leaves its place empty;
    /// without a template, or with an old one in place of the new, nothing fits together.
    /// </summary>
    /// <param name="assetBundleName">The package.</param>
    /// <param name="assetPath">What is wanted out of it, if that is known.</param>
    /// <param name="problem">See <see cref="GetProblem"/>.</param>
    private bool IsWhole(string assetBundleName, string assetPath, out string problem)
    {
        problem = "";
        if (WillDo(assetBundleName, assetPath)) return true;
        var names = GetLoadOrder(assetBundleName);
        // One without a successor keeps all outdated ones in their places.
        if (names.Exists(IsOutdated)) names.AddRange(GetOutdated());
        var isWhole = true;
        foreach (var name in names)
        {
            if ((successors.GetValueOrDefault(name) ?? loaders.GetValueOrDefault(name)) is not { IsFailed: true } failed) continue;
            var text = $"The package '{name}' can't be loaded: {failed.Problem}";
            if (WebRequest.CanBeMended(failed.Problem)) problem = text;
            else Game.Log.WarnOnce(text);
            isWhole &= name != assetBundleName && !IsOutdated(name) && !HasTemplates(name);
        }
        return isWhole;
    }

    private bool HasFailed(string assetBundleName) => GetLoadOrder(assetBundleName).Exists(name => loaders.GetValueOrDefault(name) is { IsFailed: true });

    private bool HasTemplates(string name) =>
        AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants)!.AssetPaths.Any(static path => path.EndsWith(".prefab", StringComparison.Ordinal));

    /// <summary>One that has failed may succeed now, and a built-in one from the server.</summary>
    private AssetBundleLoaderBase GetLoaderToUse(string name)
    {
        var known = loaders.GetValueOrDefault(name);
        if (known is { IsFailed: false }) return known;
        return loaders[name] = known is null && HasCurrentEmbed(name) ? new EmbedAssetBundleLoader(this, name) : new AssetBundleLoader(this, name);
    }

    /// <summary>A package behind all that it depends on.</summary>
    private List<string> GetLoadOrder(string assetBundleName)
    {
        var names = new List<string>();
        AssetBundleHelper.GetDependencyAssetBundleNames(assetBundleName, AssetIndex, names, activeVariants);
        names.Reverse();
        return names;
    }

    private IEnumerator ReadIndex(string url, AssetIndex index, Action<HttpRequester>? onError, Action<string> report)
    {
        byte[] bytes = [];
        var requester = new HttpGetRequester(url, reply => bytes = reply);
        var problem = "";
        requester.OnError += failed => problem = failed.Error;
        requester.OnDone += done => problem = done.ResponseCode == 200 ? "" : $"The server answers with status {done.ResponseCode}.";
        if (onError is not null) requester.OnError += onError;
        yield return HttpService.Instance.Request(requester);
        if (problem.Length == 0)
        {
            var (key, iv) = (EncryptKeyDelegate?.Invoke() ?? "", EncryptIvDelegate?.Invoke() ?? "");
            var reading = Game.Jobs.Run(() => AssetIndex.ConvertByByte(bytes, key.Length > 0 && iv.Length > 0, key, iv));
            yield return reading;
            if (reading.Result is not { } read) problem = "The file is damaged.";
            // What came with the program may do without: then it counts as older than anything.
            else if (index == AssetIndex && !IndexJoin.IsVersion(read.Version)) problem = "It has no version.";
            else index.JoinAssetIndex(read);
        }
        if (problem.Length > 0) report(problem);
    }
}
