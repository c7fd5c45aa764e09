namespace Tivane;

/// <summary>The score with all its places.</summary>
public class LiveBeforeScoreCounter : LiveBaseCounter
{
    protected override int GetCounter() => Player.ScoreCount;
}
