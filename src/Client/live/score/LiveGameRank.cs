namespace Tivane;

/// <summary>Calculates how far the score fills the rank gauge. The gauge is full at 1.25 times the score for rank S.</summary>
public sealed class LiveGameRank
{
    private float nowPoint;
    private int maxPoint;

    /// <summary>Returns the score that fills the rank gauge; 0 if the song has no score for rank S.</summary>
    public static int FullScore(LiveMusicStruct? music) =>
        music?.LiveScoreRankList?.ListData.Find(row => row.Rank == RankType.S) is { } best ? (int)(best.Score * 0.125f * 10) : 0;

    public void Initialize(LiveMusicStruct? music) => maxPoint = FullScore(music);

    public float AddRank(int score)
    {
        nowPoint = score;
        return GetPar();
    }

    public float GetPar() => maxPoint < 1 ? 0 : nowPoint / maxPoint;
}
