namespace Tivane;

/// <summary>A rank, and the score that the player needs for it.</summary>
public class LiveScoreRankStruct : BaseStruct
{
    public RankType Rank;
    public int Score;
}

public class LiveScoreRankList : BaseList<LiveScoreRankStruct>;
