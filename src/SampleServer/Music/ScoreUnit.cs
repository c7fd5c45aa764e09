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

    public IEnumerable<TrainedCard> Members(Master master) =>
        Cards.Select(card => new OwnedCard { CardId = card, Squares = master.BoardOf(card).First(Training, 100) }.Trained(master));
}
