using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Loads packs, which are files that contain several sounds or movies. A pack is downloaded when it is needed and stored on this device; the files in
/// it are then available by their paths. The loads belong to the service, and continue if a caller ends.
/// </summary>
public sealed partial class BindoraService : SingletonComponent<BindoraService>, IUpdate
{
    private readonly Dictionary<string, VerdoLoaderBase> loaders = [];
    private readonly Queue<VerdoLoaderBase> requestQueue = [];
    private readonly List<VerdoLoaderBase> loadingList = [];

    /// <summary>Whether files are read from packs. If not, they are searched for in the folder of the built-in data.</summary>
    [FromScene] private bool forceUseVerdo = true;

    /// <summary>The maximum number of packs that are downloaded at the same time.</summary>
    [FromScene] private int installersLimit = 3;

    /// <summary>The packs of the content server. Empty until <see cref="LoadVerdoIndex"/> has run.</summary>
    public VerdoIndex VerdoIndex { get; } = new();

    /// <summary>The packs that are delivered with the application.</summary>
    public VerdoIndex EmbedVerdoIndex { get; } = new();

    public string VerdoVersion => VerdoIndex.Version;

    /// <summary>Whether files are read from packs, and not from the folder of the built-in data.</summary>
    public bool UseVerdo { get; private set; }

    /// <summary>Opens files in the loaded packs. It can also open them as streams, for example for movies.</summary>
    public PackBinder Binder { get; } = new();

    /// <summary>Returns the URL under which the content server has its packs.</summary>
    public Func<string>? BaseAssetUrlDelegate { get; set; }

    // The key and initialisation vector of the index files, as texts.
    public Func<string>? EncryptKeyDelegate { get; set; }

    public Func<string>? EncryptIvDelegate { get; set; }

    /// <summary>Returns the folder of the built-in packs, relative to that of all built-in data.</summary>
    public Func<string>? EmbedVerdoPathDelegate { get; set; }

    public string GetBaseUrl() => BaseAssetUrlDelegate is { } url ? url() + "/" : "";

    public string GetEmbedPath() => Path.Combine(BindoraHelper.GetEmbedPath(), EmbedVerdoPathDelegate?.Invoke() ?? "");

    /// <summary>Returns the name of the pack that contains a file, or an empty string if there is none.</summary>
    public string GetVerdoName(string filePath) => string.IsNullOrEmpty(filePath) ? "" : BindoraHelper.GetManifestByFilepath(VerdoIndex, filePath)?.Name ?? "";

    /// <summary>Returns the built-in copy of a pack, or null if there is none or the content server has a newer one.</summary>
    public VerdoIndex.Manifest? GetCurrentEmbed(string verdoName) =>
        BindoraHelper.GetManifest(EmbedVerdoIndex, verdoName) is { } manifest
            && (!IsOlder(EmbedVerdoIndex.Version) || BindoraHelper.GetManifest(VerdoIndex, verdoName) is { } newer && manifest.IsSame(newer))
            ? manifest
            : null;

    /// <summary>Returns the pack from which a file is read. If no such pack is loaded, returns the one of the content server.</summary>
    public VerdoIndex.Manifest? GetSource(string filePath) =>
        loaders.GetValueOrDefault(GetVerdoName(filePath))?.Manifest ?? BindoraHelper.GetManifestByFilepath(VerdoIndex, filePath);

    /// <summary>Returns the number of packs that are being loaded or wait in the queue.</summary>
    public int RequestCount() => loadingList.Count + requestQueue.Count;

    /// <summary>For how many seconds no data has arrived for one of the packs that are being downloaded.</summary>
    public double Silence => loadingList.Select(static loader => loader.Silence).DefaultIfEmpty().Max();

    public string[] LoadedVerdoNames() => [.. loaders.Where(static pair => pair.Value.IsLoaded).Select(static pair => pair.Key)];

