using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sounds and movies come in packs, each a file that holds several. This service fetches a pack when somebody needs it, keeps it on this
/// device, and gives out what is in it by its path. All loading is its own: whoever asks only waits, and may go away.
/// </summary>
public sealed partial class BindoraService : SingletonComponent<BindoraService>, IUpdate
{
    private readonly Dictionary<string, VerdoLoaderBase> loaders = [];
    private readonly Queue<VerdoLoaderBase> requestQueue = [];
    private readonly List<VerdoLoaderBase> loadingList = [];

    /// <summary>Switched off, files are looked for in the folder of the built-in data.</summary>
    [FromScene] private bool forceUseVerdo = true;

    /// <summary>The most packs that are loaded at once.</summary>
    [FromScene] private int installersLimit = 3;

    /// <summary>What the content server offers; empty until <see cref="LoadVerdoIndex"/> has run.</summary>
    public VerdoIndex VerdoIndex { get; } = new();

    /// <summary>What came with the application.</summary>
    public VerdoIndex EmbedVerdoIndex { get; } = new();

    public string VerdoVersion => VerdoIndex.Version;

    /// <summary>Whether packs are used at all.</summary>
    public bool UseVerdo { get; private set; }

    /// <summary>Opens what lies in the packs in use, also for those who read it piece by piece.</summary>
    public PackBinder Binder { get; } = new();

    /// <summary>Where the content server has its packs.</summary>
    public Func<string>? BaseAssetUrlDelegate { get; set; }

    public Func<string>? EncryptKeyDelegate { get; set; }

    public Func<string>? EncryptIvDelegate { get; set; }

    /// <summary>The folder of the built-in packs below the built-in data.</summary>
    public Func<string>? EmbedVerdoPathDelegate { get; set; }

    public string GetBaseUrl() => BaseAssetUrlDelegate is { } url ? url() + "/" : "";

    public string GetEmbedPath() => Path.Combine(BindoraHelper.GetEmbedPath(), EmbedVerdoPathDelegate?.Invoke() ?? "");

    /// <summary>The pack that holds a file, or an empty text.</summary>
    public string GetVerdoName(string filePath) => string.IsNullOrEmpty(filePath) ? "" : BindoraHelper.GetManifestByFilepath(VerdoIndex, filePath)?.Name ?? "";

    /// <summary>The built-in copy of a pack, unless the content server has a newer one.</summary>
    public VerdoIndex.Manifest? GetCurrentEmbed(string verdoName) =>
        BindoraHelper.GetManifest(EmbedVerdoIndex, verdoName) is { } manifest
            && (!IsOlder(EmbedVerdoIndex.Version) || BindoraHelper.GetManifest(VerdoIndex, verdoName) is { } newer && manifest.IsSame(newer))
            ? manifest
            : null;

    /// <summary>The pack out of which a file is read now, or would be.</summary>
    public VerdoIndex.Manifest? GetSource(string filePath) =>
        loaders.GetValueOrDefault(GetVerdoName(filePath))?.Manifest ?? BindoraHelper.GetManifestByFilepath(VerdoIndex, filePath);

    /// <summary>All packs that are loaded now or wait for it.</summary>
    public int RequestCount() => loadingList.Count + requestQueue.Count;

    public string[] LoadedVerdoNames() => [.. loaders.Where(static pair => pair.Value.IsLoaded).Select(static pair => pair.Key)];

    /// <summary>Asks the content server what it has.</summary>
    /// <param name="indexName">The file's name without the version.</param>
    /// <param name="appVersion">The server keeps an index for each version of the application.</param>
    /// <param name="onError">Told when there is no answer.</param>
    public IEnumerator LoadVerdoIndex(string indexName, string appVersion, Action<HttpRequester>? onError = null)
    {
        yield return LoadIndex($"{GetBaseUrl()}{BindoraHelper.GetIndexFilename(indexName, appVersion)}?{TimeService.Instance.RealUnixTime}", VerdoIndex,
            onError, Report);
        if (VerdoIndex.List.Length == 0) yield break;
        yield return Game.Jobs.Run(() => BindoraHelper.RemoveOutdated(VerdoIndex));
        // Else every start would be heard in the old version.
        foreach (var manifest in VerdoIndex.List)
            if (IsOutdated(manifest.Name) && BindoraHelper.IsInstalled(manifest))
                yield return Start(new VerdoLoader(isFromDeviceOnly: true), manifest.Name, VerdoIndex, GetBaseUrl(), downloadOnly: false).Run;
    }

