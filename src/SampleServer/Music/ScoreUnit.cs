namespace Tivane.SampleServer;

/// <summary>
/// A row of the units by which songs are measured, one for each difficulty. What one of them gets for a flawless song, with nothing but its own
/// strength, is the song's full score there; the ranks are shares of it.
/// </summary>
internal sealed class ScoreUnit
{
    public DifficultyType Difficulty;

    /// <summary>Six who sing, and who helps them.</summary>
    public List<string> Cards = [];

    /// <summary>How much of each training board is open, in percent.</summary>
    public int Training;

    public IEnumerable<TrainedCard> Members(Master master) => Cards.Select(card => Train(card, Training, master));

    public static TrainedCard Train(string cardId, int percent, Master master)
    {
        var squares = master.BoardOf(cardId).Squares;
        return new OwnedCard { CardId = cardId, Squares = [.. squares.Take(squares.Count * percent / 100).Select(static square => square.Id)] }.Trained(master);
    }
}
