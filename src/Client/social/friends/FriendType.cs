namespace Tivane;

/// <summary>How another player stands with this one.</summary>
public enum FriendType
{
    NotFriend = 0,
    Friend = 1,

    /// <summary>The player has asked, and waits for the answer.</summary>
    SendingFriendRequest = 2,

    /// <summary>The other one has asked, and waits.</summary>
    PendingFriendRequest = 3,
}
