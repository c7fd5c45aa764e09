namespace Tivane;

/// <summary>How far the score has filled the rank gauge, which is full a quarter beyond rank S.</summary>
public sealed class LiveGameRank
{
    private float nowPoint;
    private int maxPoint;

    /// <summary>The score that fills the gauge; 0 for a music without rank S.</summary>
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
