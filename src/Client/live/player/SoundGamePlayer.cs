using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Runs a live from its start record to its end. It is the live's clock: the time of the music, read once a frame, by which notes enter, skills act
/// and the stage moves.
/// </summary>
public sealed partial class SoundGamePlayer : SingletonComponent<SoundGamePlayer>, IUpdate
{
    /// <summary>Skills rest until the music has played so long, in milliseconds.</summary>
    private const long SkillsBegin = 1000;

    private const float UsualHitTime = 2.5f;

    /// <summary>So long before its end the closing's pictures come back, in milliseconds.</summary>
    private const long ClosingNears = 4000;

    /// <summary>How long the last word before the song may still be fading, in seconds.</summary>
    private const double WordFades = 1;

    /// <summary>Not drawn behind the pause pop-up. They stay active, for whatever is activated begins anew.</summary>
    [FromScene] private List<CanvasGroup> hideObjects = [];

    /// <summary>Switched off when the live ends.</summary>
    [FromScene] private List<SceneObject> finalizeDeactiveObjects = [];

    /// <summary>
    /// One of each texture that is seen before the song, after it and in its pauses, but not while notes fly: until then it leaves the graphics card.
    /// </summary>
    [FromScene] private List<Sprite> restingPictures = [];

    private readonly LivePlayerParameter livePlayerParam = new();
    private LivePausePopupView? livePausePopupView;
    private long getSoundTime;

    /// <summary>When the song was at its beginning, or would have been without its pauses; compared with <see cref="Time.RealMoment"/>.</summary>
    private double songBegin;
    private int keepFrameCount = -1;

    /// <summary>The moment of the song at which the resting pictures come back; none while they are there.</summary>
    private long? restingEnd;

    public enum State
    {
        None = 0,
        LoadWait = 1,

        /// <summary>The music has been started and is not heard yet.</summary>
        PlayWait = 2,
        Play = 3,
        PlayEnd = 4,
    }

    public State PlayState { get; private set; }

    public bool PauseFlag { get; private set; }

    /// <summary>The music was stopped by who left the live: there is no closing.</summary>
    public bool ForceStopSound { get; private set; }

    public NotesRecorder NotesRecorder { get; } = new();

    /// <summary>Takes the touches down, or plays those of the last recording, as this live was begun.</summary>
    public ReplayManager? Replay { get; private set; }

    /// <summary>Notes that have left the lanes.</summary>
    public int NotesClearCount { get; private set; }

    public int ComboCount => livePlayerParam.ComboCount;
    public int AddedComboCount => livePlayerParam.AddedComboCount;
    public int MaxComboCount => livePlayerParam.MaxComboCount;
    public int ScoreCount => livePlayerParam.ScoreCount;
    public int BeforeScoreCount => livePlayerParam.BeforeScoreCount;
    public int PerfectCount => livePlayerParam.PerfectCount;
    public int GreatCount => livePlayerParam.GreatCount;
    public int GoodCount => livePlayerParam.GoodCount;
    public int MissCount => livePlayerParam.MissCount;

