using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The judging engine of a live. In each frame it spawns the notes that enter the lanes, moves all notes, judges them by the player's touches, and
/// reports the judgements to the counters, sounds and animations.
/// </summary>
public sealed partial class SoundGameSystem : SingletonComponent<SoundGameSystem>, IUpdate
{
    private const int NotesPoolSize = 32, LongNotesPoolSize = 8;

    /// <summary>
    /// If the displayed time of the notes differs from the music by more than <see cref="MaxDrift"/> milliseconds, it jumps to the music's time. Of a
    /// smaller difference, each frame corrects the share <see cref="DriftCorrection"/>.
    /// </summary>
    private const double MaxDrift = 100, DriftCorrection = 0.1;

    /// <summary>Start position of the notes on all lanes; only the x coordinate is taken from the lane.</summary>
    [FromScene] private Transform? startPosObj;
    [FromScene] private SceneObject? notesParent;
    [FromScene] private Template? normalNotesTemplate;

    /// <summary>The line that joins two notes which are due at the same time.</summary>
    [FromScene] private Template? notesLineTemplate;

    /// <summary>The band between the head and the tail of a long note.</summary>
    [FromScene] private Template? longNotesTemplate;
    [FromScene] private Template? longNotesHeadTemplate;

    [FromScene] private LiveShootingStar? glissandoEffect;
    [FromScene] private Animator? clapAnime;
    [FromScene] private LiveComboCounter? liveComboCounter;
    [FromScene] private List<ButtonInfo> buttonInfoList = [];
    /// <summary>
    /// Controls the opening, the countdown after a pause, and the closing. These are what "Directed" means in the names of methods.
    /// </summary>
    [FromScene] private LiveDirectedManager? liveDirectedManager;

    private readonly NotesObjPool notesObjPool = new();
    private readonly LongNotesObjPool longNotesObjPool = new();
    private bool pauseFlag;

    /// <summary>Notes are spawned this many milliseconds before they are due, which is their travel time. -1 while the live is loading.</summary>
    private int readAheadMS = -1;

    /// <summary>The chart's notes up to this time of the song, in milliseconds, have been spawned.</summary>
    private long oldTime;
    private bool sendedLastNotesVoice;

    /// <summary>
    /// A judgement. The numbers of the grades matter, because code calculates with them: Perfect to Miss are those of <see
    /// cref="LivePlayerParameter.InsideResultType"/> plus 1, and the grades of long notes have the same order.
    /// </summary>
    public enum Result
    {
        Perfect = 1,
        Great = 2,
        Good = 3,
        Miss = 4,

        /// <summary>The player still holds a long note correctly. Its sound and animation go on, but nothing is counted yet.</summary>
        LongNotesOk = 10,
        LongNotesPerfect = 12,
        LongNotesGreat = 13,
        LongNotesGood = 14,
        LongNotesMiss = 19,

        /// <summary>There is no judgement yet.</summary>
        None = 20,
    }

    public enum NotesType
    {
        Normal = 0,
        Long = 1,
        Clap = 2,
        Glissando = 3,
    }

    public int LaneMax => buttonInfoList.Count;

    /// <summary>Pictures of the notes, indexed by <see cref="NotesType"/>.</summary>
    [FromScene] public List<Sprite> NotesSprites3D { get; private set; } = [];

    /// <summary>Picture of a long note's tail, where the player lifts the finger. If null, the tail has the same picture as the head.</summary>
    [FromScene] public Sprite? LongNotesEnd { get; private set; }

    /// <summary>The active notes of each lane, without long notes.</summary>
    public NotesObjPoolBase.LineNotesAtom[] LineNotes => notesObjPool.LineNotes;

    /// <summary>Whether notes are hit without the player's touches: in automatic play, or while an item makes every judgement perfect.</summary>
    public bool IsAutomatic => Player.AutoPlay || Player.GetLastPerfectTime() > 0;

    /// <summary>Time of the song up to which the notes have been judged, in milliseconds.</summary>
    public long NotesTime { get; private set; }