    public IEnumerator LoadEmbedIndex(string indexName, Action<HttpRequester>? onError = null) =>
        LoadIndex(Path.Combine(GetEmbedPath(), indexName), EmbedVerdoIndex, onError, Game.Log.Warning);

    /// <summary>Brings all built-in packs into use.</summary>
    /// <param name="isDownloadOnlyFunc">Tells by a pack's name whether it is left alone.</param>
    public IEnumerator LoadEmbedVerdos(Func<string, bool>? isDownloadOnlyFunc = null)
    {
        if (!UseVerdo) yield break;
        var started = EmbedVerdoIndex.List.Select(manifest => StartEmbed(manifest.Name, isDownloadOnlyFunc?.Invoke(manifest.Name) ?? false)).ToList();
        foreach (var loader in started) yield return loader.Run;
    }

    /// <summary>Makes a pack's files readable, after fetching it where it is not on this device.</summary>
    /// <param name="verdoName">One that no index lists is no failure: there is nothing to be had.</param>
    /// <param name="downloadOnly">It is fetched for later, and not opened.</param>
    /// <param name="onProgress">Told from 0 to 1 while something is fetched.</param>
    /// <param name="onDone">Told at the end: false where the connection or a full disk has kept the pack back, so that another try is worth it.</param>
    /// <param name="isOptional">Nobody is stopped for it, even without a connection. It is tried twice.</param>
    public IEnumerator LoadVerdo(string verdoName, bool downloadOnly, Action<float>? onProgress = null, Action<bool>? onDone = null, bool isOptional = false) =>
        Load(verdoName, downloadOnly, onProgress, onDone, () => StartDownload(verdoName, downloadOnly), isOptional: isOptional);

    /// <summary>The same, but the copy that came with the application will do while the content server has no newer one.</summary>
    public IEnumerator LoadVerdoFromNewVersion(string verdoName, bool downloadOnly, Action<float>? onProgress = null, Action<bool>? onDone = null)
    {
        if (loaders.TryGetValue(verdoName, out var loader)) yield return loader.Run;
        yield return Load(verdoName, downloadOnly, onProgress, onDone,
            () => GetCurrentEmbed(verdoName) is null ? StartDownload(verdoName, downloadOnly) : StartEmbed(verdoName, downloadOnly), IsOutdated(verdoName));
    }

