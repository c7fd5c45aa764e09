using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Performs the player's actions concerning another player, such as a friend request: asks for confirmation, sends the request, shows the result.
/// </summary>
public sealed class FriendManager : Component
{
    /// <summary>Raised after each reply from the server, even if it refuses the request, and before the player sees the result.</summary>
    [FromScene] private SceneEvent onReplied = new();

    /// <summary>The player whom the current action concerns.</summary>
    private FriendStruct? friendStruct;
    private Action? refreshAction;

    /// <summary>What the player does about a friendship, or the result of that.</summary>
    public enum Type
    {
        Apply = 0,

        /// <summary>Withdraws a friend request that the player has sent.</summary>
        Cancel = 1,
        Approve = 2,
        Disapprove = 3,

        /// <summary>Ends a friendship.</summary>
        Release = 4,

        /// <summary>The friend request no longer exists.</summary>
        NotFound = 5,
        OwnLimitReached = 6,
        OtherLimitReached = 7,

        /// <summary>The other player has too many unanswered friend requests.</summary>
        OtherApprovalLimitReached = 8,
        UnknownPlayer = 9,

        /// <summary>The player has sent too many friend requests that are still unanswered.</summary>
        OwnRequestLimitReached = 10,
    }

    /// <param name="refreshAction">Called when a <see cref="FriendDetailView"/> that this component has opened closes.</param>
    public void Initialize(Action refreshAction) => this.refreshAction = refreshAction;

    /// <param name="data">The player who would get the friend request.</param>
    /// <param name="receiver">
    /// Gets the other player's new data, with the new relation, after the reply. The caller has to remove the receiver.
    /// </param>
    public void ConfirmApply(FriendStruct data, IAPIReceiver receiver) => Confirm(Type.Apply, data, () =>
    {
        APIService.Instance.AddReceiver(receiver);
        Apply();
    });

    /// <param name="receiver">Gets the new data of the other player after the reply. The caller has to remove the receiver.</param>
    public void ConfirmCancel(FriendStruct data, IAPIReceiver? receiver = null) => Confirm(Type.Cancel, data, () =>
    {
        if (receiver is not null) APIService.Instance.AddReceiver(receiver);
        Cancel();
    });

    public void ConfirmApprove(FriendStruct data) => Confirm(Type.Approve, data, Approve);

    public void ConfirmDisapprove(FriendStruct data) => Confirm(Type.Disapprove, data, Disapprove);

    public void ConfirmRelease(FriendStruct data) => Confirm(Type.Release, data, Release);

    public void ShowDetail(FriendStruct data)
    {
        friendStruct = data;
        ViewService.Instance.AddView(new FriendDetailView.Context { OverviewData = data, OnClose = refreshAction });
    }

    /// <summary>Searches for a player by id and opens their pass. The entered text isn't checked here, but by the server.</summary>
    public void SearchFriend(string playerId)
    {
        var context = new FriendDetailView.Context { OnClose = refreshAction };
        var overview = new APIReceiver<FriendStruct> { OnReceive = record => context.OverviewData = record };
        var detail = new APIReceiver<OtherUserStruct> { OnReceive = record => context.DetailData = record };
        StartStep(Search());

        IEnumerator Search()
        {
            APIService.Instance.AddReceiver(overview);
            APIService.Instance.AddReceiver(detail);
            try
            {
                yield return APIService.Instance.Send("friend/search",
                    new SearchFriendStruct { PlayerId = playerId }, reply => ViewService.Instance.AddView(reply.StatusCode == StatusCode.OK
                    ? context
                    : new CommonConfirmView.YesContext { TitleTextId = "Friend006", BodyTextId = "Friend044", isDisplayBackground = true }));
            }
            finally
            {
                APIService.Instance.RemoveReceiver(overview);
                APIService.Instance.RemoveReceiver(detail);
            }
        }
    }

    /// <summary>
    /// Sends a friend request, or another action, to the server. A request to a player who has already sent one accepts theirs at once.
    /// </summary>
    /// <param name="onReplied">Gets the result. It is null if the reply's status code has nothing to do with friendships.</param>
    internal static IEnumerator Send<T>(string endPoint, T request, Type type, Action<Type?> onReplied) where T : BaseStruct
    {
        var relation = FriendType.NotFriend;
        var receiver = new APIReceiver<OtherUserStruct> { OnReceive = player => relation = player.FriendType };
        APIService.Instance.AddReceiver(receiver);
        try
        {
            yield return APIService.Instance.SendAsync(endPoint, request, reply =>
                onReplied(FriendTexts.ResultOf(reply.StatusCode, type == Type.Apply && relation == FriendType.Friend ? Type.Approve : type)));
        }
        finally
        {
            APIService.Instance.RemoveReceiver(receiver);
        }
    }

    private void Apply() => SendRequest("friend/send-request-from-search", new SendFriendRequestStruct(friendStruct!.PlayerId), Type.Apply);

    private void Cancel() =>
        SendRequest("friend/release-request-from-search", new ReleaseFriendRequestStruct { ReleasePlayerId = friendStruct!.PlayerId }, Type.Cancel);

    private void Approve() =>
        SendRequest("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = friendStruct!.PlayerId, IsAccepted = true }, Type.Approve);

    private void Disapprove() => SendRequest("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = friendStruct!.PlayerId }, Type.Disapprove);

    private void Release() => SendRequest("friend/release", new ReleaseFriendStruct { FriendPlayerId = friendStruct!.PlayerId }, Type.Release);

    private void SendRequest<T>(string endPoint, T baseStruct, Type type) where T : BaseStruct => StartStep(Send(endPoint, baseStruct, type, result =>
    {
        onReplied.Invoke();
        if (result is { } known and not (Type.UnknownPlayer or Type.OwnRequestLimitReached)) OpenCompletePopup(known);
        else OpenErrorPopup();
        friendStruct = null;
    }));

    private void Confirm(Type type, FriendStruct data, Action onYes)
    {
        friendStruct = data;
        var (title, body, button, color) = FriendTexts.Confirm[type];
        var context = type == Type.Apply ? new FriendApplyConfirmPopup.Context { CardId = data.CardId } : new CommonConfirmView.CustomConfirmContext();
        context.isDisplayBackground = true;
        context.TitleTextId = title;
        context.BodyTextContexts = [new() { Font = FontColor.DarkGray, TextId = body, TextParameters = [friendStruct?.Nickname], IsPlain = true }];
        context.ButtonContexts =
            [new() { Color = CommonConfirmView.ButtonColor.Blue, TextId = "Friend011" }, new() { Color = color, TextId = button, OnClick = onYes }];
        ViewService.Instance.AddView(context);
    }

    private void OpenCompletePopup(Type type)
    {
        var (title, body) = FriendTexts.Complete[type];
        ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
        {
            isDisplayBackground = true,
            TitleTextId = title,
            BodyTextContexts = [new() { Font = FontColor.DarkGray, TextId = body, TextParameters = [friendStruct?.Nickname], IsPlain = true }],
            ButtonContexts = [new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Friend007" }],
        });
    }

    private static void OpenErrorPopup() =>
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = "Friend062", BodyTextId = "Friend063", isDisplayBackground = true });
}
