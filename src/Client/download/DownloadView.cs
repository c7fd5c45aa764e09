using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Downloads a whole group of content while the player reads the idols' posts. When everything has arrived, a button appears that continues the game.
/// </summary>
public sealed partial class DownloadView : TivaneViewBase, IViewDidLoadHandler
{
    /// <summary>The content that the player needs at the beginning, and all content of the game.</summary>
    [FromScene] private GroupLoaderProvider groupLoaderProvider = null!, bulkGroupLoaderProvider = null!;
    [FromScene] private SnsContent snsContent = null!;
    [FromScene] private StandardText progressText = null!, fileCountText = null!;
    [FromScene] private Gauge gauge = null!;
    [FromScene] private SceneObject completeHideObject = null!, completeShowObject = null!;

    /// <summary>Loads the cue sheets that the caller has listed in the view's context.</summary>
    [FromScene] private CueSheetLoader cueSheetLoader = null!;
    [FromScene] private string bgmCueName = "";
    private Context context = null!;
    private AssetBundleGroupLoader assetBundleGroupLoader = null!;
    private VerdoGroupLoader verdoGroupLoader = null!;

    // How many packages and packs of the group were already on the device, and how many have to be downloaded. The loaders' TotalProgress counts
    // both.
    private int assetBudleCacheCount, assetBundleTotalCount, verdoCacheCount, verdoTotalCount;
    private bool isLoaded;

