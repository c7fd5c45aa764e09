namespace Tivane.SampleServer;

/// <summary>Returns what the client shows about other players.</summary>
internal sealed class OtherPlayers : Area
{
    [Path("user/otheruser")]
    public OtherUserStruct Show(OtherUserStruct request) => Show(Get(request.PlayerId));

    [Path("ranking/getranker")]
    public RankingUserDetailStruct Show(RankingUserDetailStruct request)
    {
        request.User = Show(Get(request.PlayerId));
        return request;
    }

    public FriendStruct Introduce(OtherPlayer player)
    {
        var card = player.TrainedFavourite(Master);
        return new()
        {
            PlayerId = player.PlayerId,
            Rank = player.Rank,
            Nickname = player.Nickname,
            Comments = player.Comment,
            CardId = card.ShownCardId,
            CharacterId = card.CharacterId,
            Rarity = card.Rarity,
            LastLoginAt = LastLogin(player),
        };
    }

    public OtherUserStruct Show(OtherPlayer player)
    {
        List<int> places = [.. Enumerable.Range(1, player.Cards.Count).Where(place => player.Cards[place - 1] != Deck.EmptySlot)];
        var cards = places.ConvertAll(place => With<CardCalls>().Show(player.CardAt(place, Master), new UserCardStruct()));
        return new()
        {
            PlayerId = player.PlayerId,
            Card = With<CardCalls>().Show(player.FavouriteCard(Master), new UserCardStruct()),
            Deck = With<DeckCalls>().Show(new()
            {
                Index = 1,
                LeaderSlot = player.Leader,
                Cards = [.. player.Cards.Select((card, i) => card == Deck.EmptySlot ? card : player.CardAt(i + 1, Master).Id)],
            }),
            CardList = new() { ListData = cards },
            LeaderSlotIndex = player.Leader,
            Comments = player.Comment,
            LastLoginAt = LastLogin(player),
            FriendType = With<Friends>().TypeOf(player.PlayerId),
        };
    }

    /// <summary>
    /// Returns a simulated player of the table, or a real one who has already entered a name. Null for an unknown id and for the player's own.
    /// </summary>
    public OtherPlayer? Find(string playerId)
    {
        if (Master.Of<OtherPlayer>().Find(playerId) is { } player) return player;
        var userId = Users.UserIdOf(playerId);
        if (userId == UserId || !With<Accounts>().Has(userId)) return null;
        var fellow = As<OtherPlayers>(userId).Self();
        return fellow.Nickname.Length > 0 && fellow.PlayerId == playerId ? fellow : null;
    }

    /// <summary>
    /// Called after a live in which this player's favourite card has helped. For a real player on this server, the live is counted, and the home
    /// screen tells them about it. Simulated players don't need that.
    /// </summary>
    public void CountAppearance(string playerId)
    {
        if (Find(playerId) is not FellowPlayer fellow) return;
        As<OtherPlayers>(fellow.UserId).Of<Appearances>().OnStage.Increase(Calendar.DayOf(Now), 1);
    }

    private FellowPlayer Self() => new(Call.Player, With<Users>().User().PlayerId, With<Parameters>().Parameter().Rank);

    private OtherPlayer Get(string playerId) => Find(playerId) ?? throw new Refusal(Refusal.Unknown, $"There is no player '{playerId}'.");

    /// <summary>
    /// Returns when the other player was last online. That can also be the time at which they sent a friend request or replied to one.
    /// </summary>
    private string LastLogin(OtherPlayer player)
    {
        var known = With<Friends>().Find(player.PlayerId);
        var answeredAt = known is { Type: FriendType.Friend or FriendType.PendingFriendRequest } ? known.At.Last(Now) : 0;
        return $"{Math.Max(player.VisitBefore(Now), answeredAt)}";
    }
}
