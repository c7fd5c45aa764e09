namespace Tivane;

/// <summary>A card that is to go to the waiting room.</summary>
public sealed class WaitingRoomSendStruct : BaseStruct
{
    public string UserCardId = "";

    public WaitingRoomSendStruct() { }

    public WaitingRoomSendStruct(string userCardId) => UserCardId = userCardId;
}

public sealed class WaitingRoomSendList : BaseList<WaitingRoomSendStruct>;
