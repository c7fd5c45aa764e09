using System.Collections;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

public sealed partial class AssetBundleService
{
    /// <summary>
    /// Loads one package, once, from where it was decided when the loader was made. The load belongs to the service: whoever waits for it can go
    /// away without harm to the others. When all have gone, what has not begun yet leaves the line.
    /// </summary>
    public abstract class AssetBundleLoaderBase(AssetBundleService service, string assetBundleName)
    {
        protected HttpGetAssetBundleRequester? assetBundleRequester;
        protected AssetPackage? assetBundle;
        protected string version = "";

        private Step? load;
        private int users;

        public AssetPackage? AssetBundle => assetBundle;

        public bool IsRequested => load is not null;

        public bool IsLoaded => assetBundle is not null;

        /// <summary>Of the index that the package was requested from.</summary>
        public string Version => version;

        /// <summary>Its request has ended, with a package or without.</summary>
        public bool IsFinished => load is { HasEnded: true };

        public bool IsFailed => IsFinished && !IsLoaded;

        /// <summary>Why a finished loader has no package.</summary>
        public string Problem { get; private set; } = "";

        /// <summary>Its assets stay unknown until the older packages go.</summary>
        protected virtual bool IsSuccessor => false;

        protected AssetBundleService Service => service;

        protected abstract AssetIndex Source { get; }

        /// <summary>Starts the load unless it was started before.</summary>
        /// <param name="group">Among whom a download waits for its turn. Of several users the one counts who needs it soonest.</param>
        /// <param name="onError">Told why there is no package.</param>
        public void Load(HttpService.ConnectionGroup group = HttpService.ConnectionGroup.Asset, Action<string>? onError = null)
        {
            users++;
            load ??= service.StartStep(LoadAssetBundle(group, onError));
            if (assetBundleRequester is { IsDone: false } requester && (int)group < requester.Group) HttpService.Instance.Move(requester, group);
        }

        /// <summary>Takes one call of <see cref="Load"/> back.</summary>
        public void Leave()
        {
            if (--users > 0 || IsFinished || assetBundleRequester is not { State: HttpService.RequestState.Wait }) return;
            load!.Stop();
            if (service.loaders.GetValueOrDefault(assetBundleName) == this) service.loaders.Remove(assetBundleName);
        }

        /// <summary>Makes the package's assets known to the game. A successor waits with it.</summary>
        public void Mount() => Game.Assets.Mount(assetBundle!, isBuiltIn: false);

        /// <summary>Ends when the load does, or nobody wants it any more, and tells a handler how far it is.</summary>
        public IEnumerator WaitLoad(HttpRequestHandler? handler, Func<bool>? isWanted = null)
        {
            while (!IsFinished)
            {
                if (isWanted?.Invoke() == false) yield break;
                if (assetBundleRequester is not null)
                    handler?.SetRequestedProgress(assetBundleRequester, Math.Min(assetBundleRequester.Progress, HttpRequestHandler.MostUnchecked));
                yield return null;
            }
            // What the server doesn't have is not waited for. Another try may bring what the connection has kept back, which never counts as done.
            if (assetBundleRequester is not null) handler?.SetRequestedProgress(assetBundleRequester, WebRequest.CanBeMended(Problem) ? 0 : 1);
        }

        protected abstract HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded);

        private IEnumerator LoadAssetBundle(HttpService.ConnectionGroup group, Action<string>? onError)
        {
            version = Source.Version;
            if (AssetBundleHelper.GetManifest(Source, assetBundleName, service.ActiveVariants) is { } manifest)
            {
                yield return Request(manifest, group);
                // A copy in the cache that can't be read is gone now.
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

    /// <summary>From the content server, through the download cache.</summary>
    public sealed class AssetBundleLoader(AssetBundleService service, string assetBundleName, bool isSuccessor = false)
        : AssetBundleLoaderBase(service, assetBundleName)
    {
        protected override bool IsSuccessor => isSuccessor;

        protected override AssetIndex Source => Service.AssetIndex;

        protected override HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded) =>
            new(AssetBundleHelper.Join(Service.GetBaseUrl(), manifest.FileName), manifest.Hash, manifest.FileSize, onLoaded, group);
    }

    /// <summary>From the packages that came with the program.</summary>
    public sealed class EmbedAssetBundleLoader(AssetBundleService service, string assetBundleName) : AssetBundleLoaderBase(service, assetBundleName)
    {
        protected override AssetIndex Source => Service.EmbedAssetIndex;

        protected override HttpGetAssetBundleRequester CreateRequester(AssetIndex.Manifest manifest, HttpService.ConnectionGroup group,
            Action<AssetPackage?> onLoaded) =>
            new(AssetBundleHelper.Join(Service.GetEmbedPath(), manifest.Name), 0, 0, onLoaded);
    }
}
