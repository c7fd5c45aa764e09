using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Runs a live from its start to its end. It provides the time of the music, by which notes enter the lanes, skills act and the stage moves.
/// </summary>
public sealed partial class SoundGamePlayer : SingletonComponent<SoundGamePlayer>, IUpdate
{
    /// <summary>Time of the song, in milliseconds, from which card skills can act.</summary>
    private const long SkillsStartTime = 1000;

    private const float DefaultHitTime = 2.5f;

    /// <summary>
    /// Milliseconds before the end of the song at which <see cref="restingPictures"/> are loaded to the graphics card again, for the closing
    /// animation.
    /// </summary>
    private const long ReloadBeforeEnd = 4000;

    /// <summary>
    /// Seconds until the text that is shown before the song has faded out. Only then can its texture be removed from the graphics card.
    /// </summary>
    private const double TextFadeSeconds = 1;

    /// <summary>
    /// The playing field, which becomes transparent while the pause pop-up is open. It isn't deactivated, because its animations would start anew
    /// afterwards.
    /// </summary>
    [FromScene] private List<CanvasGroup> hideObjects = [];

    /// <summary>Objects that are deactivated when the live ends.</summary>
    [FromScene] private List<SceneObject> finalizeDeactiveObjects = [];

    /// <summary>
    /// Textures that are visible before the song, after it and in pauses, but not while notes are played. During the song they are removed from the
    /// graphics card. Each texture is represented by one of its sprites.
    /// </summary>
    [FromScene] private List<Sprite> restingPictures = [];

    private readonly LivePlayerParameter livePlayerParam = new();
    private LivePausePopupView? livePausePopupView;

    /// <summary>The time of the song in milliseconds, as it was read in the frame <see cref="keepFrameCount"/>.</summary>
    private long getSoundTime;

    /// <summary>
    /// The time at which the song would have begun if it had been played without pauses, on the clock of <see cref="Time.RealMoment"/>.
    /// </summary>
    private double songBegin;
    private int keepFrameCount = -1;

    /// <summary>
    /// Time of the song, in milliseconds, at which <see cref="restingPictures"/> are loaded to the graphics card again; null while they are there.
    /// </summary>
    private long? reloadTime;

    public enum State
    {
        None = 0,

        /// <summary>Everything is loaded. The opening runs, and the music hasn't been started yet.</summary>
        LoadWait = 1,

        /// <summary>The music has been started but isn't audible yet.</summary>
        PlayWait = 2,
        Play = 3,

        /// <summary>The song has ended. The closing and the change to the result screen follow.</summary>
        PlayEnd = 4,
    }

    public State PlayState { get; private set; }

    public bool PauseFlag { get; private set; }

    /// <summary>
    /// Whether the live's screen has been closed. The end of the music then isn't the end of the song, and there is no closing animation.
    /// </summary>
    public bool ForceStopSound { get; private set; }

    public NotesRecorder NotesRecorder { get; } = new();

    /// <summary>Records the touches of this live, or plays recorded ones, depending on <see cref="ReplayState"/>.</summary>
    public ReplayManager? Replay { get; private set; }

    /// <summary>Number of notes that have been removed from the lanes, hit or missed. A long note counts twice.</summary>
    public int NotesClearCount { get; private set; }

    public int ComboCount => livePlayerParam.ComboCount;

    /// <summary>The combo as it is displayed. It follows <see cref="ComboCount"/> by one step per frame.</summary>
    public int AddedComboCount => livePlayerParam.AddedComboCount;
    public int MaxComboCount => livePlayerParam.MaxComboCount;
    public int ScoreCount => livePlayerParam.ScoreCount;

    /// <summary>The score before the last judgement.</summary>
    public int BeforeScoreCount => livePlayerParam.BeforeScoreCount;
    public int PerfectCount => livePlayerParam.PerfectCount;
    public int GreatCount => livePlayerParam.GreatCount;
    public int GoodCount => livePlayerParam.GoodCount;
    public int MissCount => livePlayerParam.MissCount;

