namespace Tivane.SampleServer;

/// <summary>Another person who plays on this server, in the form in which players see each other.</summary>
internal sealed class FellowPlayer : OtherPlayer
{
    private readonly Player player;
    private readonly Deck unit;

    public FellowPlayer(Player player, string playerId, int rank)
    {
        this.player = player;
        var (profile, decks) = (player.Of<Profile>(), player.Of<Decks>());
        unit = decks.All.Find(deck => deck.Index == decks.Main)!;
        (PlayerId, Nickname, Rank, Comment, Leader) = (playerId, profile.Nickname, rank, profile.Comment, unit.LeaderSlot);
        Cards = unit.Cards.ConvertAll(card => card == Deck.EmptySlot ? card : Box.Find(card).CardId);
    }

    public string UserId => player.UserId;

    private CardBox Box => player.Of<CardBox>();

    public override OwnedCard FavouriteCard(Master master) => Box.Favourite(player.Of<Profile>());

    public override OwnedCard CardAt(int place, Master master) => Box.Find(unit.Cards[place - 1]);

    public override long VisitBefore(long time) => Math.Min(time, Math.Max(player.Of<Visits>().LastAt, player.Of<Presence>().At));

    /// <summary>
    /// Returns 0, because visits only serve to estimate how often the simulated players play. The lives of a real player are counted when they happen.
    /// </summary>
    public override int CountVisits(long from, long until) => 0;
}

/// <summary>When a player was last online.</summary>
internal sealed class Presence
{
    /// <summary>
    /// A player's last time online is only updated after so many seconds, because other players only see how many hours ago it was.
    /// </summary>
    private const int SecondsToNotice = 5 * 60;

    public long At;

    /// <summary>Whether all of the player's state was damaged and reset, and the player hasn't been told yet.</summary>
    public bool HasLostAll;

    /// <summary>Called with each request of the player.</summary>
    public void MarkOnline(long now)
    {
        if (Math.Abs(now - At) >= SecondsToNotice) At = now;
    }
}
