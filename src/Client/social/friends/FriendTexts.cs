using ButtonColor = Tivane.CommonConfirmView.ButtonColor;
using Type = Tivane.FriendManager.Type;

namespace Tivane;

/// <summary>Text ids for friend requests and their results, shared by the screens from which requests are sent.</summary>
internal static class FriendTexts
{
    public static readonly Dictionary<Type, (string Title, string Body, string Button, ButtonColor Color)> Confirm = new()
    {
        [Type.Apply] = ("Friend012", "Friend013", "Friend015", ButtonColor.Yellow),
        [Type.Cancel] = ("Friend012", "Friend016", "Friend017", ButtonColor.Red),
        [Type.Approve] = ("Friend012", "Friend018", "Friend019", ButtonColor.Yellow),
        [Type.Disapprove] = ("Friend012", "Friend020", "Friend021", ButtonColor.Red),
        [Type.Release] = ("Friend062", "Friend022", "Friend023", ButtonColor.Red),
    };

    public static readonly Dictionary<Type, (string Title, string Body)> Complete = new()
    {
        [Type.Apply] = ("Friend012", "Friend052"),
        [Type.Cancel] = ("Friend012", "Friend024"),
        [Type.Approve] = ("Friend012", "Friend026"),
        [Type.Disapprove] = ("Friend012", "Friend027"),
        [Type.Release] = ("Friend062", "Friend028"),
        [Type.NotFound] = ("Friend014", "Friend064"),
        [Type.OwnLimitReached] = ("Friend014", "Friend025"),
        [Type.OtherLimitReached] = ("Friend014", "Friend053"),
        [Type.OtherApprovalLimitReached] = ("Friend014", "Friend054"),
        [Type.UnknownPlayer] = ("Friend014", "Friend044"),
        [Type.OwnRequestLimitReached] = ("Friend014", "Friend065"),
    };

    /// <param name="status">The status code of the server's reply.</param>
    /// <param name="type">The action that the player has requested.</param>
    /// <returns>The result, or null for a status code that has nothing to do with friendships.</returns>
    public static Type? ResultOf(StatusCode status, Type type) => status switch
    {
        StatusCode.OK => type,
        StatusCode.FriendRequestNotFound => Type.NotFound,
        StatusCode.OwnFriendLimitReached => Type.OwnLimitReached,
        StatusCode.OtherFriendLimitReached => Type.OtherLimitReached,
        StatusCode.OtherFriendApprovalLimitReached => Type.OtherApprovalLimitReached,
        StatusCode.NotFoundPlayerId => Type.UnknownPlayer,
        StatusCode.OwnFriendRequestLimitReached => Type.OwnRequestLimitReached,
        _ => null,
    };
}