    public override bool IsDownloading => !isLoaded;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        StartStep(PlaySnsBgm());
        context = viewLoadEvent.GetContext<Context>() ?? new();
        SetupLoaderComponent();
        cueSheetLoader.CueSheetInfos = context.LoadCueSheets ?? [];
        assetBudleCacheCount = assetBundleGroupLoader.GetCachedAssetBundleDependencyNames().Length;
        assetBundleTotalCount = assetBundleGroupLoader.DownloadCount - assetBudleCacheCount;
        verdoCacheCount = verdoGroupLoader.GetCachedVerdoNames().Length;
        verdoTotalCount = verdoGroupLoader.DownloadCount - verdoCacheCount;
        yield return snsContent.SetupSnsContent();
        LoadingService.Instance.IsShowShortLoading = false;
        StartStep(Load());
        StartStep(UpdateCoroutine());
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        LoadingService.Instance.IsShowShortLoading = true;
        // Releases the assets that are kept for reopening recent screens: the player doesn't return to this one.
        AssetBundleService.Instance.ForgetRecent();
        yield return null;
    }

    /// <summary>
    /// Whether a pack is opened after its download: only those with voices or sound effects are. All others are only stored on the device.
    /// </summary>
    private static bool IsBindNecessaryName(string verdoName) => NecessaryName().IsMatch(verdoName);

    [GeneratedRegex("Voice|Se", RegexOptions.IgnoreCase)]
    private static partial Regex NecessaryName();

    private void SetupLoaderComponent()
    {
        var provider = context.IsBulkLoad ? bulkGroupLoaderProvider : TutorialService.Instance.GetGroupLoaderProviderForProgress(groupLoaderProvider);
        (verdoGroupLoader, assetBundleGroupLoader) = (provider.GetVerdoGroupLoader(), provider.GetAssetBundleGroupLoader());
    }

    /// <summary>
    /// Downloads the packages and then the packs, and loads the cue sheets. If a download fails, the player is shown an error and this step never
    /// ends; after a restart only the missing files are downloaded.
    /// </summary>
    private IEnumerator Load()
    {
        isLoaded = false;
        assetBundleGroupLoader.Load();
        yield return Wait.Until(() =>
            !assetBundleGroupLoader.IsLoading && assetBundleGroupLoader.TotalProgress - assetBudleCacheCount >= assetBundleTotalCount);
        if (!HasServerFailed())
        {
            UnbindUnnecessary();
            verdoGroupLoader.Load(static name => !IsBindNecessaryName(name));
            yield return Wait.Until(() => verdoGroupLoader.TotalProgress - verdoCacheCount >= verdoTotalCount);
        }
        if (HasServerFailed())
        {
            // The gauge also counts files that have failed.
            completeHideObject.Active = false;
            ErrorService.Instance.Error(ErrorId.ServerError, "The content server has failed to send the missing files.", "Embed.DownloadError001");
            yield break;
        }
        yield return SoundUlvoService.Instance.RenewCueSheets();
        yield return cueSheetLoader.Load();
        isLoaded = true;
    }

    /// <summary>
    /// Whether the server has replied with a failure, or has sent nothing of a large part of the packages. With only a few files that it doesn't
    /// have, or has damaged, the player can go on, because it may never have these. Packages that are still loaded after their files were deleted
    /// aren't requested again, so the second case also needs a failed package.
    /// </summary>
    private bool HasServerFailed() => assetBundleGroupLoader.HasServerFailed || verdoGroupLoader.HasServerFailed
        || (assetBundleTotalCount > assetBundleGroupLoader.DownloadCount / 4
            && assetBundleGroupLoader.GetCachedAssetBundleDependencyNames().Length == assetBudleCacheCount
            && Array.Exists(assetBundleGroupLoader.GetAssetBundleDependencyNames(),
                static name => AssetBundleService.Instance.GetLoader(name) is { IsFailed: true }));

    /// <summary>Closes the packs that aren't needed now, so that newer versions can replace them.</summary>
    private void UnbindUnnecessary()
    {
        var music = BindoraHelper.GetManifestByFilepath(BindoraService.Instance.VerdoIndex, SoundHelper.GetCueSheetName(bgmCueName))?.Name;
        foreach (var name in BindoraService.Instance.LoadedVerdoNames())
        {
            if (!IsBindNecessaryName(name) && name != music) BindoraHelper.Unbind(name);
        }
    }

    private IEnumerator UpdateCoroutine()
    {
        SetupProgress();
        while (!gauge.IsMax)
        {
            UpdateGauge();
            yield return null;
        }
        yield return Wait.Until(() => isLoaded);
        ChangeLoadDisplay();
    }

    private void SetupProgress()
    {
        (gauge.MinValue, gauge.MaxValue) = (0, Math.Max(assetBundleTotalCount + verdoTotalCount, 0));
        UpdateGauge();
    }

    private void UpdateGauge()
    {
        // The progress of packages and that of packs are each limited to at least 0. That of packs is negative until their download begins, and would
        // hide the progress of the first packages.
        gauge.NowValue = Math.Max(assetBundleGroupLoader.TotalProgress - assetBudleCacheCount, 0)
            + Math.Max(verdoGroupLoader.TotalProgress - verdoCacheCount, 0);
        fileCountText.SetTextParams((int)gauge.Slider.Value, (int)gauge.MaxValue);
        var share = gauge.MaxValue == 0 ? 0 : gauge.Slider.Value / gauge.MaxValue * 10_000;
        progressText.SetTextParams((Math.Truncate((double)share) / 100).ToString("0.00", CultureInfo.InvariantCulture));
    }

    private void ChangeLoadDisplay()
    {
        completeHideObject.Active = false;
        completeShowObject.Active = true;
    }

    private IEnumerator PlaySnsBgm()
    {
        yield return BgmService.Instance.SetupCueSheet(bgmCueName);
        // There is no music if its cue sheet couldn't be loaded. That error has already been reported.
        if (SoundUlvoService.Instance.GetCueSheet(SoundHelper.GetCueSheetName(bgmCueName)) is null) yield break;
        BgmService.Instance.Play(bgmCueName, loop: true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }

    private void OnStartButton()
    {
        if (context.OnDownloaded is not { } onDownloaded) return;
        StartStep(snsContent.UpdateSnsContent());
        onDownloaded();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the player presses the start button after the download, to continue the game.</summary>
        public Action? OnDownloaded;

        /// <summary>The cue sheets to load when the packs have been downloaded.</summary>
        public CueSheetLoader.CueSheetInfo[]? LoadCueSheets;

        /// <summary>Whether all content of the game is downloaded, instead of only what the player needs at the beginning.</summary>
        public bool IsBulkLoad;
    }
}
