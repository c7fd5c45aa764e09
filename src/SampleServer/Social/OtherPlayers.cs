namespace Tivane.SampleServer;

/// <summary>What is to be seen of others.</summary>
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
        var card = player.Favourite(Master);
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
        List<int> places = [.. Enumerable.Range(1, player.Cards.Count).Where(place => player.Cards[place - 1] != Deck.Nobody)];
        var cards = places.ConvertAll(place => With<CardCalls>().Show(player.CardAt(place, Master), new UserCardStruct()));
        return new()
        {
            PlayerId = player.PlayerId,
            Card = With<CardCalls>().Show(player.FavouriteCard(Master), new UserCardStruct()),
            Deck = With<DeckCalls>().Show(new()
            {
                Index = 1,
                LeaderSlot = player.Leader,
                Cards = [.. player.Cards.Select((card, i) => card == Deck.Nobody ? card : player.CardAt(i + 1, Master).Id)],
            }),
            CardList = new() { ListData = cards },
            LeaderSlotIndex = player.Leader,
            Comments = player.Comment,
            LastLoginAt = LastLogin(player),
            FriendType = With<Friends>().TypeOf(player.PlayerId),
        };
    }

    /// <summary>One of the table, or somebody else who plays on this server and has a name already. Nobody finds himself.</summary>
    public OtherPlayer? Find(string playerId)
    {
        if (Master.Of<OtherPlayer>().Find(playerId) is { } player) return player;
        var userId = Users.UserIdOf(playerId);
        return userId != UserId && With<Accounts>().Has(userId) && As<OtherPlayers>(userId).Self() is { Nickname.Length: > 0 } fellow
            && fellow.PlayerId == playerId ? fellow : null;
    }

    /// <summary>Whoever really plays here hears at home that his favourite was on stage.</summary>
    public void CountAppearance(string playerId)
    {
        if (Find(playerId) is FellowPlayer fellow) As<OtherPlayers>(fellow.UserId).Of<Appearances>().OnStage.Increase(Calendar.DayOf(Now), 1);
    }

    private FellowPlayer Self() => new(Call.Player, With<Users>().User().PlayerId, With<Parameters>().Parameter().Rank);

    private OtherPlayer Get(string playerId) => Find(playerId) ?? throw new Refusal(Refusal.Unknown, $"There is no player '{playerId}'.");

    /// <summary>Who has just asked or answered was there.</summary>
    private string LastLogin(OtherPlayer player)
    {
        var known = With<Friends>().Find(player.PlayerId);
        return $"{Math.Max(player.VisitBefore(Now), known is { Type: FriendType.Friend or FriendType.PendingFriendRequest } ? known.At.Last(Now) : 0)}";
    }
}
