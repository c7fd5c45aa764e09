namespace Tivane;

/// <summary>Part of a request: a card that is moved from the card list to the waiting room.</summary>
public sealed class WaitingRoomSendStruct : BaseStruct
{
    public string UserCardId = "";

    public WaitingRoomSendStruct() { }

    public WaitingRoomSendStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class WaitingRoomSendList : BaseList<WaitingRoomSendStruct>;
