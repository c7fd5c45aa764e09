namespace Tivane;

/// <summary>A card that is to come back from the waiting room.</summary>
public sealed class UserCardListSendStruct : BaseStruct
{
    public string UserCardId = "";

    public UserCardListSendStruct() { }

    public UserCardListSendStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class UserCardListSendList : BaseList<UserCardListSendStruct>;