    /// <summary>In milliseconds; the same for all who ask in a frame.</summary>
    public long GetSoundTime()
    {
        if (keepFrameCount == Game.Time.Frame || !SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return getSoundTime;
        keepFrameCount = Game.Time.Frame;
        var position = bgmLivePlayer.Position;
        // After its end it goes on for the notes that are left.
        if (position > 0 || PlayState < State.Play) songBegin = Game.Time.RealMoment - position / 1000;
        return getSoundTime = (long)position;
    }

    /// <summary>The moment of the song at which something happened in this frame or shortly before, in milliseconds.</summary>
    /// <param name="moment">Compared with <see cref="Time.RealMoment"/>.</param>
    public long GetSoundTimeAt(double moment)
    {
        GetSoundTime();
        return (long)Math.Round((moment - songBegin) * 1000);
    }

    /// <summary>How long the song is, in milliseconds.</summary>
    public long GetSoundMaxTime() => bgmLivePlayer.Exists() ? bgmLivePlayer.GetMaxTime() : 0;

    /// <summary>Lets the music go on from another moment, in milliseconds; notes and dancers follow.</summary>
    public void SetBgmTime(long time)
    {
        if (!SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return;
        bgmLivePlayer.SetStartTime(time);
        var seen = time + (long)(TargetHitTime * 1000);
        NotesRecorder.ResetAtomIndex(time, seen);
        danceCharaManager?.ResetAtomIndex(time, seen);
    }

    public float GetLiveRankPar() => livePlayerParam.GetLiveRankPar();

    public int Taped(SoundGameSystem.Result result, LivePlayerParameter.InsideResultType baseResType) => livePlayerParam.OnPress(result, baseResType);

    public void AddNotesClear() => NotesClearCount++;

    public void Update()
    {
        if (PlayState == State.PlayWait && GetSoundTime() > 0) PlayState = State.Play;
        if (PlayState == State.Play && !PauseFlag) UpdatePlay();
        seLimiter = 0;
    }

    public void Pause(bool sw)
    {
        // Under an error's pop-up nothing goes on, also when a countdown ends there.
        if (PauseFlag == sw || !sw && ErrorService.IsValid && ErrorService.Instance.IsShow) return;
        PauseFlag = sw;
        PauseSound(sw);
        if (livePausePopupView.Exists()) livePausePopupView.Pause(sw);
        // Dancers first: the effect manager stops all animators that still run, and later gives them back their speed. A dancer sets hers in each frame.
        danceCharaManager?.Pause(sw);
        liveEffectManager?.Pause(sw);
        liveMonitorManager?.Pause(sw);
        liveCyalumeController?.Pause(sw);
        if (sw)
        {
            BringPicturesBack();
            CollectGarbage();
        }
        else StartStep(RestPictures());
    }

    /// <summary>Hides the playing field behind the pause pop-up, or shows it again as it was.</summary>
    public void HideObjects(bool sw)
    {
        foreach (var field in hideObjects) field.Alpha = sw ? 0 : 1;
    }

    /// <summary>Leaves the live before its end.</summary>
    public void StopSound()
    {
        if (!SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return;
        ForceStopSound = true;
        bgmLivePlayer.Stop();
        FinishGameDirected();
    }

    public LiveDirectedManager.FinishType GetFinishType() =>
        livePlayerParam.IsPerfectFullCombo() ? LiveDirectedManager.FinishType.ParfectFullCombo
        : livePlayerParam.IsFullCombo() ? LiveDirectedManager.FinishType.FullCombo
        : LiveDirectedManager.FinishType.Normal;

    /// <summary>The whole unit does the same.</summary>
    public void PlayTeamDance(string id, float fade) => danceCharaManager?.PlayTeamDance(id, fade);

    /// <summary>The show is over: puts the stage away and lets go of the music.</summary>
    public void FinishGameDirected()
    {
        Hide(finalizeDeactiveObjects);
        liveMonitorManager?.Terminate();
        if (playBgm.Length == 0 || !SoundUlvoService.IsValid) return;
        // By the service, for the live may be gone before the music is.
        SoundUlvoService.Instance.StartStep(SoundHelper.RemoveCueSheetAndUnbindVerdo(playBgm));
        playBgm = "";
    }

    private void UpdatePlay()
    {
        var now = GetSoundTime();
        if (now <= 0 && !bgmLivePlayer!.IsPlaying && !ForceStopSound)
        {
            FinishPlayNotes();
            return;
        }
        UpdateVoiceQueue();
        if (now > SkillsBegin) liveSkillManager?.UpdateCommand(livePlayerParam);
        danceCharaManager?.UpdateTimer(now);
        liveEffectManager?.UpdateTimer(now);
        livePlayerParam.PostPress();
        if (now > restingEnd) BringPicturesBack();
    }

    private IEnumerator RestPictures()
    {
        yield return Wait.Seconds(WordFades);
        var end = GetSoundMaxTime() - ClosingNears;
        if (PauseFlag || PlayState == State.PlayEnd || GetSoundTime() > end) yield break;
        restingEnd = end;
        foreach (var picture in restingPictures) picture.Texture.PutAside();
    }

    private void BringPicturesBack()
    {
        if (restingEnd is null) return;
        restingEnd = null;
        foreach (var picture in restingPictures) picture.Texture.BringBack();
    }

    private void FinishPlayNotes()
    {
        Replay?.FinishRec();
        Replay?.FinishPlay();
        NotesRecorder.FinishPlayNotes();
        PlayState = State.PlayEnd;
        SoundGameSystem.Instance.FinishDirected();
    }

    /// <summary>Now nobody minds; while notes fly there is nothing to collect.</summary>
    private static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }
}
