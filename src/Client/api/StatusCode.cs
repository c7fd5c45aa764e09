namespace Tivane;

/// <summary>The result of a request, which the server sets in the record that it returns. The client never sets it.</summary>
public enum StatusCode
{
    OK = 200,

    /// <summary>The record has been deleted on the server, and the client removes it from its cache.</summary>
    Delete = 201,
    Error = 400,
    FriendRequestNotFound = 500,
    OwnFriendLimitReached = 501,
    OtherFriendLimitReached = 502,
    OtherFriendApprovalLimitReached = 503,
    NotFoundPlayerId = 504,
    OwnFriendRequestLimitReached = 505,
    MedalShopExpired = 600,
    NotEnoughMedal = 601,
    MedalShopBoughtOverLimit = 603,
    UserCardOverLimit = 700,
    ShopExpired = 800,
}
