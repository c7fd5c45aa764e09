namespace Tivane;

/// <summary>How the server tells what became of a record; the client never sets it.</summary>
public enum StatusCode
{
    OK = 200,

    /// <summary>The record is gone.</summary>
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