    /// <summary>
    /// Loads the index of the content server's packs. After a success it can't be called again: the same packs can't be added to <see
    /// cref="VerdoIndex"/> twice. A restart of the game creates a new service with an empty index.
    /// </summary>
    /// <param name="indexName">Name of the index file without the version.</param>
    /// <param name="appVersion">Version of the application. The server has an index for each.</param>
    /// <param name="onError">Called if the server can't be reached.</param>
    public IEnumerator LoadVerdoIndex(string indexName, string appVersion, Action<HttpRequester>? onError = null)
    {
        yield return LoadIndex($"{GetBaseUrl()}{BindoraHelper.GetIndexFilename(indexName, appVersion)}?{TimeService.Instance.RealUnixTime}", VerdoIndex,
            onError, static (problem, kind) => ErrorService.Instance.Error(ErrorId.MivraError, problem, kind));
        // Replaces outdated built-in packs at once if the newer ones are on this device. Otherwise the first sounds after each start would come from
        // the old packs.
        foreach (var manifest in VerdoIndex.List)
            if (IsOutdated(manifest.Name) && BindoraHelper.IsInstalled(manifest))
                yield return Start(new VerdoLoader(isFromDeviceOnly: true), manifest.Name, VerdoIndex, GetBaseUrl(), downloadOnly: false).Run;
    }

    public IEnumerator LoadEmbedIndex(string indexName, Action<HttpRequester>? onError = null) =>
        LoadIndex(Path.Combine(GetEmbedPath(), indexName), EmbedVerdoIndex, onError, static (problem, _) => Game.Log.Warning(problem));

    /// <summary>Loads all built-in packs.</summary>
    /// <param name="isDownloadOnlyFunc">Gets the name of a pack. If it returns true, the pack is not opened.</param>
    public IEnumerator LoadEmbedVerdos(Func<string, bool>? isDownloadOnlyFunc = null)
    {
        if (!UseVerdo) yield break;
        var started = EmbedVerdoIndex.List.Select(manifest => StartEmbed(manifest.Name, isDownloadOnlyFunc?.Invoke(manifest.Name) ?? false)).ToList();
        foreach (var loader in started) yield return loader.Run;
    }

    /// <summary>Loads a pack, so that its files can be read. If it is not on this device, it is downloaded.</summary>
    /// <param name="verdoName">Name of the pack. If the index doesn't contain it, nothing is loaded, which is not an error.</param>
    /// <param name="downloadOnly">Whether the pack is only downloaded for later use, and not opened.</param>
    /// <param name="onProgress">Called during a download with the progress from 0 to 1.</param>
    /// <param name="onDone">Called at the end with the loader, which contains the reason for a failure.</param>
    /// <param name="isOptional">
    /// Whether the game can go on without the pack. Then a failure is not an error, even without a connection, and the load is tried twice.
    /// </param>
    public IEnumerator LoadVerdo(string verdoName, bool downloadOnly, Action<float>? onProgress = null, Action<VerdoLoaderBase>? onDone = null,
        bool isOptional = false) =>
        Load(verdoName, downloadOnly, onProgress, onDone, () => StartDownload(verdoName, downloadOnly), isOptional: isOptional);

    /// <summary>Loads a pack like <see cref="LoadVerdo"/>, but uses the built-in copy if the content server has no newer one.</summary>
    public IEnumerator LoadVerdoFromNewVersion(string verdoName, bool downloadOnly, Action<float>? onProgress = null, Action<VerdoLoaderBase>? onDone = null)
    {
        if (loaders.TryGetValue(verdoName, out var loader)) yield return loader.Run;
        yield return Load(verdoName, downloadOnly, onProgress, onDone,
            () => GetCurrentEmbed(verdoName) is null ? StartDownload(verdoName, downloadOnly) : StartEmbed(verdoName, downloadOnly), IsOutdated(verdoName));
    }

    /// <summary>Reads a whole file from its pack, and loads the pack before.</summary>
    /// <param name="fileName">Path of the file in the pack, such as "Se/Se.acb".</param>
    /// <param name="onLoaded">
    /// Called with the bytes of the file, or with null if its pack can't be loaded. Not called if the pack is loaded but the file can't be read. If
    /// the callback itself is null, only the pack is loaded.
    /// </param>
    /// <param name="isOptional">Whether the game can go on without the file, as in <see cref="LoadVerdo"/>.</param>
    public IEnumerator LoadFileAsync(string fileName, Action<byte[]?>? onLoaded, bool isOptional = false)
    {
        var verdoName = UseVerdo ? GetVerdoName(fileName) : "";
        if (verdoName.Length == 0)
        {
            byte[]? bytes = null;
            yield return LoadFileFromEmbed(fileName, read => bytes = read);
            onLoaded?.Invoke(bytes);
            yield break;
        }
        yield return LoadVerdo(verdoName, downloadOnly: false, isOptional: isOptional);
        if (!loaders.ContainsKey(verdoName))
        {
            onLoaded?.Invoke(null);
            yield break;
        }
        // Without a callback, the caller will read the file as a stream, such as a movie, and doesn't need it in memory.
        if (onLoaded is null) yield break;
        var reading = Game.Jobs.Run(() => Binder.Read(fileName));
        yield return reading;
        // Mivra is the system that plays sounds and movies. Error reports contain this text, which is the same in all versions of the game.
        if (reading.Error is { } error) Game.Log.Warning($"[MivraFsUtility.LoadFile] {error.Message}");
        else onLoaded(reading.Result);
    }

