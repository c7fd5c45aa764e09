namespace Tivane;

/// <summary>Tells how a live went, and in the reply is all that has come of it.</summary>
public sealed class LiveFinishStruct : BaseStruct
{
    public int Perfect;
    public int Great;
    public int Good;
    public int Miss;
    public int Score;

    /// <summary>The player's best before this live, like the other values of this kind.</summary>
    public int PreHighScore;

    /// <summary>The longest of this live.</summary>
    public int Combo;
    public int PreMaxCombo;
    public int PreAttainsCount;
    public PlaymusicClearType ClearType;
    public RankType Rank;
    public int Exp;
    public int Gold;
    public int FriendPoint;
    public LiveResultItemList? Items;

    /// <summary>What a new rank opens stands in <see cref="RankUp"/>.</summary>
    public UnLockMusicList? UnLockMusicList;

    /// <summary>Without an id, no story waited for this song.</summary>
    public UnLockScenarioStruct? UnLockMainScenario;
    public RankUpStruct? RankUp;

    /// <summary>All that there is to reach with the song in its difficulty.</summary>
    public PlaymusicMissionList? PlaymusicMissionList;
    public LiveResultCharacterList? LiveResultCharacterList;

    /// <summary>Somebody to ask for his friendship; without an id, nobody.</summary>
    public LiveResultSupporterStruct? Supporter;
    public LiveBoostType LiveBoost;

    public LiveFinishStruct()
    {
    }

    public LiveFinishStruct(int perfect, int great, int good, int miss, int score, int combo) =>
        (Perfect, Great, Good, Miss, Score, Combo) = (perfect, great, good, miss, score, combo);

    /// <summary>What the player had reached with the song before this live.</summary>
    public UserPlaymusicRecordStruct BestBefore => new() { MaxScore = PreHighScore, MaxCombo = PreMaxCombo, AttainsCount = PreAttainsCount };

    public UserPlaymusicRecordStruct BestAfter =>
        new() { MaxScore = Math.Max(Score, PreHighScore), MaxCombo = Math.Max(Combo, PreMaxCombo), AttainsCount = PreAttainsCount + 1 };

    /// <summary>By this live, and not before.</summary>
    public bool HasReached(PlaymusicMissionStruct mission) => mission.IsReachedWith(BestAfter) && !mission.IsReachedWith(BestBefore);
}