    /// <summary>Time of the song for which the notes are drawn, in milliseconds. It runs more evenly than the music's own time.</summary>
    public double ShownTime { get; private set; }

    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    public void Update()
    {
        if (!SoundGamePlayer.IsValid || notesObjPool.PoolMax == 0) return;
        if (readAheadMS == -1 && Player.SetupFlag) readAheadMS = (int)(Player.TargetHitTime * 1000);
        if (Player.PauseFlag != pauseFlag)
        {
            pauseFlag = Player.PauseFlag;
            notesObjPool.Pause(pauseFlag);
            longNotesObjPool.Pause(pauseFlag);
        }
        FollowMusic();
        var now = Player.GetSoundTime();
        var end = now + readAheadMS;
        // NotesRecorder is the chart of the song. IsOnNotes stores the notes that it finds, and SpawnNotes gets them from there.
        if (Player.PlayState == SoundGamePlayer.State.Play && Player.NotesRecorder.IsNowPlay() && now != 0 && oldTime < end
            && Player.NotesRecorder.IsOnNotes(oldTime, end)) SpawnNotes(end);
        JudgeFrame();
    }

    /// <summary>Fills in the opening's title card and starts the sound of the audience.</summary>
    public void SetupDirected(LiveStartStruct? liveStartStruct) => liveDirectedManager?.SetupDirected(liveStartStruct);

    /// <summary>Starts the opening.</summary>
    public void StartDirected(LiveStartStruct? liveStartStruct) => liveDirectedManager?.StartDirected(liveStartStruct);

    /// <summary>Whether the player can hit notes. False during the opening, the countdown after a pause, and the closing.</summary>
    public bool IsCompletePlayWait() => liveDirectedManager is null || liveDirectedManager.NowPhase == LiveDirectedManager.Phase.Game;

    public void StartPauseCountDown() => liveDirectedManager?.PauseCountDown();

    /// <summary>Whether the opening, the countdown after a pause or the exit of the lanes is running. The player can't pause the live then.</summary>
    public bool IsNowDircected() => liveDirectedManager?.IsNowDirected() == true;

    public void FinishDirected() => liveDirectedManager?.FinishDirected(Player.GetFinishType());

    /// <summary>Called when the opening's title card has disappeared and the lanes come in.</summary>
    public void OnStartGame()
    {
        if (liveComboCounter is { } counter) counter.Object.Active = true;
        // The animation has this name in PerfectMode.anim.
        if (Player.GetLastPerfectTime() > 0) PlayPerfrctModeAnime("PefectMode");
    }

    public void PlayPerfrctModeAnime(string name)
    {
        foreach (var lane in buttonInfoList)
        {
            if (lane.PerfectModeAnimator is not { } animator) continue;
            animator.Object.Active = true;
            animator.Play(name);
        }
    }

    public void SetActivePerfrctModeAnime(bool active)
    {
        foreach (var lane in buttonInfoList)
            if (lane.PerfectMode is { } shown) shown.Active = active;
    }

    protected override IEnumerator OnInitialize()
    {
        notesObjPool.Initialize(NotesPoolSize, notesParent!, normalNotesTemplate!, notesLineTemplate);
        longNotesObjPool.InitializeLongNotes(LongNotesPoolSize, notesParent!, longNotesHeadTemplate!, longNotesTemplate!, notesLineTemplate);
        InitializeButtonInfo();
        liveDirectedManager ??= Get<LiveDirectedManager>();
        if (comboInfoList.Count > 0) tapColor = comboInfoList[0].Col;
        yield break;
    }

    protected override void OnFinalize()
    {
        if (SoundGamePlayer.IsValid) Player.StopSound();
    }

    /// <summary>
    /// Advances the time for which the notes are drawn by the duration of the frame, because that is more even than the music's own time. A small
    /// difference from the music is corrected gradually, a large one at once.
    /// </summary>
    private void FollowMusic()
    {
        var now = Player.GetSoundTimeAt(Game.Time.RealNow);
        var next = ShownTime + Game.Time.Delta * 1000;
        ShownTime = pauseFlag || now <= 0 || Math.Abs(now - next) > MaxDrift ? now : next + (now - next) * DriftCorrection;
    }