    /// <summary>Reads a file that is not in a pack but in the folder of the built-in data.</summary>
    public IEnumerator LoadFileFromEmbed(string fileName, Action<byte[]>? onLoaded)
    {
        var path = Storage.PathInside(BindoraHelper.GetEmbedPath(), fileName);
        var reading = Game.Jobs.Run(() => path is null ? throw new FileNotFoundException() : File.ReadAllBytes(path));
        yield return reading;
        if (reading.Error is null) onLoaded?.Invoke(reading.Result);
        else Game.Log.Warning($"LoadFileFromEmbed [{fileName}]");
    }

    /// <summary>
    /// Unloads a pack. Files that are being read can be read to their end. Screens call <see cref="BindoraHelper.Unbind"/> instead, which keeps all
    /// packs in the first part of the tutorial.
    /// </summary>
    public void UnbindVerdo(string verdoName)
    {
        if (string.IsNullOrEmpty(verdoName) || !loaders.TryGetValue(verdoName, out var loader) || loader.BindId == 0) return;
        Binder.Unbind(loader.BindId);
        loaders.Remove(verdoName);
    }

    public void UnbindVerdo()
    {
        foreach (var name in loaders.Keys.ToArray()) UnbindVerdo(name);
    }

    public void UnbindVerdoByFile(string fileName) => UnbindVerdo(GetVerdoName(fileName));

    void IUpdate.Update() => UpdateRequest();

    protected override IEnumerator OnInitialize()
    {
        UseVerdo = forceUseVerdo;
        if (HttpService.IsValid) HttpService.Instance.OtherRequestCount = RequestCount;
        yield break;
    }

    protected override void OnFinalize() => Binder.Dispose();

    /// <summary>
    /// Reports a pack that can't be loaded. The player sees an error only if the pack is needed and they can mend the cause, such as a lost
    /// connection. Otherwise the log gets a warning, and the game goes on without the sound or movie.
    /// </summary>
    private static void Report(VerdoLoaderBase loader, string problem)
    {
        if (loader.IsNeeded && loader.ErrorKind != ErrorKind.Other) ErrorService.Instance.Error(ErrorId.MivraError, problem, loader.ErrorKind);
        else Game.Log.Warning(problem);
    }

    /// <summary>Whether the content server has a newer version than the given one. False if the server couldn't be reached.</summary>
    private bool IsOlder(string version) => VerdoVersion.Length > 0 && (version.Length == 0 || BindoraHelper.IsVersionUp(version, VerdoVersion));

    /// <summary>Whether a built-in pack is in use although the content server has a newer one.</summary>
    private bool IsOutdated(string verdoName) =>
        loaders.GetValueOrDefault(verdoName) is EmbedVerdoLoader && BindoraHelper.GetManifest(VerdoIndex, verdoName) is not null
            && GetCurrentEmbed(verdoName) is null;

