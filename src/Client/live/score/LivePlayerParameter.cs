namespace Tivane;

/// <summary>
/// Counts the judgements, the combo and the score of a live. The counts whose names begin with Added are for display: they approach the real ones by
/// one step per frame. Skills also start by these.
/// </summary>
public sealed class LivePlayerParameter
{
    /// <summary>By grade: how many judgements in a row, up to the last one, have had it.</summary>
    private readonly int[] comboCounters = new int[4];
    private readonly LiveGameRank liveGameRank = new();

    /// <summary>The combo up to which <see cref="AddedComboCount"/> counts.</summary>
    private int keepAddedCombo;

    /// <summary>Whether the displayed combo is still counting up to a combo that has already been broken.</summary>
    private bool keepAddedComboResetFlag;
    private InsideResultType oldResult;

    /// <summary>The grade of a judgement. <see cref="SoundGameSystem.Result"/> distinguishes further cases, such as those of long notes.</summary>
    public enum InsideResultType
    {
        Perfect = 0,
        Great = 1,
        Good = 2,
        Miss = 3,
    }

    public LiveGameScore LiveGameScore { get; } = new();

    /// <summary>Number of judgements. A long note has two.</summary>
    public int NortsCount { get; private set; }

    public int ComboCount { get; private set; }
    public int MaxComboCount { get; private set; }
    public int ScoreCount { get; private set; }

    /// <summary>The score before the last judgement.</summary>
    public int BeforeScoreCount { get; private set; }

    public int PerfectCount { get; private set; }
    public int GreatCount { get; private set; }
    public int GoodCount { get; private set; }
    public int MissCount { get; private set; }

    /// <summary>Number of notes that the player has missed, including misses that a skill has turned into hits.</summary>
    public int RealMissCount { get; private set; }

    public int AddedComboCount { get; private set; }
    public int AddedPerfectCount { get; private set; }
    public int AddedGreatCount { get; private set; }
    public int AddedGoodCount { get; private set; }
    public int AddedMissCount { get; private set; }

    /// <summary>Whether there has been a judgement since the last call of <see cref="PostPress"/>.</summary>
    public bool UpdateComboFlag { get; private set; }

    public bool UpdateMaxComboFlag { get; private set; }

    public int PerfectComboCount => comboCounters[(int)InsideResultType.Perfect];
    public int GreatComboCount => comboCounters[(int)InsideResultType.Great];
    public int GoodComboCount => comboCounters[(int)InsideResultType.Good];
    public int MissComboCount => comboCounters[(int)InsideResultType.Miss];

    public void Initialize(LiveStartStruct liveStartStruct, bool editMode)
    {
        LiveGameScore.Initialize(liveStartStruct, editMode);
        liveGameRank.Initialize(liveStartStruct.LiveMusic);
    }

    /// <summary>Counts a judgement and returns the new combo.</summary>
    /// <param name="result">The judgement after the effects of skills.</param>
    /// <param name="baseResType">The grade before the effects of skills.</param>
    public int OnPress(SoundGameSystem.Result result, InsideResultType baseResType)
    {
        var grade = GradeOf(result);
        if (grade == InsideResultType.Miss)
        {
            MissCount++;
            (keepAddedCombo, keepAddedComboResetFlag, ComboCount) = (ComboCount, true, 0);
        }
        else
        {
            // There is no combo in automatic play.
            if (!SoundGamePlayer.Instance.AutoPlay) ComboCount++;
            keepAddedCombo = ComboCount;
            if (grade == InsideResultType.Perfect) PerfectCount++;
            else if (grade == InsideResultType.Great) GreatCount++;
            else GoodCount++;
        }
        if (baseResType == InsideResultType.Miss) RealMissCount++;
        UpdateComboCount(grade);
        NortsCount++;
        BeforeScoreCount = ScoreCount;
        ScoreCount = LiveGameScore.AddScore(grade, ComboCount);
        liveGameRank.AddRank(ScoreCount);
        UpdateComboFlag = true;
        if (ComboCount <= MaxComboCount) return ComboCount;
        MaxComboCount = ComboCount;
        UpdateMaxComboFlag = true;
        return ComboCount;
    }

    /// <summary>
    /// Called once a frame during the song, before the judgements of that frame. Moves the displayed counts one step towards the real ones.
    /// </summary>
    public void PostPress()
    {
        if (keepAddedComboResetFlag)
        {
            // A broken combo is first counted to its end on the display. Only then does the display continue with the new combo.
            if (++AddedComboCount >= keepAddedCombo)
            {
                keepAddedCombo = Math.Min(keepAddedCombo, ComboCount);
                AddedComboCount = keepAddedCombo;
                keepAddedComboResetFlag = false;
            }
        }
        else if (AddedComboCount < keepAddedCombo) AddedComboCount++;
        if (AddedPerfectCount < PerfectCount) AddedPerfectCount++;
        if (AddedGreatCount < GreatCount) AddedGreatCount++;
        if (AddedGoodCount < GoodCount) AddedGoodCount++;
        if (AddedMissCount < MissCount) AddedMissCount++;
        (UpdateComboFlag, UpdateMaxComboFlag) = (false, false);
    }

    public bool IsPerfectFullCombo() => NortsCount > 0 && NortsCount == PerfectCount;

    public bool IsFullCombo() => !SoundGamePlayer.Instance.AutoPlay && NortsCount > 0 && MissCount == 0;

    /// <summary>Returns how far the rank gauge is filled: 1 if it is full, and more for even higher scores.</summary>
    public float GetLiveRankPar() => liveGameRank.GetPar();

    public void ClearComboCounters() => Array.Clear(comboCounters);

    /// <summary>Counts how many judgements in a row have had the same grade.</summary>
    public void UpdateComboCount(InsideResultType type)
    {
        if (type != oldResult) ClearComboCounters();
        comboCounters[(int)type]++;
        oldResult = type;
    }

    private static InsideResultType GradeOf(SoundGameSystem.Result result) => result switch
    {
        SoundGameSystem.Result.Perfect or SoundGameSystem.Result.LongNotesPerfect => InsideResultType.Perfect,
        SoundGameSystem.Result.Great or SoundGameSystem.Result.LongNotesGreat => InsideResultType.Great,
        SoundGameSystem.Result.Good or SoundGameSystem.Result.LongNotesGood => InsideResultType.Good,
        _ => InsideResultType.Miss,
    };
}
