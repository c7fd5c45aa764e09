namespace Tivane;

/// <summary>Asks another player for his friendship. The reply's status tells what has become of it.</summary>
public sealed class SendFriendRequestStruct : BaseStruct
{
    public string ReceiverPlayerId = "";

    public SendFriendRequestStruct()
    {
    }

    public SendFriendRequestStruct(string receiverPlayerId) => ReceiverPlayerId = receiverPlayerId;
}
