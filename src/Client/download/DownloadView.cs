using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Fetches a whole group of content, while the player reads the idols' feed. He goes on by a button when everything is there.</summary>
public sealed partial class DownloadView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private GroupLoaderProvider groupLoaderProvider = null!, bulkGroupLoaderProvider = null!;
    [FromScene] private SnsContent snsContent = null!;
    [FromScene] private StandardText progressText = null!, fileCountText = null!;
    [FromScene] private Gauge gauge = null!;
    [FromScene] private SceneObject completeHideObject = null!, completeShowObject = null!;

    /// <summary>For the sheets that the caller asks for.</summary>
    [FromScene] private CueSheetLoader cueSheetLoader = null!;
    [FromScene] private string bgmCueName = "";
    private Context context = null!;
    private AssetBundleGroupLoader assetBundleGroupLoader = null!;
    private VerdoGroupLoader verdoGroupLoader = null!;
    private int assetBudleCacheCount, assetBundleTotalCount, verdoCacheCount, verdoTotalCount;
    private bool isLoaded;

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
        // Nobody comes back here.
        AssetBundleService.Instance.ForgetRecent();
        yield return null;
    }

    /// <summary>Packs that stay open; the others are only fetched.</summary>
    private static bool IsBindNecessaryName(string verdoName) => NecessaryName().IsMatch(verdoName);

    [GeneratedRegex("Voice|Se", RegexOptions.IgnoreCase)]
    private static partial Regex NecessaryName();

    private void SetupLoaderComponent()
    {
        var provider = context.IsBulkLoad ? bulkGroupLoaderProvider : TutorialService.Instance.GetGroupLoaderProviderForProgress(groupLoaderProvider);
        (verdoGroupLoader, assetBundleGroupLoader) = (provider.GetVerdoGroupLoader(), provider.GetAssetBundleGroupLoader());
    }

    /// <summary>One that fails is told by who loads it; this waits on then, until the player starts again and the rest is fetched.</summary>
    private IEnumerator Load()
    {
        isLoaded = false;
        assetBundleGroupLoader.Load();
        yield return Wait.Until(() => assetBundleGroupLoader.TotalProgress - assetBudleCacheCount >= assetBundleTotalCount);
        UnbindUnnecessary();
        verdoGroupLoader.Load(static name => !IsBindNecessaryName(name));
        yield return Wait.Until(() => verdoGroupLoader.TotalProgress - verdoCacheCount >= verdoTotalCount);
        yield return SoundUlvoService.Instance.RenewCueSheets();
        yield return cueSheetLoader.Load();
        isLoaded = true;
    }

    /// <summary>Makes way for new versions of packs.</summary>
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
        // Each kind by itself: the packs that are there count only after all packages have come, and would hide the first of those.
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
        // One that could not be had has been told already.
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
        /// <summary>Goes on from here; called by the start button.</summary>
        public Action? OnDownloaded;

        /// <summary>Loaded after the packs.</summary>
        public CueSheetLoader.CueSheetInfo[]? LoadCueSheets;

        /// <summary>Everything there is, rather than what the game begins with.</summary>
        public bool IsBulkLoad;
    }
}
