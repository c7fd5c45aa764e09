namespace Tivane;

/// <summary>Part of a request: a card that is moved from the waiting room back to the card list.</summary>
public sealed class UserCardListSendStruct : BaseStruct
{
    public string UserCardId = "";

    public UserCardListSendStruct() { }

    public UserCardListSendStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class UserCardListSendList : BaseList<UserCardListSendStruct>;
