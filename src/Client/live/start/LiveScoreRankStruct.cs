namespace Tivane;

/// <summary>The score that a rank needs.</summary>
public class LiveScoreRankStruct : BaseStruct
{
    public RankType Rank;
    public int Score;
}

public class LiveScoreRankList : BaseList<LiveScoreRankStruct>;
