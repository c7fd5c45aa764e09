namespace Tivane.SampleServer;

/// <summary>What is to be seen of others.</summary>
internal sealed class OtherPlayers : Area
{
    [Path("user/otheruser")]
    public OtherUserStruct Show(OtherUserStruct request) => Show(Find(request.PlayerId));

    [Path("ranking/getranker")]
    public RankingUserDetailStruct Show(RankingUserDetailStruct request)
    {
        request.User = Show(Find(request.PlayerId));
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
            Card = cards[places.IndexOf(player.Leader)],
            Deck = DeckCalls.Show(new() { Index = 1, LeaderSlot = player.Leader, Cards = [.. player.Cards.Select(static (card, i) => card == Deck.Nobody ? card : $"{i + 1}")] }),
            CardList = new() { ListData = cards },
            LeaderSlotIndex = player.Leader,
            Comments = player.Comment,
            LastLoginAt = LastLogin(player),
            FriendType = With<Friends>().TypeOf(player.PlayerId),
        };
    }

    private OtherPlayer Find(string playerId) => Master.Of<OtherPlayer>().Find(playerId) ?? throw new Refusal(Refusal.Unknown, $"There is no player '{playerId}'.");

    /// <summary>Who has just asked or answered was there.</summary>
    private string LastLogin(OtherPlayer player)
    {
        var known = Of<Acquaintances>().Players.GetValueOrDefault(player.PlayerId);
        return $"{Math.Max(player.VisitBefore(Now), known is { Type: FriendType.Friend or FriendType.PendingFriendRequest } ? known.Since : 0)}";
    }
}
