namespace Tivane;

/// <summary>The player's best results in a song on one difficulty.</summary>
public sealed class UserPlaymusicRecordStruct : BaseStruct
{
    public PlaymusicClearType ClearType;
    public int MaxScore;
    public int MaxCombo;

    /// <summary>How many times the player has cleared the song.</summary>
    public int AttainsCount;

    // The ranks for score, combo and number of clears: those of the highest goals reached (see PlaymusicMissionStruct).
    public RankType ScoreRank;
    public RankType ComboRank;
    public RankType AttainsRank;
}

public enum PlaymusicClearType
{
    NotClear = 0,
    Clear = 1,
    FullCombo = 2,
    PerfectFullCombo = 3,
}
