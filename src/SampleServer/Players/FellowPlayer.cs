namespace Tivane.SampleServer;

/// <summary>Somebody else who really plays on this server, as others meet him there.</summary>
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
        Cards = unit.Cards.ConvertAll(card => card == Deck.Nobody ? card : Box.Find(card).CardId);
    }

    public string UserId => player.UserId;

    private CardBox Box => player.Of<CardBox>();

    public override OwnedCard FavouriteCard(Master master) => Box.Favourite(player.Of<Profile>());

    public override OwnedCard CardAt(int place, Master master) => Box.Find(unit.Cards[place - 1]);

    public override long VisitBefore(long time) => Math.Min(time, Math.Max(player.Of<Visits>().LastAt, player.Of<Presence>().At));

    /// <summary>What he does on stage isn't made up: it is counted when he does it.</summary>
    public override int CountVisits(long from, long until) => 0;
}

/// <summary>When a player was last there.</summary>
internal sealed class Presence
{
    /// <summary>Others read it in hours: a few minutes aren't worth a change.</summary>
    private const int SecondsToNotice = 5 * 60;

    public long At;

    /// <summary>All that he had was damaged and is put aside, and nobody has told him yet.</summary>
    public bool HasLostAll;

    /// <summary>Called with each request of the player.</summary>
    public void MarkOnline(long now)
    {
        if (Math.Abs(now - At) >= SecondsToNotice) At = now;
    }
}
