namespace Tivane.SampleServer;

/// <summary>A row of the table of simulated players. They appear in everybody's rankings, and as supporters and possible friends.</summary>
internal class OtherPlayer
{
    private const int SecondsOfHour = 60 * 60, SecondsOfMinute = 60;

    /// <summary>
    /// The rank at which all squares on the training boards of the player's cards would be open. It is higher than any player's rank, so their cards
    /// are never completely trained.
    /// </summary>
    private const int RankOfWholeBoards = 150;

    public string PlayerId = "";
    public string Nickname = "";
    public int Rank;

    /// <summary>How good the player's scores are, in percent of those without a mistake.</summary>
    public int Talent;

    /// <summary>The simulated player's relation to everyone who begins to play: none, a friend, or somebody who wants to become one.</summary>
    public FriendType AtFirst;

    /// <summary>The leader's place in the unit, counted from 1. The leader is also the player's favourite card.</summary>
    public int Leader;

    /// <summary>Ids of the cards in the player's unit, with "0" for an empty place.</summary>
    public List<string> Cards = [];

    /// <summary>Hours between two visits of the player.</summary>
    public int Hours;
    public FriendAnswer Answer;

    /// <summary>Minutes that the player takes to reply to a friend request.</summary>
    public int Minutes;
    public string Comment = "";

    /// <summary>Returns the player's favourite card with the values that it has after its training.</summary>
    public TrainedCard TrainedFavourite(Master master) => FavouriteCard(master).Trained(master);

    /// <summary>Returns the player's favourite card as it is stored: its id, and which squares of its training board are open.</summary>
    public virtual OwnedCard FavouriteCard(Master master) => CardAt(Leader, master);

    /// <summary>
    /// Returns the card at a place in the unit, counted from 1. Its id is that number, and its training depends on the player's rank.
    /// </summary>
    public virtual OwnedCard CardAt(int place, Master master)
    {
        var cardId = Cards[place - 1];
        return new() { Id = $"{place}", CardId = cardId, Squares = master.BoardOf(cardId).FirstSquares(Rank, RankOfWholeBoards) };
    }

    /// <summary>
    /// Returns the cards with which the player's scores are computed: the unit, and a supporter's card that is assumed to equal the player's own
    /// favourite.
    /// </summary>
    public IEnumerable<TrainedCard> Unit(Master master) => Enumerable.Range(1, Cards.Count)
        .Where(place => Cards[place - 1] != Deck.EmptySlot)
        .Append(Leader)
        .Select(place => CardAt(place, master).Trained(master));

    public long SecondsToAnswer => Minutes * SecondsOfMinute;

    /// <summary>
    /// Returns the time of the player's last visit before the given time. It is shifted by the player's id, so that not all players visit at the same
    /// time.
    /// </summary>
    public virtual long VisitBefore(long time) => time - (time + long.Parse(PlayerId) * SecondsOfMinute) % (Hours * SecondsOfHour);

    public virtual int CountVisits(long from, long until) => (int)((VisitBefore(until) - VisitBefore(from)) / (Hours * SecondsOfHour));
}

/// <summary>How a simulated player reacts to a friend request.</summary>
internal enum FriendAnswer
{
    Yes,

    /// <summary>Declines friend requests, and withdraws those that this player has sent.</summary>
    No,

    /// <summary>Can't get a friend request, because the player's friend list is full.</summary>
    ListIsFull,

    /// <summary>Can't get a friend request, because too many others are waiting for this player's reply.</summary>
    TooManyAsk,
}
