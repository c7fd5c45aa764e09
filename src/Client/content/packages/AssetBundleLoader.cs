using System.Collections;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

public sealed partial class AssetBundleService
{
    /// <summary>
    /// Loads one asset package, once for all callers. The load belongs to the service, so that it continues if a caller ends. If no caller is left, a
    /// download that is still queued is cancelled.
    /// </summary>
    public abstract class AssetBundleLoaderBase(AssetBundleService service, string assetBundleName)
    {
        protected HttpGetAssetBundleRequester? assetBundleRequester;
        protected AssetPackage? assetBundle;
        protected string version = "";

        private Step? load;

        /// <summary>How many callers of <see cref="Load"/> still wait for the package.</summary>
        private int users;

        public AssetPackage? AssetBundle => assetBundle;

        public bool IsRequested => load is not null;

        public bool IsLoaded => assetBundle is not null;

        /// <summary>Version of the index that lists the package.</summary>
        public string Version => version;

        /// <summary>Whether the load has ended, with or without success.</summary>
        public bool IsFinished => load is { HasEnded: true };

        public bool IsFailed => IsFinished && !IsLoaded;

        /// <summary>Why the load has failed; empty if it hasn't.</summary>
        public string Problem { get; private set; } = "";

        public ErrorKind ErrorKind => assetBundleRequester?.ErrorKind ?? ErrorKind.Other;

        /// <summary>Whether the server has replied with the HTTP status of a failure. Another attempt may succeed later.</summary>
        public bool HasServerFailed => assetBundleRequester is { ResponseCode: >= 500 };

        /// <summary>Whether the package will replace an outdated built-in one. Until then, its assets can't be found.</summary>
        protected virtual bool IsSuccessor => false;

        protected AssetBundleService Service => service;

        /// <summary>The index that lists the package.</summary>
        protected abstract AssetIndex Source { get; }

        /// <summary>Starts loading the package, unless that was done before.</summary>
        /// <param name="group">Queue for the download. If callers name different ones, the most urgent is used.</param>
        /// <param name="onError">Called with the reason if the load fails, but only if this call has started the load.</param>
        public void Load(HttpService.ConnectionGroup group = HttpService.ConnectionGroup.Asset, Action<string>? onError = null)
        {
            users++;
            load ??= service.StartStep(LoadAssetBundle(group, onError));
            if (assetBundleRequester is { IsDone: false } requester && (int)group < requester.Group) HttpService.Instance.Move(requester, group);
        }

        /// <summary>
        /// Called when a caller of <see cref="Load"/> no longer waits for the package. If no other caller is left, a queued download is cancelled. A
        /// caller that never releases the package keeps its download in the queue.
        /// </summary>
        public void Release()
        {
            if (--users > 0 || IsFinished || assetBundleRequester is not { State: HttpService.RequestState.Wait }) return;
            load!.Stop();
            if (service.loaders.GetValueOrDefault(assetBundleName) == this) service.loaders.Remove(assetBundleName);
        }

        /// <summary>Makes the assets of the loaded package available to the game.</summary>
        public void Mount() => Game.Assets.Mount(assetBundle!, isBuiltIn: false);

        /// <summary>Waits until the load has ended or isWanted returns false. Meanwhile it reports the progress to the handler.</summary>
        public IEnumerator WaitLoad(HttpRequestHandler? handler, Func<bool>? isWanted = null)
        {
            while (!IsFinished)
            {
                if (isWanted?.Invoke() == false) yield break;
                if (assetBundleRequester is not null)
                    handler?.SetRequestedProgress(assetBundleRequester, Math.Min(assetBundleRequester.Progress, HttpRequestHandler.MaxUnverifiedProgress));
                yield return null;
            }
            // After a failure that the player can mend, such as a lost connection, the progress is 0, because another attempt may succeed. A package
            // that the server doesn't have counts as done.
            if (assetBundleRequester is not null) handler?.SetRequestedProgress(assetBundleRequester, ErrorKind == ErrorKind.Other ? 1 : 0);
        }

        protected abstract HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded);

        private IEnumerator LoadAssetBundle(HttpService.ConnectionGroup group, Action<string>? onError)
        {
            version = Source.Version;
            if (AssetBundleHelper.GetManifest(Source, assetBundleName, service.ActiveVariants) is { } manifest)
            {
                yield return Request(manifest, group);
                // The failed request has deleted the damaged copy from the cache. The second request downloads the package.
                if (!IsLoaded && assetBundleRequester is { IsCached: true }) yield return Request(manifest, group);
            }
            else Problem = $"AssetBundleLoaderBase GetManifest [{assetBundleName}] is null";
            if (!IsLoaded) onError?.Invoke(Problem);
        }

        private IEnumerator Request(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group)
        {
            assetBundleRequester = CreateRequester(manifest, group, package => assetBundle = package);
            yield return HttpService.Instance.Request(assetBundleRequester);
            if (assetBundle is null) Problem = assetBundleRequester.Problem;
            else if (!IsSuccessor) Mount();
        }
    }

    /// <summary>Loads a package of the content server, from the download cache if it is there.</summary>
    public sealed class AssetBundleLoader(AssetBundleService service, string assetBundleName, bool isSuccessor = false)
        : AssetBundleLoaderBase(service, assetBundleName)
    {
        protected override bool IsSuccessor => isSuccessor;

        protected override AssetIndex Source => Service.AssetIndex;

        protected override HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded) =>
            new(AssetBundleHelper.Join(Service.GetBaseUrl(), manifest.FileName), manifest.Hash, manifest.FileSize, onLoaded, group);
    }

    /// <summary>Loads a package that is delivered with the program.</summary>
    public sealed class EmbedAssetBundleLoader(AssetBundleService service, string assetBundleName) : AssetBundleLoaderBase(service, assetBundleName)
    {
        protected override AssetIndex Source => Service.EmbedAssetIndex;

        protected override HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded) =>
            new(AssetBundleHelper.Join(Service.GetEmbedPath(), manifest.Name), 0, 0, onLoaded);
    }
}
