namespace Tivane;

/// <summary>The player's rank before a live and after it, with what the new one opens.</summary>
public sealed class RankUpStruct : BaseStruct
{
    public int Rank;
    public int RankAfter;
    public UnLockMusicList? UnLockMusicList;
    public UnLockScenarioList? UnLockScenarioList;
}
