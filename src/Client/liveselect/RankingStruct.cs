namespace Tivane;

/// <summary>The players with the best scores of a song in one difficulty.</summary>
public sealed class RankingStruct : BaseStruct
{
    /// <summary>Id of the song at one difficulty.</summary>
    public string PlaymusicId = "";

    /// <summary>Not used by the client.</summary>
    public string LastUpdateAt = "";
    public RankingUserList UserList = new();

    public RankingStruct()
    {
    }

    public RankingStruct(string playmusicId) => PlaymusicId = playmusicId;
}

/// <summary>Sorted by score, highest first.</summary>
public sealed class RankingUserList : BaseList<RankingUserStruct>;

public sealed class RankingUserStruct : BaseStruct
{
    public string PlayerId = "";
    public string Nickname = "";

    /// <summary>The player's rank (level), not the place in the ranking.</summary>
    public int Rank;
    public int Score;

    /// <summary>Id of the card that represents the player.</summary>
    public string CardId = "";

    public override string Key => PlayerId;
}
