namespace Tivane;

/// <summary>All that is to be seen of another player. Who asks for it sends the id alone.</summary>
public sealed class OtherUserStruct : BaseStruct
{
    public string PlayerId = "";

    /// <summary>His favourite.</summary>
    public UserCardStruct Card = new();
    public UserDeckStruct Deck = new();

    /// <summary>Those of the deck are among them.</summary>
    public UserCardList CardList = new();
    public int LeaderSlotIndex;
    public string Comments = "";

    /// <inheritdoc cref="FriendStruct.LastLoginAt"/>
    public string LastLoginAt = "";
    public FriendType FriendType;

    public override string Key => PlayerId;
}

/// <summary>A player of a ranking.</summary>
public sealed class RankingUserDetailStruct : BaseStruct
{
    public string PlaymusicId = "";
    public string PlayerId = "";
    public OtherUserStruct User = new();

    public override string Key => $"{PlaymusicId}_{PlayerId}";
}
