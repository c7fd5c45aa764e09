using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The judging engine of a live. Once a frame it brings in the notes that are due within their travel time, lets them move and judge themselves by
/// the touches that have come since, and tells the show and the counters of every judgement.
/// </summary>
public sealed partial class SoundGameSystem : SingletonComponent<SoundGameSystem>, IUpdate
{
    private const int NotesPoolSize = 32, LongNotesPoolSize = 8;

    /// <summary>When the notes are seen so many milliseconds off the music, they jump; of a smaller difference they make up this share in each frame.</summary>
    private const double FarOff = 100, Patience = 0.1;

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
    private bool pauseFlag;
    private int readAheadMS = -1;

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

    /// <summary>The moment of the song up to which the notes have been judged, in milliseconds.</summary>
    public long NotesTime { get; private set; }

    /// <summary>The moment of the song that the notes show, in milliseconds.</summary>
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
        if (Player.PlayState == SoundGamePlayer.State.Play && Player.NotesRecorder.IsNowPlay() && now != 0 && oldTime < end
            && Player.NotesRecorder.IsOnNotes(oldTime, end)) SpawnNotes(end);
        JudgeFrame();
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
    private void FollowMusic()
    {
        var now = Player.GetSoundTimeAt(Game.Time.RealNow);
        var next = ShownTime + Game.Time.Delta * 1000;
        ShownTime = pauseFlag || now <= 0 || Math.Abs(now - next) > FarOff ? now : next + (now - next) * Patience;
    }

    private void InitializeButtonInfo()
    {
        if (UserService.IsValid && UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is { } option)
        {
            ResultSeType = option.NotesSound - 1;
            TapCenterAdjust = option.HitTestAdjustment / 500f;
        }
        for (var i = 0; i < LaneMax; i++)
        {
            var lane = i;
            buttonInfoList[lane].SetUp((isDown, time) => touches.Add(time, lane, isDown));
        }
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
            var tapLine = note.Time == previousTime ? (int)previousLine - (int)note.Line : 0;
            if (Place(note, lane, tapLine)) (previousTime, previousLine) = (note.Time, note.Line);
        }
        // What found no free slot is gone; the next notes are those after this time.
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

        internal Animator? PerfectModeAnimator { get; private set; }

        internal Renderer? TapLineImage { get; private set; }

        internal Image? ResultTexture { get; private set; }

        /// <param name="onTouch">Hears whether a finger has come to the lane's button, and when.</param>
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

    /// <summary>A touch as the notes see it; -1 is no lane.</summary>
    public sealed class KeyInfo
    {
        public int Press { get; set; } = -1;

        /// <summary>The touch has just begun.</summary>
        public bool Trigger { get; set; }

        public int Release { get; set; } = -1;

        public void Init() => (Press, Trigger, Release) = (-1, false, -1);
    }
}
