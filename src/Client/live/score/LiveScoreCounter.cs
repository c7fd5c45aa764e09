namespace Tivane;

/// <summary>Shows the score without leading zeros.</summary>
public sealed class LiveScoreCounter : LiveBeforeScoreCounter
{
    protected override void SetupCounter() => AutoAlignment = true;
}
