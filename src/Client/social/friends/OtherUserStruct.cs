namespace Tivane;

/// <summary>All data about another player that this player may see. A request contains only <see cref="PlayerId"/>.</summary>
public sealed class OtherUserStruct : BaseStruct
{
    public string PlayerId = "";

    /// <summary>The other player's favourite card.</summary>
    public UserCardStruct Card = new();
    public UserDeckStruct Deck = new();

    /// <summary>Cards of the other player, among them all cards of <see cref="Deck"/>.</summary>
    public UserCardList CardList = new();

    /// <summary>Not used by the client, because <see cref="Deck"/> contains the same number.</summary>
    public int LeaderSlotIndex;
    public string Comments = "";

    /// <summary>Unix time in seconds, or a date as text.</summary>
    public string LastLoginAt = "";
    public FriendType FriendType;

    public override string Key => PlayerId;
}

/// <summary>Requests the data of a player in a song's ranking.</summary>
public sealed class RankingUserDetailStruct : BaseStruct
{
    public string PlaymusicId = "";
    public string PlayerId = "";
    public OtherUserStruct User = new();

    public override string Key => $"{PlaymusicId}_{PlayerId}";
}
