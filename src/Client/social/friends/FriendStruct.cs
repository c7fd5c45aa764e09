namespace Tivane;

/// <summary>Another player, as lists and searches show him.</summary>
public sealed class FriendStruct : BaseStruct
{
    public string PlayerId = "";
    public int Rank;
    public string Nickname = "";
    public string Comments = "";

    /// <summary>His favourite card; it may be empty.</summary>
    public string CardId = "";
    public string CharacterId = "";
    public RarityType Rarity;

    /// <summary>Unix seconds, or a date as people write it.</summary>
    public string LastLoginAt = "";

    public override string Key => PlayerId;
}

public sealed class FriendList : BaseList<FriendStruct>;

/// <summary>All who stand with the player in one way.</summary>
public sealed class FriendListStruct : BaseStruct
{
    public FriendType FriendType;
    public FriendList FriendList = new();

    public override string Key => $"{(int)FriendType}";
}