    /// <summary>Returns the time of the song in milliseconds. It doesn't change within a frame.</summary>
    public long GetSoundTime()
    {
        if (keepFrameCount == Game.Time.Frame || !SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return getSoundTime;
        keepFrameCount = Game.Time.Frame;
        var position = bgmLivePlayer.Position;
        // The position is 0 again after the end of the music. Then songBegin stays as it is, so that the time goes on for the remaining notes.
        if (position > 0 || PlayState < State.Play) songBegin = Game.Time.RealMoment - position / 1000;
        return getSoundTime = (long)position;
    }

    /// <summary>Returns the time of the song, in milliseconds, at a moment in this frame or shortly before it.</summary>
    /// <param name="moment">In seconds on the clock of <see cref="Time.RealMoment"/>.</param>
    public long GetSoundTimeAt(double moment)
    {
        GetSoundTime();
        return (long)Math.Round((moment - songBegin) * 1000);
    }

    /// <summary>Returns the length of the song in milliseconds.</summary>
    public long GetSoundMaxTime() => bgmLivePlayer.Exists() ? bgmLivePlayer.GetMaxTime() : 0;

    /// <summary>Continues the music from another time, in milliseconds. Notes and dancers follow.</summary>
    public void SetBgmTime(long time)
    {
        if (!SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return;
        bgmLivePlayer.SetStartTime(time);
        // The next note and the next motion are the first ones between the new time and the time at which a note that enters its lane now is due.
        var seen = time + (long)(TargetHitTime * 1000);
        NotesRecorder.ResetAtomIndex(time, seen);
        danceCharaManager?.ResetAtomIndex(time, seen);
    }

    public float GetLiveRankPar() => livePlayerParam.GetLiveRankPar();

    /// <summary>Counts a judgement and returns the new combo: see <see cref="LivePlayerParameter.OnPress"/>.</summary>
    public int Taped(SoundGameSystem.Result result, LivePlayerParameter.InsideResultType baseResType) => livePlayerParam.OnPress(result, baseResType);

    public void AddNotesClear() => NotesClearCount++;

    public void Update()
    {
        if (PlayState == State.PlayWait && GetSoundTime() > 0) PlayState = State.Play;
        if (PlayState == State.Play && !PauseFlag) UpdatePlay();
        seLimiter = 0;
    }

    /// <summary>Pauses the live and opens the pause pop-up (true), or closes the pop-up and continues (false).</summary>
    public void Pause(bool sw)
    {
        // The live stays paused while an error pop-up is open, even when the countdown that ends a pause is over.
        if (PauseFlag == sw || !sw && ErrorService.IsValid && ErrorService.Instance.IsShow) return;
        PauseFlag = sw;
        PauseSound(sw);
        if (livePausePopupView.Exists()) livePausePopupView.Pause(sw);
        // The dancers are paused first, which sets the speed of their animators to 0. The effect manager then pauses only the other animators, and
        // restores only their speed afterwards. The dancers set their own speed in each frame.
        danceCharaManager?.Pause(sw);
        liveEffectManager?.Pause(sw);
        liveMonitorManager?.Pause(sw);
        liveCyalumeController?.Pause(sw);
        if (sw)
        {
            ReloadRestingPictures();
            CollectGarbage();
        }
        else StartStep(UnloadRestingPictures());
    }

    /// <summary>Hides the playing field while the pause pop-up is open, or shows it again.</summary>
    public void HideObjects(bool sw)
    {
        foreach (var field in hideObjects) field.Alpha = sw ? 0 : 1;
    }

    /// <summary>Stops the music and cleans up the stage, without a closing animation. Called when the live's screen is closed.</summary>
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

    /// <summary>Makes all dancers play the same motion.</summary>
    public void PlayTeamDance(string id, float fade) => danceCharaManager?.PlayTeamDance(id, fade);

    /// <summary>Cleans up after a live: hides the playing field, stops the monitors and unloads the music.</summary>
    public void FinishGameDirected()
    {
        Hide(finalizeDeactiveObjects);
        liveMonitorManager?.Terminate();
        if (playBgm.Length == 0 || !SoundUlvoService.IsValid) return;
        // The step runs on the sound service, because the live's own steps end with its screen, perhaps before the music is unloaded.
        SoundUlvoService.Instance.StartStep(SoundHelper.RemoveCueSheetAndUnbindVerdo(playBgm));
        playBgm = "";
    }

    private void UpdatePlay()
    {
        var now = GetSoundTime();
        // The position of the music is 0 again after its end.
        if (now <= 0 && !bgmLivePlayer!.IsPlaying && !ForceStopSound)
        {
            FinishPlayNotes();
            return;
        }
        UpdateVoiceQueue();
        if (now > SkillsStartTime) liveSkillManager?.UpdateCommand(livePlayerParam);
        danceCharaManager?.UpdateTimer(now);
        liveEffectManager?.UpdateTimer(now);
        livePlayerParam.PostPress();
        if (now > reloadTime) ReloadRestingPictures();
    }

    private IEnumerator UnloadRestingPictures()
    {
        yield return Wait.Seconds(TextFadeSeconds);
        var end = GetSoundMaxTime() - ReloadBeforeEnd;
        if (PauseFlag || PlayState == State.PlayEnd || GetSoundTime() > end) yield break;
        reloadTime = end;
        foreach (var picture in restingPictures) picture.Texture.Unload();
        // The textures are deleted when this frame is drawn.
        yield return null;
        Game.Display.Batch?.Device.ReleaseDeleted();
    }

    private void ReloadRestingPictures()
    {
        if (reloadTime is null) return;
        reloadTime = null;
        foreach (var picture in restingPictures) picture.Texture.Reload();
    }

    private void FinishPlayNotes()
    {
        Replay?.FinishRec();
        Replay?.FinishPlay();
        NotesRecorder.FinishPlayNotes();
        PlayState = State.PlayEnd;
        SoundGameSystem.Instance.FinishDirected();
    }

    /// <summary>Called in a pause: collects garbage then, so that no collection interrupts the song.</summary>
    private static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }
}
