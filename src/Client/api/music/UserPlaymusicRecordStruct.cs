namespace Tivane;

/// <summary>The best that the player has done with a song.</summary>
public sealed class UserPlaymusicRecordStruct : BaseStruct
{
    public PlaymusicClearType ClearType;
    public int MaxScore;
    public int MaxCombo;

    /// <summary>How often he has cleared it.</summary>
    public int AttainsCount;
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
