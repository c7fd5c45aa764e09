namespace Tivane;

/// <summary>The relation of another player to this player.</summary>
public enum FriendType
{
    NotFriend = 0,
    Friend = 1,

    /// <summary>This player has sent the other one a friend request, which is still unanswered.</summary>
    SendingFriendRequest = 2,

    /// <summary>The other player has sent this one a friend request, which is still unanswered.</summary>
    PendingFriendRequest = 3,
}
