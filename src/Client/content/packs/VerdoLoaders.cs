using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class BindoraService
{
    /// <summary>Loads one pack.</summary>
    public abstract class VerdoLoaderBase
    {
        /// <summary>Whether the download may start. It is false while the loader waits in the queue.</summary>
        public bool IsRequested { get; internal set; }

        /// <summary>
        /// Whether the load has ended, with or without success. The property of the same name in the loaders of asset packages is true only after a
        /// success.
        /// </summary>
        public bool IsLoaded { get; private set; }

        /// <summary>Id of the pack in the <see cref="PackBinder"/>; 0 if the pack is not open.</summary>
        public uint BindId { get; protected set; }

        /// <summary>Version of the index that was used for the load.</summary>
        public string Version { get; private set; } = "";

        /// <summary>The pack's entry in the index; null if the index doesn't contain it.</summary>
        public VerdoIndex.Manifest? Manifest { get; private set; }

        /// <summary>Whether the index contains the pack, but the load has not succeeded. Also true while the load is running.</summary>
        public bool IsFailed { get; private set; }

        /// <summary>Why the load has failed.</summary>
        public ErrorKind ErrorKind { get; private protected set; }

        /// <summary>Whether the server has replied with the HTTP status of a failure. Another attempt may succeed later.</summary>
        public bool HasServerFailed { get; private protected set; }

        /// <summary>Whether a caller can't go on without the pack. Then the player sees an error if the load fails.</summary>
        public bool IsNeeded { get; internal set; }

        /// <summary>Whether the pack is only downloaded for later use, and not opened.</summary>
        public bool IsDownloadOnly { get; private set; }

        /// <summary>Progress of the download, from 0 to 1; null if nothing is being downloaded.</summary>
        internal float? Progress { get; private set; }

        /// <summary>For how many seconds no data has arrived, while the pack is being downloaded.</summary>
        internal double Silence { get; private protected set; }

        /// <summary>The step that runs the load. Callers that need the pack wait until it ends.</summary>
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
                    // A pack that the index doesn't contain doesn't count as a failed load, because there is nothing to download.
                    Game.Log.Warning($"VerdoLoader.LoadVerdo GetManifest [{verdoName}] is null");
                    yield break;
                }
                IsFailed = true;
                yield return LoadVerdoImpl(manifest, baseUrl, binder, downloadOnly, error => onError?.Invoke(error), progress =>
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

        /// <summary>Loads the pack. Calls <see cref="Succeed"/> at the end, or <paramref name="onError"/> with the reason for a failure.</summary>
        protected abstract IEnumerator LoadVerdoImpl(VerdoIndex.Manifest manifest, string baseUrl, PackBinder binder, bool downloadOnly, Action<string> onError,
            Action<float> onProgress);

        protected void Succeed(uint bindId = 0) => (IsFailed, BindId) = (false, bindId);
    }

    /// <summary>Loads a pack of the content server, which is downloaded if it is not on this device.</summary>
    /// <param name="isFromDeviceOnly">Whether the load ends without an error if a download would be necessary.</param>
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
            // A stored file may have become damaged. Without this check, it would fail again at every attempt. If the pack isn't to be opened, the
            // check can wait.
            if (isWhole && !downloadOnly) yield return Check(installPath, good => isWhole = good);
            if (!isWhole)
            {
                if (isFromDeviceOnly) yield break;
                yield return Wait.Until(() => IsRequested);
                var downloadPath = baseUrl + manifest.FileName;
                using var request = new WebRequest(HttpMethod.Get, downloadPath) { SaveTo = installPath, SaveLength = manifest.FileSize };
                request.Send();
                while (!HttpService.Instance.Poll(request))
                {
                    // The timeout is set anew in each frame, because another caller may need a pack that was optional before.
                    request.LongestSilence = IsNeeded ? Timeouts.Silence : Timeouts.OptionalSilence;
                    Silence = request.Silence;
                    onProgress(request.Progress);
                    yield return null;
                }
                Silence = 0;
                if (request is { IsError: false, ResponseCode: 200 }) yield return Check(installPath, good => isWhole = good);
                if (!isWhole)
                {
                    (ErrorKind, HasServerFailed) = (request.ErrorKind, request.ResponseCode >= 500);
                    var error = request.IsError ? request.Error : request.ResponseCode == 200 ? "The file is damaged." : $"HTTP {request.ResponseCode}";
                    // Mivra is the system that plays sounds and movies. Error reports contain this text, which is the same in all versions.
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
                // A file that can't be opened is deleted, so that the next attempt downloads it again.
                File.Delete(installPath);
                onError($"The pack '{manifest.Name}' can't be read: {binding.Error.Message}");
            }
        }

        /// <summary>Reports whether a pack's file is undamaged, and deletes it if not.</summary>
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

    /// <summary>Loads the copy of a pack that is delivered with the application.</summary>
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
