using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The judging engine of a live. Once a frame it reads the touches, lets the notes move and judge themselves, tells the show and the counters of
/// every judgement, and brings in the notes that are due within their travel time.
/// </summary>
public sealed partial class SoundGameSystem : SingletonComponent<SoundGameSystem>, IUpdate
{
    private const int NotesPoolSize = 32, LongNotesPoolSize = 8;

    /// <summary>When the notes are so many seconds off the music, they jump; a smaller difference is forgotten, so much of it in each frame.</summary>
    private const double FarOff = 0.1, Patience = 0.1;

    /// <summary>Where every note begins.</summary>
    [FromScene] private Transform? startPosObj;
    [FromScene] private SceneObject? notesParent;
    [FromScene] private Template? normalNotesTemplate;

    /// <summary>Joins notes that come at the same time.</summary>
    [FromScene] private Template? notesLineTemplate;

    /// <summary>The band of a long note.</summary>
    [FromScene] private Template? longNotesTemplate;
    [FromScene] private Template? longNotesHeadTemplate;

    [FromScene] private LiveShootingStar? glissandoEffect;
    [FromScene] private Animator? clapAnime;
    [FromScene] private LiveComboCounter? liveComboCounter;
    [FromScene] private List<ButtonInfo> buttonInfoList = [];
    [FromScene] private LiveDirectedManager? liveDirectedManager;

    private readonly NotesObjPool notesObjPool = new();
    private readonly LongNotesObjPool longNotesObjPool = new();
    private readonly KeyInfo[] keyInfos = [new(), new()];
    private bool pauseFlag;
    private int readAheadMS = -1;

    /// <summary>Where the notes take the music to be, in seconds.</summary>
    private double notesTime;

    /// <summary>Chart notes up to this time have been handed out.</summary>
    private long oldTime;
    private bool sendedLastNotesVoice;

    public enum Result
    {
        Perfect = 1,
        Great = 2,
        Good = 3,
        Miss = 4,

        /// <summary>A long note is held as it should be.</summary>
        LongNotesOk = 10,
        LongNotesPerfect = 12,
        LongNotesGreat = 13,
        LongNotesGood = 14,
        LongNotesMiss = 19,

        /// <summary>Nothing to report.</summary>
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

    /// <summary>The pictures of notes by their type.</summary>
    [FromScene] public List<Sprite> NotesSprites3D { get; private set; } = [];

    /// <summary>Where the finger leaves a long note; without it, both its ends look the same.</summary>
    [FromScene] public Sprite? LongNotesEnd { get; private set; }

    /// <summary>The notes on each lane, long ones left out.</summary>
    public NotesObjPoolBase.LineNotesAtom[] LineNotes => notesObjPool.LineNotes;

    /// <summary>Nobody has to touch anything: the live plays itself, or an item makes every judgement perfect.</summary>
    public bool IsAutomatic => Player.AutoPlay || Player.GetLastPerfectTime() > 0;

    /// <summary>How many seconds the notes go on in this frame.</summary>
    public float NotesDelta { get; private set; }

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
        var now = Player.GetSoundTime();
        FollowMusic(now / 1000.0);
        ReadTouches();
        UpdateButtonIcon();
        var end = now + readAheadMS;
        var isOnNotes = Player.PlayState == SoundGamePlayer.State.Play && Player.NotesRecorder.IsNowPlay() && now != 0 && oldTime < end
            && Player.NotesRecorder.IsOnNotes(oldTime, end);
        notesObjPool.CompareTopNode(longNotesObjPool);
        notesObjPool.Update(keyInfos);
        longNotesObjPool.Update(keyInfos);
        notesObjPool.PostUpdate();
        longNotesObjPool.PostUpdate();
        if (isOnNotes) SpawnNotes(end);
    }

    /// <summary>Prepares the opening.</summary>
    public void SetupDirected(LiveStartStruct? liveStartStruct) => liveDirectedManager?.SetupDirected(liveStartStruct);

    public void StartDirected(LiveStartStruct? liveStartStruct) => liveDirectedManager?.StartDirected(liveStartStruct);

    /// <summary>The opening is over and the player may play.</summary>
    public bool IsCompletePlayWait() => liveDirectedManager is null || liveDirectedManager.NowPhase == LiveDirectedManager.Phase.Game;

    public void StartPauseCountDown() => liveDirectedManager?.PauseCountDown();

    public bool IsNowDircected() => liveDirectedManager?.IsNowDirected() == true;

    public void FinishDirected() => liveDirectedManager?.FinishDirected(Player.GetFinishType());