    private void InitializeButtonInfo()
    {
        if (UserService.IsValid && UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is { } option)
        {
            ResultSeType = option.NotesSound - 1;
            // One step of the option is 2 ms.
            TapCenterAdjust = option.HitTestAdjustment / 500f;
        }
        for (var i = 0; i < LaneMax; i++)
        {
            var lane = i;
            buttonInfoList[lane].SetUp((isDown, time) => touches.Add(time, lane, isDown));
        }
    }

    /// <summary>
    /// Spawns the notes that the last call of <see cref="NotesRecorder.IsOnNotes"/> has found: those due up to the given time of the song, in
    /// milliseconds.
    /// </summary>
    private void SpawnNotes(long end)
    {
        var recorder = Player.NotesRecorder;
        var (previousTime, previousLine) = (0L, 0u);
        for (var i = 0; i < recorder.GetReturnValueNotesNum(); i++)
        {
            if (!recorder.GetReturnValueNotes(i, out var note)) continue;
            // Charts contain only lanes that exist. The remainder prevents an invalid index if a chart is wrong.
            var lane = note.Line % (uint)LaneMax;
            var tapLine = note.Time == previousTime ? (int)previousLine - (int)note.Line : 0;
            if (Place(note, lane, tapLine)) (previousTime, previousLine) = (note.Time, note.Line);
        }
        // A note for which the pool had no free slot is left out: the next call starts after this time.
        oldTime = end;
        if (sendedLastNotesVoice || !recorder.IsFinishIndex()) return;
        sendedLastNotesVoice = true;
        Player.ForcePlayVoice(Player.LastNortsVoiceId);
    }

    private bool Place(NotesRecorder.NotesAtom note, uint lane, int tapLine)
    {
        var isLong = note.LongNotesTime != 0;
        var pool = isLong ? (NotesObjPoolBase)longNotesObjPool : notesObjPool;
        var slot = pool.PushPool(startPosObj!, buttonInfoList[(int)lane].GameIconObj!.LocalPosition, lane, note.Time, tapLine);
        if (slot < 0) return false;
        if (isLong) longNotesObjPool.SetAliveTime(slot, note.LongNotesTime);
        pool.SetType(slot, isLong ? NotesType.Long : (NotesType)note.NotesType);
        return true;
    }

    /// <summary>A lane: its objects in the scene, and the key that plays it.</summary>
    public sealed class ButtonInfo
    {
        /// <summary>The position that the lane's notes reach at the moment at which they must be hit.</summary>
        public Transform? GameIconObj;

        public KeyCode KeyCord;
        public SceneObject? Button;
        public Animator? TapEffect;

        /// <summary>The light of the whole lane, which flashes when the lane is touched.</summary>
        public Animator? TapLineEffect;
        public Animator? LongTapEffect;
        public Animator? TapResultObject;
        public SceneObject? PerfectMode;

        internal Animator? PerfectModeAnimator { get; private set; }

        internal Renderer? TapLineImage { get; private set; }

        internal Image? ResultTexture { get; private set; }

        /// <param name="onTouch">
        /// Called when a finger touches the lane's button (true) or leaves it (false), with the time on the clock of <see cref="Time.RealMoment"/>.
        /// Never called on a PC, where only keys play the lanes.
        /// </param>
        internal void SetUp(Action<bool, double> onTouch)
        {
            if (QIR.CORVANTE.PlatformHelper.IsSP && Button?.Get<TapNotesButton>() is { } pad) pad.Moved += onTouch;
            TapLineImage = TapLineEffect?.Get<Renderer>();
            PerfectModeAnimator = PerfectMode?.Get<Animator>();
            ResultTexture = TapResultObject?.Get<Image>();
            if (ResultTexture is { } result) (result.Sprite, result.Color) = (null, Color.White.WithAlpha(0));
            TapResultObject?.Play("LiveResultTextAnime", 0, 1);
        }
    }

    /// <summary>
    /// One of the two touches by which notes are judged. Press is the lane that is held, Release the lane that was just released; -1 means none.
    /// </summary>
    public sealed class KeyInfo
    {
        public int Press { get; set; } = -1;

        /// <summary>Whether the touch has just begun.</summary>
        public bool Trigger { get; set; }

        public int Release { get; set; } = -1;

        public void Init() => (Press, Trigger, Release) = (-1, false, -1);
    }
}
