using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class SoundGamePlayer
{
    private const string SeCueSheet = "Se/Se.acb";

    /// <summary>Number of files that a live loads: timelines (notes, dance, effects) and cue sheets (song, sound effects).</summary>
    private const int cvsLoadNum = 3, adxLoadNum = 2;

    /// <summary>Seconds from the beginning of the opening until its title card has stopped moving.</summary>
    private const float TitleEntrySeconds = 1.5f;

    /// <summary>Milliseconds that a live goes on after its last note, if the song's sound file is missing.</summary>
    private const long SilenceAfterLastNote = 3000;

    /// <summary>Size of the stage's picture in full quality, in pixels. In lower quality it is drawn to a smaller render texture.</summary>
    private const int RenderTexW = 1652, RenderTexH = 960;

    [FromScene] private RawImage? renderImage;
    [FromScene] private Camera? monitorCamera;
    [FromScene] private List<LiveStagineContext> liveStagineContexts = [];
    [FromScene] private LiveRankGauge? liveRankGauge;

    [FromScene] private LiveCyalumeController? liveCyalumeController;

    /// <summary>Hidden if the player has switched the lanes off in the options.</summary>
    [FromScene] private List<SceneObject> disableLaneObjects = [];

    /// <summary>Particle effects over the stage. Hidden if the player has switched particles off in the options.</summary>
    [FromScene] private List<SceneObject> disableEffectObjects = [];

    private LiveEffectManager? liveEffectManager;
    private LiveMonitorManager? liveMonitorManager;

    /// <summary>Path of the song's cue sheet. Empty after the song has been unloaded.</summary>
    private string playBgm = "";
    private Step? setup;
    private DanceCharacterManager? danceCharaManager;
    private byte[]? notesData;
    private byte[]? danceData;
    private byte[]? effectData;

    /// <summary>Number of timelines that are loaded or known to be missing. <see cref="adxLoadedCount"/> is that of the cue sheets.</summary>
    private int cvsLoadedCount;
    private int adxLoadedCount;

    /// <summary>The server's data for this live. Null if a developer tests a chart without the server.</summary>
    public LiveStartStruct? LiveStartStruct { get; private set; }

    /// <summary>Whether a developer tests a chart without the server.</summary>
    public bool EditMode => LiveStartStruct is null;

    /// <summary>Difficulty of the chart that a developer tests without the server.</summary>
    public int EditNotesdifficulty { get; set; }

    public bool AutoPlay { get; private set; }

    public ReplayManager.State ReplayState { get; private set; }

    /// <summary>Seconds that a note travels from its start to its lane's button.</summary>
    public float TargetHitTime { get; private set; } = DefaultHitTime;

    /// <summary>The notes' travel time, in seconds, at which the judgement windows are as wide as the scene file says.</summary>
    [FromScene] public float DefaultSpeed { get; private set; } = DefaultHitTime;

    /// <summary>Whether so much is loaded that the loading screen can close.</summary>
    public bool SetupFlag { get; private set; }

    /// <summary>Whether the setup has ended. If it has failed, an error pop-up has told the player so.</summary>
    public bool IsSetupOver => setup?.HasEnded == true;

    /// <summary>Whether everything is loaded and the opening can begin.</summary>
    public bool MainDataLoadEnd => PlayState != State.None;

    public string MusicName => LiveStartStruct?.LiveMusic?.Title ?? "";

    public DifficultyType Difficulty => LiveStartStruct?.LiveMusic?.Difficulty ?? 0;

    public int MusicAttributeIndex => (int)(LiveStartStruct?.LiveMusic?.Attribute ?? 0) - 1;

    /// <summary>Time of the song at which its chorus begins, in milliseconds; 0 if it has none.</summary>
    public long ChorusTime => LiveStartStruct?.LiveMusic?.Chorus ?? 0;

    public string LastNortsVoiceId => LiveStartStruct?.LiveUserDeck?.LastNortsVoiceId ?? "";
    public string FullComboVoiceId => LiveStartStruct?.LiveUserDeck?.FullComboVoiceId ?? "";
    public string PerfectFullComboVoiceId => LiveStartStruct?.LiveUserDeck?.PerfectFullComboVoiceId ?? "";

    public bool ShouldDisplayLane { get; private set; } = true;
    public LiveStagingType LiveStagingType { get; private set; }
    public bool DisableMiniCharactor { get; private set; }
    public bool DisableMonitor { get; private set; }
    public bool DisableEffect { get; private set; }
    public bool DisableCyalume { get; private set; }

    /// <param name="path">Path of the music, used if <paramref name="start"/> is null.</param>
    /// <param name="playSpeed">
    /// Seconds that a note travels to its lane's button. Used if a developer tests a chart, or if the player's options are not loaded.
    /// </param>
    /// <param name="isAuto">Whether the notes are hit automatically.</param>
    /// <param name="replayMode">Whether the touches are recorded, or replaced by those of the last recording.</param>
    /// <param name="start">The server's data for this live, or null if a developer tests a chart.</param>
    public void SetupSoundGame(string path, float playSpeed, bool isAuto, ReplayManager.State replayMode, LiveStartStruct? start)
    {
        (LiveStartStruct, AutoPlay, ReplayState, TargetHitTime) = (start, isAuto, replayMode, playSpeed > 0 ? playSpeed : DefaultHitTime);
        playBgm = start?.LiveMusic is { } music ? PathHelper.LiveMusicPath(music.SoundSource) : path;
        var reduction = TakeOptions();
        if (liveStagineContexts.Find(context => context.StagingType == LiveStagingType) is { } staging) ReductionRenderTexture(staging, reduction);
        setup = StartStep(LoadMainData());
    }

    /// <summary>Returns the number of timelines, cue sheets and movies that the live needs.</summary>
    public int GetLoadCallNum() => cvsLoadNum + adxLoadNum + (liveMonitorManager?.LoadCallNum() ?? 0);

    /// <summary>Returns how many of the files counted by <see cref="GetLoadCallNum"/> are loaded or known to be missing.</summary>
    public int GetLoadedCallNum() => cvsLoadedCount + adxLoadedCount + (liveMonitorManager?.LoadedCallNum() ?? 0);

    /// <summary>Hides the lanes. The notes remain visible.</summary>
    public void DisableLane() => Hide(disableLaneObjects);

    /// <summary>Applies the player's options. Returns the factor by which the stage's picture is to be smaller than in full quality.</summary>
    private float TakeOptions()
    {
        if (!UserService.IsValid || UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is not { } option) return 1;
        // The option goes from 1 (3.5 seconds for the way to the button) to 7 (0.5 seconds). A developer who tests a chart has just chosen the notes'
        // speed, which the player's option must not replace.
        if (!EditMode) TargetHitTime = 5 - (option.NotesSpeed * 0.5f + 1);
        (ShouldDisplayLane, LiveStagingType) = (option.ShouldDisplayLane, option.LiveStagingType);
        (DisableMiniCharactor, DisableMonitor) = (!option.IsShowStagingCharacter, !option.IsShowStagingMonitor);
        (DisableEffect, DisableCyalume) = (!option.IsShowStagingParticle, !option.IsShowStagingCyalume);
        return option.TextureQuality == 0 ? 1 : option.TextureQuality / 10f;
    }

    private void ReductionRenderTexture(LiveStagineContext staging, float reduction)
    {
        reduction *= staging.Reduction;
        // In full quality the stage is drawn directly to the screen, so that no texture is needed.
        if (renderImage is null || monitorCamera is null || reduction <= 1) return;
        stageTexture = new((int)(RenderTexW / reduction), (int)(RenderTexH / reduction), staging.TextureAntiAliasing, staging.IsSmooth);
        monitorCamera.Target = stageTexture;
        (renderImage.Texture, renderImage.Enabled) = (stageTexture, true);
    }

    private RenderTexture? stageTexture;

    protected override void OnFinalize() => stageTexture?.Dispose();

    private IEnumerator LoadMainData()
    {
        if (LiveStartStruct?.LiveMusic is { } music) yield return LoadMusicData(music.MusicId, music.Difficulty);
        // A developer's test loads the timelines that are delivered with the song. If the developer edits this chart, notesData stays null, and
        // SetupSoundGameNext reads the edited file.
        else if (!NotesRecorder.IsInWork(playBgm, EditNotesdifficulty))
            yield return LoadMusicData(Path.GetFileNameWithoutExtension(playBgm), DifficultyType.Hard);
        liveMonitorManager = Get<LiveMonitorManager>();
        liveMonitorManager?.Initialize(LiveStartStruct, DisableMonitor);
        yield return Wait.Until(() => liveMonitorManager?.IsLoadComplated() != false);
        yield return SoundHelper.LoadOptionalCueSheet(playBgm, useAwb: true);
        adxLoadedCount++;
        yield return SoundHelper.LoadOptionalCueSheet(SeCueSheet);
        adxLoadedCount++;
        // The song is decoded in the background, which ends long before the opening does.
        SoundUlvoService.Instance.GetCueSheet(playBgm)?.Decode(Path.GetFileNameWithoutExtension(playBgm));
        if (!DisableMiniCharactor) danceCharaManager = Get<DanceCharacterManager>();
        if (danceCharaManager is { } dancers) yield return dancers.Initialize(danceData, LiveStartStruct);
        danceData = null;
        if (LiveStartStruct is { LiveMusic: not null } start && liveSkillManager is { } skills)
        {
            livePlayerParam.Initialize(start, EditMode);
            skills.Initialize(livePlayerParam);
            skills.SetupSkill(start);
        }
        yield return SetupSoundGameNext();
    }

    private IEnumerator LoadMusicData(string musicId, DifficultyType difficulty)
    {
        yield return LoadBytes(LiveHelper.GetNotesDataName(musicId, difficulty), bytes => notesData = bytes);
        yield return LoadBytes(LiveHelper.GetDanceDataName(musicId), bytes => danceData = bytes);
        yield return LoadBytes(LiveHelper.GetEffectDataName(musicId), bytes => effectData = bytes);
    }

    private IEnumerator LoadBytes(string path, Action<byte[]?> take) => AssetBundleService.Instance.LoadAssetAsync<TextAsset>(path, asset =>
    {
        take(asset?.Bytes);
        cvsLoadedCount++;
    });

    private IEnumerator SetupSoundGameNext()
    {
        SoundGameSystem.Instance.SetupDirected(LiveStartStruct);
        SetupFlag = true;
        if (!ShouldDisplayLane) DisableLane();
        if (DisableEffect) Hide(disableEffectObjects);
        if (DisableCyalume && liveCyalumeController is { } unwanted) unwanted.Object.Active = false;
        SetupEffects();
        if (notesData is null) NotesRecorder.StartPlayNotes(playBgm, EditNotesdifficulty);
        else NotesRecorder.StartPlayNotes(notesData);
        notesData = null;
        // An empty or missing chart is an error. Otherwise the player would watch a whole song without a note to hit.
        if (!EditMode && NotesRecorder.GetNotesNum() == 0)
            throw new InvalidOperationException($"The live has no notes: the chart of '{playBgm}' is empty or missing.");
        // A chart that a developer tests without the server has no stage of its own, and gets the first one.
        Get<LiveStageChanger>()?.SetLiveMusicStruct(LiveStartStruct?.LiveMusic ?? new() { LiveStage = "1", LiveFloor = "1" });
        if (LiveStartStruct?.LiveMusic is { } music) liveRankGauge?.Initialize(music);
        Replay = Object.Add<ReplayManager>();
        if (ReplayState == ReplayManager.State.Rec) Replay.StartRecKey();
        else if (ReplayState == ReplayManager.State.Play) Replay.StartPlayKey();
        yield return Wait.Seconds(0.5);
        PlayState = State.LoadWait;
        yield return SetupWait();
    }

    private void SetupEffects()
    {
        liveEffectManager = Get<LiveEffectManager>();
        if (effectData is null) liveEffectManager?.Initialize(playBgm, DisableEffect);
        else liveEffectManager?.Initialize(effectData, DisableEffect);
        effectData = null;
        if (liveCyalumeController is { } glowSticks) liveEffectManager?.SetupCyalume(glowSticks);
        if (liveMonitorManager is { } monitors) liveEffectManager?.SetupMonitor(monitors);
    }

    private IEnumerator SetupWait()
    {
        var context = new LivePausePopupView.Context { MusicId = LiveStartStruct?.LiveMusic?.MusicId ?? "", DifficultyType = Difficulty };
        yield return ViewService.Instance.AddView(context);
        livePausePopupView = (LivePausePopupView?)ViewService.Instance.GetView(context.GetViewPath());
        // This wait and the one before it let the loading screen close first. Otherwise it would cover the beginning of the opening.
        yield return Wait.Seconds(1);
        SoundGameSystem.Instance.StartDirected(LiveStartStruct);
        // Releases what loading has left. Without this, the benchmark of a live measured about 2 ms more for a frame with software drawing.
        var unloading = StartStep(AssetBundleHelper.UnloadUnusedAssets());
        // Waits until the title card stands still, and then collects the garbage that loading has left. The garbage collection delays a frame, which
        // would be visible during an animation.
        yield return Wait.Seconds(TitleEntrySeconds);
        yield return unloading;
        Game.Display.Batch?.Device.ReleaseCompiler();
        GarbageCollection.Compact();
        while (!SoundGameSystem.Instance.IsCompletePlayWait())
        {
            UpdateVoiceQueue();
            liveSkillManager?.UpdateSkillInfo();
            yield return null;
        }
        // The music must not start while an error pop-up pauses the live.
        yield return Wait.While(() => PauseFlag);
        bgmLivePlayer!.CueName = Path.GetFileNameWithoutExtension(playBgm);
        if (SoundUlvoService.Instance.GetCueSheet(playBgm) is not null) bgmLivePlayer.SetupCueSheet(playBgm, bgmLivePlayer.CueName);
        // The song's sound file is missing: the notes are played in silence.
        else bgmLivePlayer.SetupSilence(NotesRecorder.GetEndTime() + SilenceAfterLastNote);
        SoundUlvoService.Instance.Play(bgmLivePlayer);
        PlayState = State.PlayWait;
        StartStep(UnloadRestingPictures());
    }

    private static void Hide(List<SceneObject> objects)
    {
        foreach (var shown in objects) shown.Active = false;
    }

    /// <summary>Quality of the stage's picture at one of the levels that the player can choose in the options.</summary>
    public sealed class LiveStagineContext
    {
        public LiveStagingType StagingType;
        public int TextureAntiAliasing;
        public bool IsSmooth = true;

        /// <summary>How many times smaller the stage's picture is than in full quality.</summary>
        public float Reduction = 1;
    }
}
