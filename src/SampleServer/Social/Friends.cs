namespace Tivane.SampleServer;

/// <summary>How a player stands with others: his friends, and those of whom one has asked the other.</summary>
internal sealed class Acquaintances : IBegins, IAges
{
    public Dictionary<string, Acquaintance> Players = [];

    public void Begin(Player player, Master master, long now)
    {
        foreach (var other in master.Of<OtherPlayer>())
            if (other.AtFirst != FriendType.NotFriend) Players.Add(other.PlayerId, new() { Type = other.AtFirst });
    }

    public void Revise(Player player, Master master, long now)
    {
        foreach (var acquaintance in Players.Values) acquaintance.At.StartIfClockIsBehind(now);
    }
}

internal sealed class Acquaintance
{
    public FriendType Type;

    /// <summary>Never for what was so from the beginning; the patience of those who ask ends only after the player has heard of them.</summary>
    public Moments At = [];
}

internal sealed class Friends : Area
{
    [Path("friend/collect")]
    public FriendListStruct Collect(FriendListStruct request)
    {
        var players = All(request.FriendType);
        if (request.FriendType == FriendType.PendingFriendRequest)
            foreach (var asking in players.Select(player => Of<Acquaintances>().Players[player.PlayerId]).Where(static asking => asking.At.Count == 0))
                asking.At.Start(Now);
        return new() { FriendType = request.FriendType, FriendList = new() { ListData = players.ConvertAll(With<OtherPlayers>().Introduce) } };
    }

    /// <summary>Nobody finds himself.</summary>
    [Path("friend/search")]
    public SearchFriendStruct Search(SearchFriendStruct request) => ActOn(request, request.PlayerId.Trim(), player =>
    {
        Call.Add(With<OtherPlayers>().Introduce(player));
        return StatusCode.OK;
    });

    [Path("friend/send-request-from-search"), Path("friend/send-request-from-live-result")]
    public SendFriendRequestStruct Send(SendFriendRequestStruct request) => ActOn(request, request.ReceiverPlayerId, player => TypeOf(player.PlayerId) switch
    {
        // Who repeats it has missed the answer.
        FriendType.Friend or FriendType.SendingFriendRequest => StatusCode.OK,
        FriendType.PendingFriendRequest => Accept(player),
        _ when IsFull => StatusCode.OwnFriendLimitReached,
        _ when All(FriendType.SendingFriendRequest).Count >= ConstList.FRIEND_RQUEST_MAX => StatusCode.OwnFriendRequestLimitReached,
        _ when AnswerOf(player) == FriendAnswer.ListIsFull => StatusCode.OtherFriendLimitReached,
        _ when AnswerOf(player) == FriendAnswer.TooManyAsk => StatusCode.OtherFriendApprovalLimitReached,
        _ => Become(player, FriendType.SendingFriendRequest, [Now]),
    });

    [Path("friend/release-request-from-search")]
    public ReleaseFriendRequestStruct TakeBack(ReleaseFriendRequestStruct request) =>
        ActOn(request, request.ReleasePlayerId, player => End(player, FriendType.SendingFriendRequest));

    [Path("friend/reply")]
    public ReplyFriendRequestStruct Reply(ReplyFriendRequestStruct request) => ActOn(request, request.SenderPlayerId, player => TypeOf(player.PlayerId) switch
    {
        FriendType.PendingFriendRequest when !request.IsAccepted => End(player, FriendType.PendingFriendRequest),
        FriendType.PendingFriendRequest => Accept(player),
        _ => StatusCode.FriendRequestNotFound,
    });

    /// <summary>The other one may have ended it before, and nobody minds.</summary>
    [Path("friend/release")]
    public ReleaseFriendStruct Release(ReleaseFriendStruct request) =>
        ActOn(request, request.FriendPlayerId, player => TypeOf(player.PlayerId) == FriendType.Friend ? End(player, FriendType.Friend) : StatusCode.OK);

    public FriendType TypeOf(string playerId) => Find(playerId)?.Type ?? FriendType.NotFriend;

    public Acquaintance? Find(string playerId) => CurrentAcquaintances().GetValueOrDefault(playerId);

