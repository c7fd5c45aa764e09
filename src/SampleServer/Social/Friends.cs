namespace Tivane.SampleServer;

/// <summary>The player's relations to other players: friends, and unanswered friend requests in both directions.</summary>
internal sealed class Acquaintances : IHasInitialState, IRevisable
{
    public Dictionary<string, Acquaintance> Players = [];

    /// <summary>
    /// Called when this part of the player's state is created: adds the simulated players who are friends from the beginning, or want to become
    /// friends.
    /// </summary>
    public void Begin(Player player, Master master, long now)
    {
        foreach (var other in master.Of<OtherPlayer>())
            if (other.AtFirst != FriendType.NotFriend) Players.Add(other.PlayerId, new() { Type = other.AtFirst });
    }

    /// <summary>
    /// Called before the relations are used in a request. If the clock was set back to before a friend request, its waiting time starts again.
    /// Otherwise it would not be answered until the clock has passed the old time.
    /// </summary>
    public void Revise(Player player, Master master, long now)
    {
        foreach (var acquaintance in Players.Values) acquaintance.At.StartIfClockIsBehind(now);
    }
}

internal sealed class Acquaintance
{
    public FriendType Type;

    /// <summary>
    /// For a friend request: when it was sent. For a friend: when the other player sent or accepted the friend request, so they were online then.
    /// Empty for relations that each new player has; such a friend request counts as sent when the player first sees it.
    /// </summary>
    public StartTimes At = [];
}

internal sealed class Friends : Area
{
    [Path("friend/collect")]
    public FriendListStruct Collect(FriendListStruct request)
    {
        var players = All(request.FriendType);
        if (request.FriendType == FriendType.PendingFriendRequest)
            foreach (var player in players)
            {
                var since = Of<Acquaintances>().Players[player.PlayerId].At;
                if (since.Count == 0) since.Start(Now);
            }
        return new()
        {
            FriendType = request.FriendType,
            FriendList = new() { ListData = players.ConvertAll(With<OtherPlayers>().Introduce) },
        };
    }

    /// <summary>Finds another player by their id. Players can't find themselves.</summary>
    [Path("friend/search")]
    public SearchFriendStruct Search(SearchFriendStruct request) => ActOn(request, request.PlayerId.Trim(), player =>
    {
        Call.Add(With<OtherPlayers>().Introduce(player));
        return StatusCode.OK;
    });

    [Path("friend/send-request-from-search"), Path("friend/send-request-from-live-result")]
    public SendFriendRequestStruct Send(SendFriendRequestStruct request) =>
        ActOn(request, request.ReceiverPlayerId, player => TypeOf(player.PlayerId) switch
        {
            // The client repeats its request because the reply to the first one was lost.
            FriendType.Friend or FriendType.SendingFriendRequest => StatusCode.OK,
            FriendType.PendingFriendRequest => Accept(player),
            _ when IsFull => StatusCode.OwnFriendLimitReached,
            _ when All(FriendType.SendingFriendRequest).Count >= ConstList.FRIEND_RQUEST_MAX => StatusCode.OwnFriendRequestLimitReached,
            _ when AnswerOf(player) == FriendAnswer.ListIsFull => StatusCode.OtherFriendLimitReached,
            _ when AnswerOf(player) == FriendAnswer.TooManyAsk => StatusCode.OtherFriendApprovalLimitReached,
            _ => SetRelation(player, FriendType.SendingFriendRequest, [Now]),
        });

    [Path("friend/release-request-from-search")]
    public ReleaseFriendRequestStruct TakeBack(ReleaseFriendRequestStruct request) =>
        ActOn(request, request.ReleasePlayerId, player => EndRelation(player, FriendType.SendingFriendRequest));

    [Path("friend/reply")]
    public ReplyFriendRequestStruct Reply(ReplyFriendRequestStruct request) =>
        ActOn(request, request.SenderPlayerId, player => TypeOf(player.PlayerId) switch
        {
            FriendType.PendingFriendRequest when !request.IsAccepted => EndRelation(player, FriendType.PendingFriendRequest),
            FriendType.PendingFriendRequest => Accept(player),
            _ => StatusCode.FriendRequestNotFound,
        });

    /// <summary>Ends a friendship. It is no error if the other player has already ended it.</summary>
    [Path("friend/release")]
    public ReleaseFriendStruct Release(ReleaseFriendStruct request) =>
        ActOn(request, request.FriendPlayerId, player => TypeOf(player.PlayerId) switch
        {
            FriendType.Friend => EndRelation(player, FriendType.Friend),
            _ => StatusCode.OK,
        });

    public FriendType TypeOf(string playerId) => Find(playerId)?.Type ?? FriendType.NotFriend;

    public Acquaintance? Find(string playerId) => CurrentAcquaintances().GetValueOrDefault(playerId);

    /// <summary>
    /// Returns all players to whom the player has this relation, for example all friends. For <see cref="FriendType.NotFriend"/>, returns only
    /// simulated players.
    /// </summary>
    public List<OtherPlayer> All(FriendType type)
    {
        var known = CurrentAcquaintances();
        return
        [
            .. Master.Of<OtherPlayer>().Where(player => (known.GetValueOrDefault(player.PlayerId)?.Type ?? FriendType.NotFriend) == type),
            .. known.Where(one => one.Value.Type == type).Select(one => With<OtherPlayers>().Find(one.Key)).OfType<FellowPlayer>(),
        ];
    }

