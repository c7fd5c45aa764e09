using System.Collections;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

/// <summary>
/// Loads asset packages, which are files with scenes, pictures and other assets, usually those of one folder. A package is requested once, together
/// with all packages on which it depends, and is then shared by all users.
/// </summary>
public sealed partial class AssetBundleService : SingletonComponent<AssetBundleService>
{
    private readonly Dictionary<string, AssetBundleLoaderBase> loaders = [];

    [FromScene] private bool forceUseAssetBundle;
    [FromScene] private List<string> activeVariants = [];

    /// <summary>Whether assets are read from packages. If not, they are loose files in the folder of the content's authors.</summary>
    public bool UseAssetBundle { get; private set; }

    /// <summary>
    /// Variants are alternative versions of a package. If an index doesn't contain a package's name, these suffixes are appended to it and tried in
    /// this order.
    /// </summary>
    public IReadOnlyList<string> ActiveVariants => activeVariants;

    /// <summary>
    /// The packages of the content server. An asset that is not listed here isn't loaded from any package, not even from a built-in one that contains
    /// it.
    /// </summary>
    public AssetIndex AssetIndex { get; } = new();

    /// <summary>The packages that are delivered with the program.</summary>
    public AssetIndex EmbedAssetIndex { get; } = new();

    // Set by the start-up before anything is loaded. They return the URL of the packages on the content server, the key and initialisation vector of
    // the index files, and the folder of the built-in packages (relative to that of all built-in data).
    public Func<string>? BaseAssetUrlDelegate { get; set; }
    public Func<string>? EncryptKeyDelegate { get; set; }
    public Func<string>? EncryptIvDelegate { get; set; }
    public Func<string>? EmbedAssetPathDelegate { get; set; }

    /// <summary>Version of the content server's packages; empty until their index is loaded.</summary>
    public string AssetVersion => AssetIndex.Version;

    public string GetBaseUrl() => BaseAssetUrlDelegate?.Invoke() ?? "";

    public string GetEmbedPath() => Path.Combine(AssetBundleHelper.GetEmbedPath(), EmbedAssetPathDelegate?.Invoke() ?? "");

    /// <summary>Returns the name of the package that contains an asset, or an empty string if there is none.</summary>
    public string GetAssetBundleName(string assetPath) =>
        AssetBundleHelper.GetManifestByFilepath(AssetIndex, AssetBundleHelper.ComplementBasePath(assetPath))?.Name ?? "";

    /// <summary>Loads the index of the built-in packages.</summary>
    public IEnumerator LoadEmbedIndex(string indexName, Action<HttpRequester>? onError = null)
    {
        var path = Path.GetFullPath(AssetBundleHelper.Join(GetEmbedPath(), indexName));
        yield return ReadIndex(path, EmbedAssetIndex, onError, static (problem, _) => Game.Log.Warning($"There are no built-in packages: {problem}"));
    }

    /// <summary>
    /// Loads the index of the content server's packages. A failure is an error, because the game can't run without this index. After a success it
    /// can't be called again: the same packages can't be added to <see cref="AssetIndex"/> twice. A restart of the game creates a new service with an
    /// empty index.
    /// </summary>
    public IEnumerator LoadAssetIndex(string indexName, string appVersion, Action<HttpRequester>? onError = null)
    {
        var url = AssetBundleHelper.Join(GetBaseUrl(), AssetBundleHelper.GetIndexFilename(indexName, appVersion));
        yield return ReadIndex($"{url}?{TimeService.Instance.RealUnixTime}", AssetIndex, onError,
            static (problem, kind) => ErrorService.Instance.Report($"The asset index can't be loaded: {problem}", kind));
        yield return UseNewPackagesOnDevice();
    }

