namespace Tivane;

/// <summary>Another player, as shown in lists and search results.</summary>
public sealed class FriendStruct : BaseStruct
{
    public string PlayerId = "";
    public int Rank;
    public string Nickname = "";
    public string Comments = "";

    /// <summary>Id of the player's favourite card. May be empty.</summary>
    public string CardId = "";
    public string CharacterId = "";
    public RarityType Rarity;

    /// <summary>Unix time in seconds, or a date as text.</summary>
    public string LastLoginAt = "";

    public override string Key => PlayerId;
}

public sealed class FriendList : BaseList<FriendStruct>;

/// <summary>All players with the same relation to this player, such as all friends.</summary>
public sealed class FriendListStruct : BaseStruct
{
    public FriendType FriendType;
    public FriendList FriendList = new();

    public override string Key => $"{(int)FriendType}";
}