    /// <summary>All who stand so with the player.</summary>
    public List<OtherPlayer> All(FriendType type)
    {
        var known = CurrentAcquaintances();
        return
        [
            .. Master.Of<OtherPlayer>().Where(player => (known.GetValueOrDefault(player.PlayerId)?.Type ?? FriendType.NotFriend) == type),
            .. known.Where(one => one.Value.Type == type).Select(one => With<OtherPlayers>().Find(one.Key)).OfType<FellowPlayer>(),
        ];
    }

    /// <summary>Somebody who has helped and could be asked; an empty record when he is a friend already, or has been asked.</summary>
    public LiveResultSupporterStruct Suggest(string playerId)
    {
        if (With<OtherPlayers>().Find(playerId) is not { } player || TypeOf(playerId) is FriendType.Friend or FriendType.SendingFriendRequest) return new();
        var card = player.Favourite(Master);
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

    /// <summary>Nobody has more friends than his rank allows.</summary>
    private bool IsFull => HasNoRoom(CurrentAcquaintances());

    private bool HasNoRoom(Dictionary<string, Acquaintance> known) =>
        known.Count(entry => entry.Value.Type == FriendType.Friend && With<OtherPlayers>().Find(entry.Key) is not null) >= With<Parameters>()
            .Parameter().MaxFriend;

    /// <summary>Whatever becomes of the request, the reply tells how the two stand now: what was to be seen may have changed long ago.</summary>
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
        : Become(player, FriendType.Friend, CurrentAcquaintances()[player.PlayerId].At);

    /// <summary>Whoever really plays here answers himself, if he can be asked.</summary>
    private FriendAnswer AnswerOf(OtherPlayer player) => player is FellowPlayer fellow ? As<Friends>(fellow.UserId).Answer : player.Answer;

    private FriendAnswer Answer =>
        IsFull ? FriendAnswer.ListIsFull
        : All(FriendType.PendingFriendRequest).Count >= ConstList.FRIEND_APPROVAL_PENDING_MAX ? FriendAnswer.TooManyAsk
        : FriendAnswer.Yes;

    /// <param name="since">When the other one was last heard of.</param>
    private StatusCode Become(OtherPlayer player, FriendType type, Moments since)
    {
        KeepAnswers();
        Of<Acquaintances>().Players[player.PlayerId] = new() { Type = type, At = since };
        if (player is FellowPlayer fellow)
            AcquaintancesOf(fellow)[With<Users>().User().PlayerId] =
                new() { Type = type == FriendType.SendingFriendRequest ? FriendType.PendingFriendRequest : type, At = [Now] };
        return StatusCode.OK;
    }

    private Dictionary<string, Acquaintance> AcquaintancesOf(FellowPlayer fellow) => As<Friends>(fellow.UserId).Of<Acquaintances>().Players;

    private StatusCode End(OtherPlayer player, FriendType type)
    {
        if (TypeOf(player.PlayerId) != type) return StatusCode.FriendRequestNotFound;
        KeepAnswers();
        Of<Acquaintances>().Players.Remove(player.PlayerId);
        if (player is FellowPlayer fellow) AcquaintancesOf(fellow).Remove(With<Users>().User().PlayerId);
        return StatusCode.OK;
    }

    /// <summary>Before the player does something, everything that has happened has become so for good.</summary>
    private void KeepAnswers() => Of<Acquaintances>().Players = CurrentAcquaintances();

    /// <summary>With everything that has happened since he last did something: nothing runs in the background, and no look changes anything.</summary>
    private Dictionary<string, Acquaintance> CurrentAcquaintances()
    {
        var known = new Dictionary<string, Acquaintance>(Of<Acquaintances>().Players);
        foreach (var player in Master.Of<OtherPlayer>().Where(player => AnswerAt(player) <= Now).OrderBy(AnswerAt).ToArray())
            if (player.Answer == FriendAnswer.No) known.Remove(player.PlayerId);
            // While the player has no room for him, the request waits.
            else if (known[player.PlayerId].Type == FriendType.SendingFriendRequest && !HasNoRoom(known))
                known[player.PlayerId] = new() { Type = FriendType.Friend, At = [AnswerAt(player)] };
        return known;

        long AnswerAt(OtherPlayer player) =>
            known.GetValueOrDefault(player.PlayerId) is { Type: FriendType.SendingFriendRequest or FriendType.PendingFriendRequest } one
                && one.At.Last(Now) is > 0 and var since ? since + player.SecondsToAnswer : long.MaxValue;
    }
}