    private IEnumerator LoadIndex(string url, VerdoIndex index, Action<HttpRequester>? onError, Action<string, ErrorKind> report)
    {
        byte[]? bytes = null;
        var (error, kind) = ("", ErrorKind.Other);
        var requester = new HttpGetRequester(url, received => bytes = received);
        requester.OnDone += done => error = done.ResponseCode == 200 ? "the file is damaged" : $"HTTP {done.ResponseCode}";
        requester.OnError += failed => (error, kind) = (failed.Error, failed.ErrorKind);
        if (onError is not null) requester.OnError += onError;
        yield return HttpService.Instance.Request(requester);
        if (bytes is { Length: > 0 })
        {
            var (key, iv) = (EncryptKeyDelegate?.Invoke() ?? "", EncryptIvDelegate?.Invoke() ?? "");
            var reading = Game.Jobs.Run(() => VerdoIndex.ConvertByByte(bytes, key.Length > 0 && iv.Length > 0, key, iv));
            yield return reading;
            // Only the content server's index needs a version. A built-in index without one counts as older than any other.
            if (reading.Result is { } read && (index != VerdoIndex || IndexJoin.IsVersion(read.Version)))
            {
                index.JoinVerdoIndex(read);
                yield break;
            }
            if (reading.Result is not null) error = "it has no version";
        }
        report($"The pack index can't be loaded from {url}: {error}", kind);
    }

    /// <param name="isReload">Whether the pack is loaded even if it is loaded already, because the content server has a newer version of it.</param>
    private IEnumerator Load(string verdoName, bool downloadOnly, Action<float>? onProgress, Action<VerdoLoaderBase>? onDone, Func<VerdoLoaderBase> start,
        bool isReload = false, bool isOptional = false)
    {
        if (!UseVerdo) yield break;
        VerdoLoaderBase? loader = null;
        // Until this time, an optional pack that has failed is tried a second time. Other packs are tried only once.
        var lastTry = isOptional ? Game.Time.RealNow + Timeouts.OptionalSilence : 0;
        do
        {
            if (loader is { IsFailed: true })
            {
                lastTry = 0;
                yield return Wait.Seconds(AssetBundleService.SecondTryAfter);
            }
            loader = isReload ? start() : loaders.GetValueOrDefault(verdoName) ?? start();
            isReload = false;
            loader.IsNeeded |= !isOptional;
            var isReported = false;
            while (onProgress is not null && !loader.IsLoaded)
            {
                if (loader.Progress is { } progress) onProgress(progress);
                isReported = true;
                yield return null;
            }
            if (isReported && loader.Progress == 1) onProgress!(1);
            yield return loader.Run;
        }
        // Loads again if an optional pack has failed for the first time, or if another caller has only downloaded the pack without opening it.
        while (loader.IsFailed ? Game.Time.RealNow < lastTry : !downloadOnly && loader.IsDownloadOnly);
        onDone?.Invoke(loader);
    }

    private VerdoLoaderBase StartDownload(string verdoName, bool downloadOnly) => Start(new VerdoLoader(), verdoName, VerdoIndex, GetBaseUrl(), downloadOnly);

    private VerdoLoaderBase StartEmbed(string verdoName, bool downloadOnly) =>
        Start(new EmbedVerdoLoader(), verdoName, EmbedVerdoIndex, GetEmbedPath(), downloadOnly);

    private VerdoLoaderBase Start(VerdoLoaderBase loader, string verdoName, VerdoIndex index, string baseUrl, bool downloadOnly)
    {
        var older = loaders.GetValueOrDefault(verdoName);
        loaders[verdoName] = loader;
        requestQueue.Enqueue(loader);
        UpdateRequest();
        loader.Run = StartStep(Run());
        return loader;

        IEnumerator Run()
        {
            try
            {
                yield return loader.LoadVerdo(index, baseUrl, Binder, verdoName, downloadOnly, problem => Report(loader, problem), onProgress: null);
            }
            finally
            {
                // A loader that hasn't opened its pack is removed, so that the next request loads the pack anew.
                if (loader.BindId == 0) loaders.Remove(verdoName);
                // If the newer pack can't be loaded, the older one remains in use. Otherwise the older one is closed, even if the newer one was only
                // downloaded: the next request for the pack opens the newer one.
                if (older is not null && loader.IsFailed) loaders[verdoName] = older;
                else if (older is not null) Binder.Unbind(older.BindId);
            }
        }
    }

    /// <summary>Lets queued loaders start their downloads, oldest first, up to <see cref="installersLimit"/> at the same time.</summary>
    private void UpdateRequest()
    {
        loadingList.RemoveAll(static loader => loader.IsLoaded);
        while (loadingList.Count < installersLimit && requestQueue.TryDequeue(out var loader))
        {
            if (loader.IsLoaded) continue;
            loader.IsRequested = true;
            loadingList.Add(loader);
        }
    }
}
