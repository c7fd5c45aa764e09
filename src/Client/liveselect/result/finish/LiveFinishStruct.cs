namespace Tivane;

/// <summary>
/// The result of a played song. The client sends the counts and the score; the server's reply contains everything else too, such as rewards.
/// </summary>
public sealed class LiveFinishStruct : BaseStruct
{
    public int Perfect;
    public int Great;
    public int Good;
    public int Miss;
    public int Score;

    /// <summary>The player's highest score before this song was played. All fields with "Pre" are earlier records.</summary>
    public int PreHighScore;

    /// <summary>The longest combo of this result.</summary>
    public int Combo;
    public int PreMaxCombo;

    /// <summary>How often the player had cleared the song before.</summary>
    public int PreAttainsCount;
    public PlaymusicClearType ClearType;
    public RankType Rank;
    public int Exp;
    public int Gold;
    public int FriendPoint;
    public LiveResultItemList? Items;

    /// <summary>No screen shows these songs. Those that a new player rank unlocks are in <see cref="RankUp"/> and are shown.</summary>
    public UnLockMusicList? UnLockMusicList;

    /// <summary>The main story episode that playing this song has unlocked. Its id is empty if there is none.</summary>
    public UnLockScenarioStruct? UnLockMainScenario;
    public RankUpStruct? RankUp;

    /// <summary>All missions of the song in the played difficulty, completed or not.</summary>
    public PlaymusicMissionList? PlaymusicMissionList;
    public LiveResultCharacterList? LiveResultCharacterList;

    /// <summary>The player who lent a card for this song, if a friend request can be sent to them. Otherwise the id is empty.</summary>
    public LiveResultSupporterStruct? Supporter;
    public LiveBoostType LiveBoost;

    public LiveFinishStruct()
    {
    }

    public LiveFinishStruct(int perfect, int great, int good, int miss, int score, int combo) =>
        (Perfect, Great, Good, Miss, Score, Combo) = (perfect, great, good, miss, score, combo);

    /// <summary>The player's records of the song before this result.</summary>
    public UserPlaymusicRecordStruct BestBefore => new() { MaxScore = PreHighScore, MaxCombo = PreMaxCombo, AttainsCount = PreAttainsCount };

    public UserPlaymusicRecordStruct BestAfter =>
        new() { MaxScore = Math.Max(Score, PreHighScore), MaxCombo = Math.Max(Combo, PreMaxCombo), AttainsCount = PreAttainsCount + 1 };

    /// <summary>Returns whether this result has completed the mission, which was not completed before.</summary>
    public bool HasReached(PlaymusicMissionStruct mission) => mission.IsReachedWith(BestAfter) && !mission.IsReachedWith(BestBefore);
}
