namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of reference units, one for each difficulty. The score that this unit gets for a song without a mistake is the song's full
/// score, and each rank requires a share of it.
/// </summary>
internal sealed class ScoreUnit
{
    public DifficultyType Difficulty;

    /// <summary>Ids of the six cards that sing and, as the last one, the supporter's card.</summary>
    public List<string> Cards = [];

    /// <summary>How much of each card's training board is open, in percent.</summary>
    public int Training;

    /// <summary>
    /// How much the skills of leader, supporter and members raise the score, in percent. Also used for the scores of simulated players.
    /// </summary>
    public int Skills;

    public IEnumerable<TrainedCard> Members(Master master) =>
        Cards.Select(card => new OwnedCard { CardId = card, Squares = master.BoardOf(card).FirstSquares(Training, 100) }.Trained(master));
}
