namespace Tivane;

/// <summary>Sends a friend request. The status code of the reply tells the result, as with all records in this file.</summary>
public sealed class SendFriendRequestStruct : BaseStruct
{
    public string ReceiverPlayerId = "";

    public SendFriendRequestStruct()
    {
    }

    public SendFriendRequestStruct(string receiverPlayerId) => ReceiverPlayerId = receiverPlayerId;
}

/// <summary>Withdraws a friend request that the player has sent.</summary>
public sealed class ReleaseFriendRequestStruct : BaseStruct
{
    public string ReleasePlayerId = "";
}

/// <summary>Accepts or declines a friend request that the player has received.</summary>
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

/// <summary>
/// Searches for a player by id. If there is one, their <see cref="FriendStruct"/> and <see cref="OtherUserStruct"/> arrive with the reply.
/// </summary>
public sealed class SearchFriendStruct : BaseStruct
{
    public string PlayerId = "";
}
