using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class BindoraService
{
    /// <summary>Brings one pack into use.</summary>
    public abstract class VerdoLoaderBase
    {
        /// <summary>It is its turn.</summary>
        public bool IsRequested { get; internal set; }

        /// <summary>It has ended, whatever came of it.</summary>
        public bool IsLoaded { get; private set; }

        /// <summary>0 while the pack is not bound.</summary>
        public uint BindId { get; protected set; }

        /// <summary>The version of the index that it went by.</summary>
        public string Version { get; private set; } = "";

        /// <summary>What the index says about the pack; none when it does not list it.</summary>
        public VerdoIndex.Manifest? Manifest { get; private set; }

        /// <summary>The pack was to be fetched and could not be had.</summary>
        public bool IsFailed { get; private set; }

        /// <summary>Because of something that the player can mend.</summary>
        public bool CanBeMended { get; private set; }

        /// <summary>Somebody can't go on without it: then the player hears what has kept it back.</summary>
        public bool IsNeeded { get; internal set; }

        /// <summary>Nobody wanted to read it yet.</summary>
        public bool IsDownloadOnly { get; private set; }

        /// <summary>How much has been fetched, from 0 to 1; none while nothing is.</summary>
        internal float? Progress { get; private set; }

        /// <summary>The step that runs it. Whoever needs the pack waits for this one, however it ends.</summary>
        internal Step? Run { get; set; }

        public IEnumerator LoadVerdo(VerdoIndex index, string baseUrl, PackBinder binder, string verdoName, bool downloadOnly, Action<string>? onError,
            Action<float>? onProgress)
        {
            (Version, IsDownloadOnly) = (index.Version, downloadOnly);
            try
            {
                Manifest = BindoraHelper.GetManifest(index, verdoName);
                if (Manifest is not { } manifest)
                {
                    // No failed download: there is nothing that could be fetched.
                    Game.Log.Warning($"VerdoLoader.LoadVerdo GetManifest [{verdoName}] is null");
                    yield break;
                }
                IsFailed = true;
                yield return LoadVerdoImpl(manifest, baseUrl, binder, downloadOnly, error =>
                {
                    CanBeMended = WebRequest.CanBeMended(error);
                    onError?.Invoke(error);
                }, progress =>
                {
                    Progress = progress;
                    onProgress?.Invoke(progress);
                });
            }
            finally
            {
                IsLoaded = true;
            }
        }

        /// <summary>Ends with <see cref="Succeed"/>, or tells why not.</summary>
        protected abstract IEnumerator LoadVerdoImpl(VerdoIndex.Manifest manifest, string baseUrl, PackBinder binder, bool downloadOnly, Action<string> onError,
            Action<float> onProgress);

        protected void Succeed(uint bindId = 0) => (IsFailed, BindId) = (false, bindId);
    }

    /// <summary>Fetches the pack from the content server unless it is on this device.</summary>
    /// <param name="isFromDeviceOnly">Where it isn't, that is no failure worth telling.</param>
    public sealed class VerdoLoader(bool isFromDeviceOnly = false) : VerdoLoaderBase
    {
        protected override IEnumerator LoadVerdoImpl(VerdoIndex.Manifest manifest, string baseUrl, PackBinder binder, bool downloadOnly, Action<string> onError,
            Action<float> onProgress)
        {
            if (BindoraHelper.GetVerdoInstallPath(manifest.FileName) is not { } installPath)
            {
                onError($"The pack '{manifest.Name}' can't be installed as '{manifest.FileName}', which is outside of the cache");
                yield break;
            }
            var isWhole = BindoraHelper.IsInstalled(manifest);
            // What has lain here for a while may have been damaged, and would fail for ever. Who only wants it here need not read all of it.
            if (isWhole && !downloadOnly) yield return Check(installPath, good => isWhole = good);
            if (!isWhole)
            {
                if (isFromDeviceOnly) yield break;
                yield return Wait.Until(() => IsRequested);
                var downloadPath = baseUrl + manifest.FileName;
                using var request = new WebRequest(HttpMethod.Get, downloadPath) { SaveTo = installPath, SaveLength = manifest.FileSize };
                request.Send();
                while (!request.IsDone)
                {
                    // Somebody who needs it may come later.
                    request.LongestSilence = IsNeeded ? Patience.Silence : Patience.OptionalSilence;
                    onProgress(request.Progress);
                    yield return null;
                }
                if (!request.IsError) HttpService.Instance.NewestAnswer = Game.Time.RealNow;
                if (request is { IsError: false, ResponseCode: 200 }) yield return Check(installPath, good => isWhole = good);
                if (!isWhole)
                {
                    var error = request.IsError ? request.Error : request.ResponseCode == 200 ? "The file is damaged." : $"HTTP {request.ResponseCode}";
                    onError($"[VerdoLoader.LoadVerdo WebInstall] MivraFsWebInstaller.Error = {error} installPath : {installPath}  downloadPath : {downloadPath}");
                    yield break;
                }
                onProgress(1);
            }
            if (downloadOnly)
            {
                Succeed();
                yield break;
            }
            var binding = binder.Bind(installPath);
            yield return binding;
            if (binding.Error is null) Succeed(binding.Result);
            else
            {
                // Kept, it would fail for ever.
                File.Delete(installPath);
                onError($"The pack '{manifest.Name}' can't be read: {binding.Error.Message}");
            }
        }

        /// <summary>Tells whether a pack can be read, and removes it if not.</summary>
        private static IEnumerator Check(string installPath, Action<bool> onChecked)
        {
            var checking = Game.Jobs.Run(() =>
            {
                if (PackBinder.IsWhole(installPath)) return true;
                File.Delete(installPath);
                return false;
            });
            yield return checking;
            onChecked(checking is { Error: null, Result: true });
        }
    }

    /// <summary>Takes the copy that came with the application.</summary>
    public sealed class EmbedVerdoLoader : VerdoLoaderBase
    {
        protected override IEnumerator LoadVerdoImpl(VerdoIndex.Manifest manifest, string baseUrl, PackBinder binder, bool downloadOnly, Action<string> onError,
            Action<float> onProgress)
        {
            if (downloadOnly)
            {
                Succeed();
                yield break;
            }
            var binding = binder.Bind(Path.Combine(baseUrl, manifest.Name + ".verdo"));
            yield return binding;
            if (binding.Error is null) Succeed(binding.Result);
            else onError($"The built-in pack '{manifest.Name}' can't be read: {binding.Error.Message}");
        }
    }
}
