namespace Tivane.SampleServer;

/// <summary>A row of the other players whom everybody meets here: in rankings, and wherever help or friendship is wanted.</summary>
internal class OtherPlayer
{
    private const int SecondsOfHour = 60 * 60, SecondsOfMinute = 60;

    /// <summary>Whoever had this rank would have opened every square of his cards. It lies above the highest, so that nobody has.</summary>
    private const int RankOfWholeBoards = 150;

    public string PlayerId = "";
    public string Nickname = "";
    public int Rank;

    /// <summary>How well they play, in percent of a flawless song.</summary>
    public int Talent;

    /// <summary>How he stands with a new player.</summary>
    public FriendType AtFirst;

    /// <summary>The favourite's place in the unit, which she leads.</summary>
    public int Leader;

    /// <summary>His unit, with "0" for an empty place.</summary>
    public List<string> Cards = [];

    /// <summary>How much time lies between two of his visits.</summary>
    public int Hours;
    public FriendAnswer Answer;

    /// <summary>After how many of them he answers.</summary>
    public int Minutes;
    public string Comment = "";

    public TrainedCard Favourite(Master master) => FavouriteCard(master).Trained(master);

    public virtual OwnedCard FavouriteCard(Master master) => CardAt(Leader, master);

    /// <summary>His cards have the numbers of their places, and the training that goes with his rank.</summary>
    public virtual OwnedCard CardAt(int place, Master master)
    {
        var cardId = Cards[place - 1];
        return new() { Id = $"{place}", CardId = cardId, Squares = master.BoardOf(cardId).FirstSquares(Rank, RankOfWholeBoards) };
    }

    /// <summary>Who sings with him: his unit, and another favourite like his own, who helps.</summary>
    public IEnumerable<TrainedCard> Unit(Master master) => Enumerable.Range(1, Cards.Count)
        .Where(place => Cards[place - 1] != Deck.Nobody)
        .Append(Leader)
        .Select(place => CardAt(place, master).Trained(master));

    public long SecondsToAnswer => Minutes * SecondsOfMinute;

    /// <summary>His last visit up to some time. Not everybody comes at the same hour.</summary>
    public virtual long VisitBefore(long time) => time - (time + long.Parse(PlayerId) * SecondsOfMinute) % (Hours * SecondsOfHour);

    public virtual int CountVisits(long from, long until) => (int)((VisitBefore(until) - VisitBefore(from)) / (Hours * SecondsOfHour));
}

/// <summary>What somebody says to a request for his friendship.</summary>
internal enum FriendAnswer
{
    Yes,

    /// <summary>He also takes his own request back.</summary>
    No,

    /// <summary>He can't even be asked, because he has as many friends as there is room for.</summary>
    ListIsFull,

    /// <summary>He can't be asked before he has answered others.</summary>
    TooManyAsk,
}
