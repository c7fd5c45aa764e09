namespace Tivane;

/// <summary>A card that is given up, from the card list.</summary>
public sealed class UserCardSellStruct : BaseStruct
{
    public string UserCardId = "";

    public UserCardSellStruct() { }

    public UserCardSellStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class UserCardSellList : BaseList<UserCardSellStruct>;
