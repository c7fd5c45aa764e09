using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The screen of a live, in which the player plays a song by hitting notes in time.</summary>
public sealed class LiveView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler, IUpdate
{
    [FromScene] private LivePauseButton? livePauseButton;
    [FromScene] private SoundGamePlayer? soundGamePlayer;
    private int loadingPackages;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        QIR.CORVANTE.ErrorService.Instance.AddErrorLogCallback(OnErrorCallback);
        InputService.Instance.IsTapEffectEnable = false;
        GlobalMenuService.Instance.Header?.CloseHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        var context = viewLoadEvent.GetContext<Context>()!;
        yield return LoadContent(context.LiveStartStruct);
        soundGamePlayer!.EditNotesdifficulty = context.Param;
        soundGamePlayer.SetupSoundGame(context.PlayBgm, context.PlaySpeed, context.IsAuto || DebugSwitches.IsOn(DebugSwitches.AutoPlay), context.ReplayMode,
            context.LiveStartStruct);
        yield return Wait.Until(() => soundGamePlayer.SetupFlag || soundGamePlayer.IsSetupOver);
        AddLoaded();
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        MovieKinevoService.Instance.UnbindAll();
        soundGamePlayer!.StopSound();
        InputService.Instance.IsTapEffectEnable = true;
        if (QIR.CORVANTE.ErrorService.IsValid) QIR.CORVANTE.ErrorService.Instance.RemoveErrorLogCallback(OnErrorCallback);
        yield break;
    }

    /// <summary>Pauses the live when the window loses its focus or an error pop-up opens.</summary>
    public void Update()
    {
        livePauseButton!.UpdateVisibility();
        if (!Game.Device.HasFocus) livePauseButton!.OnClick();
        // Pauses the live under every error pop-up. OnErrorCallback isn't enough for that, because it is only called for errors in the log.
        if (ErrorService.IsValid && ErrorService.Instance.IsShow) soundGamePlayer!.Pause(true);
    }

    /// <summary>Advances the gauge of the loading screen by one of the live's loads.</summary>
    private static void AddLoaded()
    {
        if (LoadingService.Instance.MiddleLoading is { } gauge) gauge.Value++;
    }

    private void OnErrorCallback(string condition, string stackTrace, LogKind type) => soundGamePlayer!.Pause(true);

    private IEnumerator LoadContent(LiveStartStruct? start)
    {
        var (packages, packs) = (new List<string>(), new List<string>());
        if (start is not null) LiveHelper.GetUseLiveAssetNames(start, ref packages, ref packs);
        // One more than there are files: the last step is the live's setup, for which OnViewDidLoad waits.
        if (LoadingService.Instance.MiddleLoading is { } gauge) (gauge.MaxValue, gauge.Value) = (packages.Count + packs.Count + 1, 0);
        foreach (var package in packages) Load(AssetBundleService.Instance.LoadAssetBundle(package, null));
        List<Step> films = [];
        foreach (var pack in packs) LoadPack(pack, films);
        yield return LongLoad.Wait([.. films]);
        yield return Wait.Until(() => loadingPackages == 0);
    }

    /// <summary>
    /// Starts loading a pack, an archive with either movies or the song's music. The steps of movies are added to <paramref name="films"/>, for which
    /// the caller waits; a monitor without its movie stays dark. Music isn't waited for here, because <see cref="SoundGamePlayer"/> does that.
    /// </summary>
    private void LoadPack(string pack, List<Step> films)
    {
        var manifest = BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, pack);
        if (manifest is not { CueSheetNames: { Length: > 0 } sheets })
        {
            films.Add(StartStep(Count(BindoraService.Instance.LoadVerdo(pack, downloadOnly: false, isOptional: true))));
            return;
        }
        foreach (var sheet in sheets)
            StartStep(Count(SoundHelper.LoadOptionalCueSheet(sheet, manifest.FilePaths.Contains(System.IO.Path.ChangeExtension(sheet, ".awb")))));
    }

    private void Load(IEnumerator routine)
    {
        IEnumerator Run()
        {
            loadingPackages++;
            yield return Count(routine);
            loadingPackages--;
        }
        StartStep(Run());
    }

    /// <summary>Runs a load, and then advances the gauge of the loading screen.</summary>
    private static IEnumerator Count(IEnumerator load)
    {
        yield return load;
        AddLoaded();
    }

    public class Context : TivaneViewContext
    {
        /// <summary>Path of the music, used if there is no <see cref="LiveStartStruct"/>.</summary>
        public string PlayBgm = "";

        /// <summary>
        /// Seconds that a note travels to its lane's button. Used if a developer tests a chart, or if the player's options are not loaded.
        /// </summary>
        public float PlaySpeed;
        public LiveStartStruct? LiveStartStruct;

        /// <summary>Whether the notes are hit automatically.</summary>
        public bool IsAuto;
        public ReplayManager.State ReplayMode;

        /// <summary>Difficulty of the chart, used if there is no <see cref="LiveStartStruct"/>.</summary>
        public int Param;

        public override TransitionType TransitionType => TransitionType.MiddleLoading;

        public override IEnumerator FillSample()
        {
            if (PlayBgm.Length > 0) yield break;
            yield return StartSample(LiveStartStruct, IsAuto, start => LiveStartStruct = start);
            BgmService.Instance.Stop(500);
        }

        /// <summary>
        /// Requests a live from the server for developers who open a screen directly. The live has the player's first deck, and the wanted song or
        /// else the first one at its easiest difficulty.
        /// </summary>
        internal static IEnumerator StartSample(LiveStartStruct? wanted, bool isAuto, Action<LiveStartStruct> onStart)
        {
            var playmusicId = wanted?.PlaymusicId;
            if (string.IsNullOrEmpty(playmusicId))
                yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
                    list => playmusicId = list.ListData.MinBy(static music => music.DisplayOrder)!.PlaymusicList.ListData[0].PlaymusicId);
            yield return APIService.Instance.SendAsync("live/livestartstructnew",
                new LiveStartStruct(playmusicId!, new(1), new(), isAuto, wanted?.LiveBoost ?? LiveBoostType.None), onStart);
        }
    }
}
