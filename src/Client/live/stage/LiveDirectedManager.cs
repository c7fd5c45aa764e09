using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Controls what happens before and after the notes: the opening, the countdown after a pause, the closing, and the change to the result screen.
/// "Directed" in the names of members stands for these.
/// </summary>
public sealed class LiveDirectedManager : Component
{
    /// <summary>
    /// Seconds in which the sounds of the audience fade out: the cheering at the end, and the waiting audience when the song begins.
    /// </summary>
    private const float CheerFade = 1, HallFade = 2;

    /// <summary>Seconds of the cross-fade to the dancers' motion at the end of the song.</summary>
    private const float FinishFade = 0.1f;

    /// <summary>Ids of the motions that the dancers play at the end of the song, indexed by <see cref="FinishType"/>.</summary>
    private static readonly string[] finishDance = ["222020501", "222020301", "222020401"];

    [FromScene] private LiveAnimeEffectBase? titleAnime;
    [FromScene] private LiveLaneEffect? liveLaneEffect;

    /// <summary>The text that is shown after the lanes have come in and before the first note.</summary>
    [FromScene] private LiveSimpleEffect? liveWaitObject;
    [FromScene] private LiveSimpleEffect? liveEndObject;
    [FromScene] private LiveSimpleEffect? countDownObject;

    /// <summary>Effects at the end of the song, indexed by <see cref="FinishType"/>. A type beyond the end of the list has no effect.</summary>
    [FromScene] private List<LiveSimpleEffect> liveFinishEffect = [];

    private bool isNowDirected;

    /// <summary>Whether the song is paused, and continues after the running countdown.</summary>
    private bool pauseCountDown;
    private int cheerSeIndex = -1;

    /// <summary>Index of the sound player that plays the waiting audience; -1 once the song begins.</summary>
    private int hallSeIndex = -1;
    private FinishType finishType;

    public enum Phase
    {
        None = 0,
        Title = 1,
        LaneIn = 2,

        /// <summary>The countdown after a pause.</summary>
        CountDown = 3,

        /// <summary>The text before the first note is shown. After it, the voices of the leader's and the supporter's skill are played.</summary>
        LeaderSkillWait = 4,
        Game = 5,
        GameEnd = 6,
        LaneOut = 7,
        Result = 8,
    }

    public enum FinishType
    {
        ParfectFullCombo = 0,
        FullCombo = 1,
        Normal = 2,
    }

    public Phase NowPhase { get; private set; }

    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    /// <summary>Whether the opening, the countdown after a pause or the exit of the lanes is running. The player can't pause the live then.</summary>
    public bool IsNowDirected() => isNowDirected;

    public void SetupDirected(LiveStartStruct? start)
    {
        titleAnime?.Setup(start);
        // The sound of the audience starts now, although the loading screen is still open.
        hallSeIndex = PlaySe(SeId.SeHall);
    }

    public void StartDirected(LiveStartStruct? start)
    {
        (NowPhase, isNowDirected) = (Phase.Title, true);
        PlaySe(SeId.SeOnStage);
        if (titleAnime is { } title) title.Play(ShowLanes);
        else ShowLanes();
    }

    /// <summary>Starts the countdown after a pause. The song continues when it ends.</summary>
    public void PauseCountDown()
    {
        (NowPhase, isNowDirected, pauseCountDown) = (Phase.CountDown, true, true);
        Show(countDownObject, PlayGame, reUse: true);
    }

    public void FinishDirected(FinishType type)
    {
        (NowPhase, finishType) = (Phase.GameEnd, type);
        Show(liveEndObject, Celebrate);
        cheerSeIndex = PlaySe(SeId.SeCheer);
    }

    private void ShowLanes()
    {
        NowPhase = Phase.LaneIn;
        if (liveLaneEffect is { } lanes) lanes.AppearanceLaneAnime(WaitForNotes);
        else WaitForNotes();
        SoundGameSystem.Instance.OnStartGame();
    }

    private void WaitForNotes()
    {
        NowPhase = Phase.LeaderSkillWait;
        PlaySe(SeId.SeCall);
        Show(liveWaitObject, () => StartStep(WaitForLeader()), reUse: true);
    }

    private IEnumerator WaitForLeader()
    {
        if (Player.BeginLeaderSkill()) yield return Wait.While(Player.IsNowLeaderSkill);
        PlayGame();
    }

    /// <summary>
    /// Ends the opening or the countdown after a pause. After the opening, <see cref="SoundGamePlayer"/> starts the music as soon as the phase is
    /// Game.
    /// </summary>
    private void PlayGame()
    {
        if (pauseCountDown) Player.Pause(false);
        Player.SetFadeOutSe(hallSeIndex, HallFade);
        hallSeIndex = -1;
        (NowPhase, isNowDirected, pauseCountDown) = (Phase.Game, false, false);
    }

    private void Celebrate()
    {
        Player.PlayTeamDance(finishDance[(int)finishType], FinishFade);
        Player.SetFadeOutSe(cheerSeIndex, CheerFade);
        if ((int)finishType >= liveFinishEffect.Count)
        {
            HideLanes();
            return;
        }
        var voice = finishType switch
        {
            FinishType.ParfectFullCombo => Player.PerfectFullComboVoiceId,
            FinishType.FullCombo => Player.FullComboVoiceId,
            _ => "",
        };
        if (voice.Length > 0) Player.ForcePlayVoice(voice);
        Show(liveFinishEffect[(int)finishType], HideLanes);
    }

    private void HideLanes()
    {
        (NowPhase, isNowDirected) = (Phase.LaneOut, true);
        if (liveLaneEffect is { } lanes) lanes.HousingLaneAnime(ShowResult);
        else ShowResult();
    }

    private void ShowResult()
    {
        (NowPhase, isNowDirected) = (Phase.Result, false);
        Player.FinishGameDirected();
        var result = new LiveResultView.Context
        {
            Perfect = Player.PerfectCount,
            Great = Player.GreatCount,
            Good = Player.GoodCount,
            Miss = Player.MissCount,
            MaxCombo = Player.MaxComboCount,
            Score = Player.ScoreCount,
            LiveStartStruct = Player.LiveStartStruct,
        };
        // A chart that a developer has tested without the server has no result screen: its result is shown on the developer's screen.
        if (Player.EditMode) ViewService.Instance.ChangeView(new DebugSceneView.Context { Result = result });
        // The tutorial service runs the step, because the steps of this screen end when the result screen replaces it.
        else TutorialService.Instance.StartStep(GoToResult(result));
    }

    private static IEnumerator GoToResult(LiveResultView.Context result)
    {
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.SetNextProgress((int)TutorialProgress.LivePlay);
        ViewService.Instance.ChangeView(result);
    }

    private static int PlaySe(SeId sound) => Player.PlaySe(SoundHelper.GetSeCueName((int)sound));

    /// <summary>Plays an effect and calls <paramref name="onEnd"/> after it. If the scene doesn't have the effect, calls it at once.</summary>
    private static void Show(LiveSimpleEffect? effect, Action onEnd, bool reUse = false)
    {
        if (effect is null) onEnd();
        else effect.Initialize(onEnd, reUse);
    }
}
