namespace Tivane;

/// <summary>Who has the best scores with a song in one difficulty.</summary>
public sealed class RankingStruct : BaseStruct
{
    public string PlaymusicId = "";
    public string LastUpdateAt = "";
    public RankingUserList UserList = new();

    public RankingStruct()
    {
    }

    public RankingStruct(string playmusicId) => PlaymusicId = playmusicId;
}

/// <summary>The best first.</summary>
public sealed class RankingUserList : BaseList<RankingUserStruct>;

public sealed class RankingUserStruct : BaseStruct
{
    public string PlayerId = "";
    public string Nickname = "";

    /// <summary>The player's own rank, not his place.</summary>
    public int Rank;
    public int Score;

    /// <summary>The card by which he shows himself.</summary>
    public string CardId = "";

    public override string Key => PlayerId;
}
