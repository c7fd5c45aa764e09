namespace Tivane;

/// <summary>Part of a request: a card of the card list that is withdrawn for medals.</summary>
public sealed class UserCardSellStruct : BaseStruct
{
    public string UserCardId = "";

    public UserCardSellStruct() { }

    public UserCardSellStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class UserCardSellList : BaseList<UserCardSellStruct>;
