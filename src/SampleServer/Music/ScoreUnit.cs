namespace Tivane.SampleServer;

/// <summary>
/// A row of the units by which songs are measured, one for each difficulty. The score of such a unit for a flawless song is the song's full score;
/// the ranks are shares of it.
/// </summary>
internal sealed class ScoreUnit
{
    public DifficultyType Difficulty;

    /// <summary>Six who sing, and who helps them.</summary>
    public List<string> Cards = [];

    /// <summary>How much of each training board is open, in percent.</summary>
    public int Training;

    /// <summary>How much the skills of leader, helper and members raise the score of a flawless song, in percent. Applies to the other players too.</summary>
    public int Skills;

    public IEnumerable<TrainedCard> Members(Master master) =>
        Cards.Select(card => new OwnedCard { CardId = card, Squares = master.BoardOf(card).FirstSquares(Training, 100) }.Trained(master));
}
