namespace Tivane;

/// <summary>The player's rank before and after a song, with the songs and stories that a new rank unlocks.</summary>
public sealed class RankUpStruct : BaseStruct
{
    public int Rank;
    public int RankAfter;
    public UnLockMusicList? UnLockMusicList;
    public UnLockScenarioList? UnLockScenarioList;
}