    /// <summary>The opening's title has left.</summary>
    public void OnStartGame()
    {
        if (liveComboCounter is { } counter) counter.Object.Active = true;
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

    /// <summary>Frames pass more smoothly than the music's time, but a machine that stood still has held the music too.</summary>
    private void FollowMusic(double now)
    {
        var behind = now - notesTime - Game.Time.Delta;
        var isFarOff = !pauseFlag && now > 0 && Math.Abs(behind) > FarOff;
        NotesDelta = Game.Time.Delta + (isFarOff ? (float)behind : 0);
        // Two clocks that differ a little are no reason to jump.
        notesTime = isFarOff || pauseFlag || now <= 0 ? now : notesTime + Game.Time.Delta + behind * Patience;
    }

    private void InitializeButtonInfo()
    {
        if (UserService.IsValid && UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is { } option)
        {
            ResultSeType = option.NotesSound - 1;
            TapCenterAdjust = option.HitTestAdjustment / 500f;
        }
        foreach (var lane in buttonInfoList) lane.SetUp();
    }

    /// <summary>Sends those chart notes on their way that are due by a time.</summary>
    private void SpawnNotes(long end)
    {
        var recorder = Player.NotesRecorder;
        var (previousTime, previousLine) = (0L, 0u);
        for (var i = 0; i < recorder.GetReturnValueNotesNum(); i++)
        {
            if (!recorder.GetReturnValueNotes(i, out var note)) continue;
            var lane = note.Line % (uint)LaneMax;
            var time = Player.TargetHitTime - (end - note.Time) / 1000f;
            var tapLine = note.Time == previousTime ? (int)previousLine - (int)note.Line : 0;
            if (Place(note, lane, time, tapLine)) (previousTime, previousLine) = (note.Time, note.Line);
        }
        // What found no free slot is gone; the next notes are those after this time.
        oldTime = end;
        if (sendedLastNotesVoice || !recorder.IsFinishIndex()) return;
        sendedLastNotesVoice = true;
        Player.ForcePlayVoice(Player.LastNortsVoiceId);
    }

    private bool Place(NotesRecorder.NotesAtom note, uint lane, float time, int tapLine)
    {
        var isLong = note.LongNotesTime != 0;
        var pool = isLong ? (NotesObjPoolBase)longNotesObjPool : notesObjPool;
        var slot = pool.PushPool(startPosObj!, buttonInfoList[(int)lane].GameIconObj!.LocalPosition, lane, time, tapLine);
        if (slot < 0) return false;
        if (isLong) longNotesObjPool.SetAliveTime(slot, note.LongNotesTime);
        pool.SetType(slot, isLong ? NotesType.Long : (NotesType)note.NotesType);
        return true;
    }

    /// <summary>A lane as the scene sets it up.</summary>
    public sealed class ButtonInfo
    {
        /// <summary>Where the lane's notes end.</summary>
        public Transform? GameIconObj;

        public KeyCode KeyCord;
        public SceneObject? Button;
        public Animator? TapEffect;
        public Animator? TapLineEffect;
        public Animator? LongTapEffect;
        public Animator? TapResultObject;
        public SceneObject? PerfectMode;

        /// <summary>How long the lane has been held; 0 while it is not.</summary>
        public float PressDeltaTime { get; private set; }

        /// <summary>The lane was pressed in this frame.</summary>
        public bool Trigger { get; private set; }

        /// <summary>The lane was let go in this frame.</summary>
        public bool Release { get; private set; }

        internal Animator? PerfectModeAnimator { get; private set; }

        internal Renderer? TapLineImage { get; private set; }

        internal Image? ResultTexture { get; private set; }

        private TapNotesButton? TapNotes { get; set; }

        internal void SetUp()
        {
            TapNotes = Button?.Get<TapNotesButton>();
            TapLineImage = TapLineEffect?.Get<Renderer>();
            PerfectModeAnimator = PerfectMode?.Get<Animator>();
            ResultTexture = TapResultObject?.Get<Image>();
            ClearResult();
        }

        /// <summary>Its word is over, and is not shown again.</summary>
        internal void ClearResult()
        {
            if (ResultTexture is { } result) (result.Sprite, result.Color) = (null, Color.White.WithAlpha(0));
            TapResultObject?.Play("LiveResultTextAnime", 0, 1);
        }

        internal void UpdatePressDeltaTime()
        {
            var isPressed = Game.Input.IsHeld(KeyCord) || QIR.CORVANTE.PlatformHelper.IsSP && TapNotes?.Press == true;
            (Trigger, Release) = (isPressed && PressDeltaTime == 0, !isPressed && PressDeltaTime != 0);
            PressDeltaTime = isPressed ? PressDeltaTime + Math.Max(Game.Time.Delta, float.Epsilon) : 0;
        }
    }

    /// <summary>A touch as the notes see it; -1 is no lane.</summary>
    public sealed class KeyInfo
    {
        public int Press { get; set; } = -1;

        /// <summary>The touch began in this frame.</summary>
        public bool Trigger { get; set; }

        public int Release { get; set; } = -1;

        /// <summary>How many seconds ago it came, where that is known better than by the frame.</summary>
        public float Late { get; set; }

        public void Init() => (Press, Trigger, Release, Late) = (-1, false, -1, 0);
    }
}
