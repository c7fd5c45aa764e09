namespace Tivane;

/// <summary>Asks another player for his friendship. The reply's status tells what has become of it, as with all records here.</summary>
public sealed class SendFriendRequestStruct : BaseStruct
{
    public string ReceiverPlayerId = "";

    public SendFriendRequestStruct()
    {
    }

    public SendFriendRequestStruct(string receiverPlayerId) => ReceiverPlayerId = receiverPlayerId;
}

/// <summary>Takes the player's own request back.</summary>
public sealed class ReleaseFriendRequestStruct : BaseStruct
{
    public string ReleasePlayerId = "";
}

/// <summary>Answers somebody's request.</summary>
public sealed class ReplyFriendRequestStruct : BaseStruct
{
    public string SenderPlayerId = "";
    public bool IsAccepted;
}

/// <summary>Ends a friendship.</summary>
public sealed class ReleaseFriendStruct : BaseStruct
{
    public string FriendPlayerId = "";
}

/// <summary>Looks for a player by his id. When he is found, he comes along as a <see cref="FriendStruct"/> and an <see cref="OtherUserStruct"/>.</summary>
public sealed class SearchFriendStruct : BaseStruct
{
    public string PlayerId = "";
}