    /// <summary>Loads all built-in packages at the same time.</summary>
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
            // Not an error: the package can still be downloaded from the content server.
            if (loader.IsFailed) Game.Log.Warning($"The built-in package '{name}' can't be read: {loader.Problem}");
        }
    }

    /// <summary>
    /// Loads a package and all packages on which it depends. Does nothing if the index doesn't contain the package. An outdated built-in package
    /// remains in use until all newer ones are on this device.
    /// </summary>
    public IEnumerator LoadAssetBundle(string assetBundleName, HttpRequestHandler? handler = null) =>
        LoadAssetBundle(assetBundleName, "", handler, HttpService.ConnectionGroup.Asset);

    /// <summary>
    /// Loads a package and all packages on which it depends. Unlike <see cref="LoadAssetBundle(string, HttpRequestHandler?)"/>, it downloads newer
    /// versions of built-in packages even if the built-in ones could still be used.
    /// </summary>
    public IEnumerator LoadAssetBundleFromNewVersion(string assetBundleName, HttpRequestHandler? handler = null)
    {
        // Packages that are already loaded come first, so that the handler's progress includes them at once, and not only after the downloads.
        foreach (var name in WithDependencies(assetBundleName).OrderByDescending(name => !IsOutdated(name) && GetLoader(name) is { IsLoaded: true }))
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

    /// <summary>Unloads a package. Its assets are either unloaded too, or remain as long as they are used.</summary>
    public void Unload(string assetBundleName, bool unloadAllLoadedObjects)
    {
        if (loaders.Remove(assetBundleName, out var loader) && loader.AssetBundle is { } package) Game.Assets.Unmount(package, unloadAllLoadedObjects);
    }

    /// <summary>Returns the loader of a package, or null if the package has not been requested.</summary>
    public AssetBundleLoaderBase? GetLoader(string assetBundleName) => loaders.GetValueOrDefault(assetBundleName);

    /// <summary>
    /// Whether a package is built in and the content server has no newer one. Always false for a package that exists only as a variant (see <see
    /// cref="ActiveVariants"/>): the content server's copy is then used.
    /// </summary>
    public bool HasCurrentEmbed(string assetBundleName) => EmbedAssetIndex.Version.Length > 0
        && AssetBundleHelper.GetManifest(EmbedAssetIndex, assetBundleName) is { } manifest
        && (!AssetBundleHelper.IsVersionUp(EmbedAssetIndex.Version, AssetIndex.Version)
            || manifest.Hash != 0 && manifest.Hash == AssetBundleHelper.GetManifest(AssetIndex, assetBundleName)?.Hash);

    /// <summary>
    /// Shows the player an error if a requested package can't be used and they can mend the cause, such as a lost connection. Packages that are
    /// missing or damaged on the server only cause a warning in the log, and the game goes on without them.
    /// </summary>
    /// <param name="assetBundleName">A package that <see cref="LoadAssetBundle(string, HttpRequestHandler?)"/> has loaded or tried to load.</param>
    /// <returns>Whether there was such an error.</returns>
    public bool ReportProblem(string assetBundleName)
    {
        CanUse(assetBundleName, "", out var problem);
        return Report(problem);
    }

    /// <summary>Whether a package is missing because the server has replied with the HTTP status of a failure.</summary>
    public bool HasServerFailed(string assetBundleName) => LatestLoader(assetBundleName) is { IsFailed: true, HasServerFailed: true };

    protected override IEnumerator OnInitialize()
    {
        UseAssetBundle = forceUseAssetBundle || Game.Loop.Options.IsPackaged;
        yield break;
    }

    /// <param name="assetPath">
    /// The asset that the caller needs from the package, or an empty string. An outdated package may not contain it yet.
    /// </param>
    /// <param name="handler">Receives the progress of the downloads.</param>
    /// <param name="group">Queue for the downloads.</param>
    /// <param name="isWanted">Called in each frame of the load. If it returns false, the caller no longer waits for the package.</param>
    private IEnumerator LoadAssetBundle(string assetBundleName, string assetPath, HttpRequestHandler? handler, HttpService.ConnectionGroup group,
        Func<bool>? isWanted = null)
    {
        if (IsBuiltInSufficient(assetBundleName, assetPath)) yield break;
        var names = WithDependencies(assetBundleName);
        // New packages don't work together with outdated built-in ones, so those are replaced first.
        if (names.Exists(IsOutdated)) yield return LoadSuccessors();
        // All loads are started before the first wait, because the caller would otherwise lose some frames for each of them.
        var loading = names.ConvertAll(GetLoaderToUse);
        foreach (var loader in loading) loader.Load(group);
        try
        {
            foreach (var loader in loading) yield return loader.WaitLoad(handler, isWanted);
        }
        finally
        {
            foreach (var loader in loading) loader.Release();
        }
    }

    private static bool Report((string Text, ErrorKind Kind) problem)
    {
        if (problem.Kind == ErrorKind.Other) return false;
        ErrorService.Instance.Report(problem.Text, problem.Kind);
        return true;
    }

    /// <summary>
    /// Whether a package can be used after an attempt to load it. Missing pictures of other packages only leave empty places. But the package can't
    /// be used if it is missing itself, if templates are missing, or if an outdated package has not been replaced.
    /// </summary>
    /// <param name="assetPath">The asset that the caller needs from the package, or an empty string.</param>
    /// <param name="problem">Why the package can't be used. The kind is <see cref="ErrorKind.Other"/> if the player can't mend the cause.</param>
    private bool CanUse(string assetBundleName, string assetPath, out (string Text, ErrorKind Kind) problem)
    {
        problem = default;
        if (IsBuiltInSufficient(assetBundleName, assetPath)) return true;
        var names = WithDependencies(assetBundleName);
        // Outdated packages can only be replaced all at once. So one missing successor is enough to keep all of them in use.
        if (names.Exists(IsOutdated)) names.AddRange(GetOutdated());
        var isWhole = true;
        foreach (var name in names)
        {
            if (LatestLoader(name) is not { IsFailed: true } failed) continue;
            var text = $"The package '{name}' can't be loaded: {failed.Problem}";
            if (failed.ErrorKind == ErrorKind.Other) Game.Log.WarnOnce(text);
            else problem = (text, failed.ErrorKind);
            isWhole &= name != assetBundleName && !IsOutdated(name) && !HasTemplates(name);
        }
        return isWhole;
    }

    /// <summary>Returns the loader of a package or, if a newer version of the package has been requested, the loader of that one.</summary>
    private AssetBundleLoaderBase? LatestLoader(string name) => successors.GetValueOrDefault(name) ?? loaders.GetValueOrDefault(name);

    private bool HasFailed(string assetBundleName) => WithDependencies(assetBundleName).Exists(name => loaders.GetValueOrDefault(name) is { IsFailed: true });

    private bool HasTemplates(string name) =>
        AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants)!.AssetPaths.Any(static path => path.EndsWith(".prefab", StringComparison.Ordinal));

    /// <summary>
    /// Returns the loader of a package. If an earlier one has failed, a new loader tries again, and takes the package from the content server even if
    /// it is built in.
    /// </summary>
    private AssetBundleLoaderBase GetLoaderToUse(string name)
    {
        var known = loaders.GetValueOrDefault(name);
        if (known is { IsFailed: false }) return known;
        return loaders[name] = known is null && HasCurrentEmbed(name) ? new EmbedAssetBundleLoader(this, name) : new AssetBundleLoader(this, name);
    }

    /// <summary>Returns the names of a package and of all packages on which it depends. The package itself is the last.</summary>
    private List<string> WithDependencies(string assetBundleName)
    {
        var names = new List<string>();
        AssetBundleHelper.GetDependencyAssetBundleNames(assetBundleName, AssetIndex, names, activeVariants);
        names.Reverse();
        return names;
    }

    private IEnumerator ReadIndex(string url, AssetIndex index, Action<HttpRequester>? onError, Action<string, ErrorKind> report)
    {
        byte[] bytes = [];
        var requester = new HttpGetRequester(url, reply => bytes = reply);
        var (problem, kind) = ("", ErrorKind.Other);
        requester.OnError += failed => (problem, kind) = (failed.Error, failed.ErrorKind);
        requester.OnDone += done => problem = done.ResponseCode == 200 ? "" : $"The server answers with status {done.ResponseCode}.";
        if (onError is not null) requester.OnError += onError;
        yield return HttpService.Instance.Request(requester);
        if (problem.Length == 0)
        {
            var (key, iv) = (EncryptKeyDelegate?.Invoke() ?? "", EncryptIvDelegate?.Invoke() ?? "");
            var reading = Game.Jobs.Run(() => AssetIndex.ConvertByByte(bytes, key.Length > 0 && iv.Length > 0, key, iv));
            yield return reading;
            if (reading.Result is not { } read) problem = "The file is damaged.";
            // Only the content server's index needs a version. A built-in index without one counts as older than any other.
            else if (index == AssetIndex && !IndexJoin.IsVersion(read.Version)) problem = "It has no version.";
            else index.JoinAssetIndex(read);
        }
        if (problem.Length > 0) report(problem, kind);
    }
}
