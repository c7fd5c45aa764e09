namespace Tivane;

/// <summary>Shows the score with leading zeros.</summary>
public class LiveBeforeScoreCounter : LiveBaseCounter
{
    protected override int GetCounter() => Player.ScoreCount;
}
