using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class SoundGamePlayer
{
    private const string SeCueSheet = "Se/Se.acb";

    /// <summary>Timelines, and cue sheets: the song and the effects.</summary>
    private const int cvsLoadNum = 3, adxLoadNum = 2;

    /// <summary>So many seconds after the opening has begun, its title stands still.</summary>
    private const float TitleRests = 1.5f;

    /// <summary>How long a song goes on after its last note, in milliseconds.</summary>
    private const long LastChord = 3000;

    /// <summary>The size of the stage's picture in full quality.</summary>
    private const int RenderTexW = 1652, RenderTexH = 960;

    [FromScene] private RawImage? renderImage;
    [FromScene] private Camera? monitorCamera;
    [FromScene] private List<LiveStagineContext> liveStagineContexts = [];
    [FromScene] private LiveRankGauge? liveRankGauge;

    [FromScene] private LiveCyalumeController? liveCyalumeController;

    /// <summary>Hidden when the player wants no lanes.</summary>
    [FromScene] private List<SceneObject> disableLaneObjects = [];

    /// <summary>What flies over the stage, for players who want particles.</summary>
    [FromScene] private List<SceneObject> disableEffectObjects = [];

    private LiveEffectManager? liveEffectManager;
    private LiveMonitorManager? liveMonitorManager;
    private string playBgm = "";
    private Step? setup;
    private DanceCharacterManager? danceCharaManager;
    private byte[]? notesData;
    private byte[]? danceData;
    private byte[]? effectData;
    private int cvsLoadedCount;
    private int adxLoadedCount;

    /// <summary>None where a chart is tried out without a server.</summary>
    public LiveStartStruct? LiveStartStruct { get; private set; }

    public bool EditMode => LiveStartStruct is null;

    /// <summary>The chart that is tried out without a start record.</summary>
    public int EditNotesdifficulty { get; set; }

    public bool AutoPlay { get; private set; }

    public ReplayManager.State ReplayState { get; private set; }

    /// <summary>How long a note is on its way, in seconds.</summary>
    public float TargetHitTime { get; private set; } = UsualHitTime;

    /// <summary>The travel time at which the judgement's windows are as the scene has them.</summary>
    [FromScene] public float DefaultSpeed { get; private set; } = UsualHitTime;

    /// <summary>Far enough for the loading screen to open.</summary>
    public bool SetupFlag { get; private set; }

    /// <summary>It went as far as it could; an error has told why, if that was not to the end.</summary>
    public bool IsSetupOver => setup?.HasEnded == true;

    /// <summary>All is loaded; what follows is the opening.</summary>
    public bool MainDataLoadEnd => PlayState != State.None;

    public string MusicName => LiveStartStruct?.LiveMusic?.Title ?? "";

    public DifficultyType Difficulty => LiveStartStruct?.LiveMusic?.Difficulty ?? 0;

    public int MusicAttributeIndex => (int)(LiveStartStruct?.LiveMusic?.Attribute ?? 0) - 1;

    /// <summary>In milliseconds; 0 where the music has none.</summary>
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

    /// <param name="path">The music where there is no start record.</param>
    /// <param name="playSpeed">The notes' travel time where the player's options are not known.</param>
    /// <param name="isAuto">The live plays itself.</param>
    /// <param name="replayMode">Whether its touches are recorded, or come from the last recording.</param>
    /// <param name="start">All that the live needs to know.</param>
    public void SetupSoundGame(string path, float playSpeed, bool isAuto, ReplayManager.State replayMode, LiveStartStruct? start)
    {
        (LiveStartStruct, AutoPlay, ReplayState, TargetHitTime) = (start, isAuto, replayMode, playSpeed > 0 ? playSpeed : UsualHitTime);
        playBgm = start?.LiveMusic is { } music ? PathHelper.LiveMusicPath(music.SoundSource) : path;
        var quality = TakeOptions();
        if (liveStagineContexts.Find(context => context.StagingType == LiveStagingType) is { } staging) ReductionRenderTexture(staging, quality);
        setup = StartStep(LoadMainData());
    }

    /// <summary>How many timelines, cue sheets and films the live needs.</summary>
    public int GetLoadCallNum() => cvsLoadNum + adxLoadNum + (liveMonitorManager?.LoadCallNum() ?? 0);

    /// <summary>How many of them have come, or are known to be missing.</summary>
    public int GetLoadedCallNum() => cvsLoadedCount + adxLoadedCount + (liveMonitorManager?.LoadedCallNum() ?? 0);

    /// <summary>Lets the notes come without their lanes.</summary>
    public void DisableLane() => Hide(disableLaneObjects);

    /// <summary>The player's options; how many times smaller the stage's picture is.</summary>
    private float TakeOptions()
    {
        if (!UserService.IsValid || UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is not { } option) return 1;
        // Who tries a chart out has just chosen its speed.
        if (!EditMode) TargetHitTime = 5 - (option.NotesSpeed * 0.5f + 1);
        (ShouldDisplayLane, LiveStagingType) = (option.ShouldDisplayLane, option.LiveStagingType);
        (DisableMiniCharactor, DisableMonitor) = (!option.IsShowStagingCharacter, !option.IsShowStagingMonitor);
        (DisableEffect, DisableCyalume) = (!option.IsShowStagingParticle, !option.IsShowStagingCyalume);
        return option.TextureQuality == 0 ? 1 : option.TextureQuality / 10f;
    }

    private void ReductionRenderTexture(LiveStagineContext staging, float quality)
    {
        quality *= staging.Reduction;
        // In full quality the stage is as fine as the screen, and drawn there at once.
        if (renderImage is null || monitorCamera is null || quality <= 1) return;
        stageTexture = new((int)(RenderTexW / quality), (int)(RenderTexH / quality), staging.TextureAntiAliasing, staging.IsSmooth);
        monitorCamera.Target = stageTexture;
        (renderImage.Texture, renderImage.Enabled) = (stageTexture, true);
    }

    private RenderTexture? stageTexture;

    protected override void OnFinalize() => stageTexture?.Dispose();

    private IEnumerator LoadMainData()
    {
        if (LiveStartStruct?.LiveMusic is { } music) yield return LoadMusicData(music.MusicId, music.Difficulty);
        else if (!NotesRecorder.IsInWork(playBgm, EditNotesdifficulty))
            yield return LoadMusicData(Path.GetFileNameWithoutExtension(playBgm), DifficultyType.Hard);
        liveMonitorManager = Get<LiveMonitorManager>();
        liveMonitorManager?.Initialize(LiveStartStruct, DisableMonitor);
        yield return Wait.Until(() => liveMonitorManager?.IsLoadComplated() != false);
        yield return SoundHelper.LoadOptionalCueSheet(playBgm, useAwb: true);
        adxLoadedCount++;
        yield return SoundHelper.LoadOptionalCueSheet(SeCueSheet);
        adxLoadedCount++;
        // Done long before the opening is over.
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
        // Without notes the song would end as a perfect full combo.
        if (!EditMode && NotesRecorder.GetNotesNum() == 0)
            throw new InvalidOperationException($"The live has no notes: the chart of '{playBgm}' is empty or missing.");
        // A song that is only tried out has no stage of its own.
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
        yield return Wait.Seconds(1);
        SoundGameSystem.Instance.StartDirected(LiveStartStruct);
        // What loading has left would stay as long as the song. While the title is read nothing moves but the dark hall behind it: nobody sees a frame wait.
        yield return Wait.Seconds(TitleRests);
        GarbageCollection.Compact();
        while (!SoundGameSystem.Instance.IsCompletePlayWait())
        {
            UpdateVoiceQueue();
            liveSkillManager?.UpdateSkillInfo();
            yield return null;
        }
        // Under an error's pop-up no music starts.
        yield return Wait.While(() => PauseFlag);
        bgmLivePlayer!.CueName = Path.GetFileNameWithoutExtension(playBgm);
        if (SoundUlvoService.Instance.GetCueSheet(playBgm) is not null) bgmLivePlayer.SetupCueSheet(playBgm, bgmLivePlayer.CueName);
        // The notes fall without their music.
        else bgmLivePlayer.SetupSilence(NotesRecorder.GetEndTime() + LastChord);
        SoundUlvoService.Instance.Play(bgmLivePlayer);
        PlayState = State.PlayWait;
        StartStep(RestPictures());
    }

    private static void Hide(List<SceneObject> objects)
    {
        foreach (var shown in objects) shown.Active = false;
    }

    /// <summary>How finely the stage is drawn at a level of staging.</summary>
    public sealed class LiveStagineContext
    {
        public LiveStagingType StagingType;
        public int TextureAntiAliasing;
        public bool IsSmooth = true;

        /// <summary>How many times smaller the picture is at this level.</summary>
        public float Reduction = 1;
    }
}