    /// <summary>Reads a whole file out of its pack, which is loaded first.</summary>
    /// <param name="fileName">Its path in the pack, such as "Se/Se.acb".</param>
    /// <param name="onLoaded">Gets the bytes, or none where there is no such pack; without it, the pack is only made readable.</param>
    /// <param name="isOptional">See <see cref="LoadVerdo"/>.</param>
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
        // Whoever wants a movie readable has no use for all of it in memory.
        if (onLoaded is null) yield break;
        var reading = Game.Jobs.Run(() => Binder.Read(fileName));
        yield return reading;
        if (reading.Error is { } error) ReportMissing($"[MivraFsUtility.LoadFile] {error.Message}");
        else onLoaded(reading.Result);
    }

    /// <summary>Reads a file that lies in the folder of the built-in data, in no pack.</summary>
    public IEnumerator LoadFileFromEmbed(string fileName, Action<byte[]>? onLoaded)
    {
        var path = Storage.PathInside(BindoraHelper.GetEmbedPath(), fileName);
        var reading = Game.Jobs.Run(() => path is null ? throw new FileNotFoundException() : File.ReadAllBytes(path));
        yield return reading;
        if (reading.Error is null) onLoaded?.Invoke(reading.Result);
        else ReportMissing($"LoadFileFromEmbed [{fileName}]");
    }

    /// <summary>Lets go of a pack. What is being read out of it can be read to its end.</summary>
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
        yield break;
    }

    protected override void OnFinalize() => Binder.Dispose();

    private static void Report(string message) => ErrorService.Instance.Error(ErrorId.MivraError, message);

    /// <summary>What the server doesn't have, or has damaged, is silence or a dark monitor. The player hears of what he can mend.</summary>
    private static void ReportMissing(string message, bool isNeeded = true)
    {
        if (isNeeded && WebRequest.CanBeMended(message)) Report(message);
        else Game.Log.Warning(message);
    }

    /// <summary>Whether the content server has something newer than this version; not if it could not be asked.</summary>
    private bool IsOlder(string version) => VerdoVersion.Length > 0 && (version.Length == 0 || BindoraHelper.IsVersionUp(version, VerdoVersion));

    /// <summary>Whether a built-in pack is in use of which the content server has a newer one.</summary>
    private bool IsOutdated(string verdoName) =>
        loaders.GetValueOrDefault(verdoName) is EmbedVerdoLoader && BindoraHelper.GetManifest(VerdoIndex, verdoName) is not null
            && GetCurrentEmbed(verdoName) is null;

    private IEnumerator LoadIndex(string url, VerdoIndex index, Action<HttpRequester>? onError, Action<string> report)
    {
        byte[]? bytes = null;
        var error = "";
        var requester = new HttpGetRequester(url, received => bytes = received);
        requester.OnDone += done => error = done.ResponseCode == 200 ? "the file is damaged" : $"HTTP {done.ResponseCode}";
        requester.OnError += failed => error = failed.Error;
        if (onError is not null) requester.OnError += onError;
        yield return HttpService.Instance.Request(requester);
        if (bytes is { Length: > 0 })
        {
            var (key, iv) = (EncryptKeyDelegate?.Invoke() ?? "", EncryptIvDelegate?.Invoke() ?? "");
            var reading = Game.Jobs.Run(() => VerdoIndex.ConvertByByte(bytes, key.Length > 0 && iv.Length > 0, key, iv));
            yield return reading;
            // What came with the application may do without a version: then it counts as older than anything.
            if (reading.Result is { } read && (index != VerdoIndex || IndexJoin.IsVersion(read.Version)))
            {
                index.JoinVerdoIndex(read);
                yield break;
            }
            if (reading.Result is not null) error = "it has no version";
        }
        report($"The pack index can't be loaded from {url}: {error}");
    }

    private IEnumerator Load(string verdoName, bool downloadOnly, Action<float>? onProgress, Action<bool>? onDone, Func<VerdoLoaderBase> start,
        bool isAnew = false, bool isOptional = false)
    {
        if (!UseVerdo) yield break;
        VerdoLoaderBase? loader = null;
        var lastTry = isOptional ? Game.Time.RealNow + Patience.OptionalSilence : 0;
        do
        {
            if (loader is { IsFailed: true })
            {
                lastTry = 0;
                yield return Wait.Seconds(AssetBundleService.SecondTryAfter);
            }
            loader = isAnew ? start() : loaders.GetValueOrDefault(verdoName) ?? start();
            isAnew = false;
            loader.IsNeeded |= !isOptional;
            var isTold = false;
            while (onProgress is not null && !loader.IsLoaded)
            {
                if (loader.Progress is { } progress) onProgress(progress);
                isTold = true;
                yield return null;
            }
            if (isTold && loader.Progress == 1) onProgress!(1);
            yield return loader.Run;
        }
        // It was fetched for somebody who did not want to read it.
        while (loader.IsFailed ? Game.Time.RealNow < lastTry : !downloadOnly && loader.IsDownloadOnly);
        onDone?.Invoke(!loader.CanBeMended);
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
                yield return loader.LoadVerdo(index, baseUrl, Binder, verdoName, downloadOnly, problem => ReportMissing(problem, loader.IsNeeded),
                    onProgress: null);
            }
            finally
            {
                // Only what can be read is kept: whoever asks again gets another try.
                if (loader.BindId == 0) loaders.Remove(verdoName);
                // The older pack serves until there is a newer one.
                if (older is not null && loader.IsFailed) loaders[verdoName] = older;
                else if (older is not null) Binder.Unbind(older.BindId);
            }
        }
    }

    /// <summary>Lets those have their turn for whom there is room, the oldest first.</summary>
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