    /// <summary>
    /// Returns the supporter of the last live, so that the client can suggest a friend request. The record is empty if the supporter is already a
    /// friend or has got a request.
    /// </summary>
    public LiveResultSupporterStruct Suggest(string playerId)
    {
        if (With<OtherPlayers>().Find(playerId) is not { } player) return new();
        if (TypeOf(playerId) is FriendType.Friend or FriendType.SendingFriendRequest) return new();
        var card = player.TrainedFavourite(Master);
        return new()
        {
            PlayerId = playerId,
            Rank = player.Rank,
            CardId = card.ShownCardId,
            Nickname = player.Nickname,
            Comment = player.Comment,
            Attribute = card.Attribute,
            Rock = card.Rock,
            Pops = card.Pops,
            Ballade = card.Ballade,
            LeaderSkillName = "LeaderSkillName" + card.Kind.LeaderSkill,
            LeaderSkillDescription = "LeaderSkillDescription" + card.Kind.LeaderSkill,
        };
    }

    /// <summary>Whether the player has as many friends as their rank allows.</summary>
    private bool IsFull => IsFullWith(CurrentAcquaintances());

    private bool IsFullWith(Dictionary<string, Acquaintance> known)
    {
        var friends = known.Where(static entry => entry.Value.Type == FriendType.Friend);
        return friends.Count(entry => With<OtherPlayers>().Find(entry.Key) is not null) >= With<Parameters>().Parameter().MaxFriend;
    }

    /// <summary>
    /// Runs an action that concerns another player. The reply always contains the other player's present data, even after a failure, because the
    /// client may show outdated ones.
    /// </summary>
    private T ActOn<T>(T request, string playerId, Func<OtherPlayer, StatusCode> act) where T : BaseStruct
    {
        var player = With<OtherPlayers>().Find(playerId);
        request.StatusCode = player is null ? StatusCode.NotFoundPlayerId : act(player);
        if (player is not null) Call.Add(With<OtherPlayers>().Show(player));
        return request;
    }

    private StatusCode Accept(OtherPlayer player) =>
        IsFull ? StatusCode.OwnFriendLimitReached
        : AnswerOf(player) == FriendAnswer.ListIsFull ? StatusCode.OtherFriendLimitReached
        : SetRelation(player, FriendType.Friend, CurrentAcquaintances()[player.PlayerId].At);

    /// <summary>
    /// Returns whether the other player can get a friend request, and how a simulated player replies to it. Real players on this server reply
    /// themselves.
    /// </summary>
    private FriendAnswer AnswerOf(OtherPlayer player) => player is FellowPlayer fellow ? As<Friends>(fellow.UserId).Answer : player.Answer;

    private FriendAnswer Answer =>
        IsFull ? FriendAnswer.ListIsFull
        : All(FriendType.PendingFriendRequest).Count >= ConstList.FRIEND_APPROVAL_PENDING_MAX ? FriendAnswer.TooManyAsk
        : FriendAnswer.Yes;

    /// <param name="since">The value for <see cref="Acquaintance.At"/>.</param>
    private StatusCode SetRelation(OtherPlayer player, FriendType type, StartTimes since)
    {
        SaveReplies();
        Of<Acquaintances>().Players[player.PlayerId] = new() { Type = type, At = since };
        if (player is FellowPlayer fellow)
        {
            var typeThere = type == FriendType.SendingFriendRequest ? FriendType.PendingFriendRequest : type;
            AcquaintancesOf(fellow)[With<Users>().User().PlayerId] = new() { Type = typeThere, At = [Now] };
        }
        return StatusCode.OK;
    }

    private Dictionary<string, Acquaintance> AcquaintancesOf(FellowPlayer fellow) => As<Friends>(fellow.UserId).Of<Acquaintances>().Players;

    private StatusCode EndRelation(OtherPlayer player, FriendType type)
    {
        if (TypeOf(player.PlayerId) != type) return StatusCode.FriendRequestNotFound;
        SaveReplies();
        Of<Acquaintances>().Players.Remove(player.PlayerId);
        if (player is FellowPlayer fellow) AcquaintancesOf(fellow).Remove(With<Users>().User().PlayerId);
        return StatusCode.OK;
    }

    /// <summary>Saves the replies of simulated players that have arrived by now. Must be called before the player changes a relation.</summary>
    private void SaveReplies() => Of<Acquaintances>().Players = CurrentAcquaintances();

    /// <summary>
    /// Returns the saved relations, updated with what simulated players have done since: accepted or declined the player's friend requests, or
    /// withdrawn their own. This is computed from the time at each request, because the server has no background jobs. Requests that only read don't
    /// save it.
    /// </summary>
    private Dictionary<string, Acquaintance> CurrentAcquaintances()
    {
        var known = new Dictionary<string, Acquaintance>(Of<Acquaintances>().Players);
        foreach (var player in Master.Of<OtherPlayer>().Where(player => AnswerAt(player) <= Now).OrderBy(AnswerAt).ToArray())
            // This player either declines the player's friend request or withdraws their own.
            if (player.Answer == FriendAnswer.No) known.Remove(player.PlayerId);
            // If the player has no space for another friend, the request remains unanswered until there is some.
            else if (known[player.PlayerId].Type == FriendType.SendingFriendRequest && !IsFullWith(known))
                known[player.PlayerId] = new() { Type = FriendType.Friend, At = [AnswerAt(player)] };
        return known;

        long AnswerAt(OtherPlayer player)
        {
            var request = known.GetValueOrDefault(player.PlayerId);
            if (request is not { Type: FriendType.SendingFriendRequest or FriendType.PendingFriendRequest }) return long.MaxValue;
            var since = request.At.Last(Now);
            return since > 0 ? since + player.SecondsToAnswer : long.MaxValue;
        }
    }
}
