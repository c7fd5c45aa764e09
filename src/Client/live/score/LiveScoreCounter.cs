namespace Tivane;

/// <summary>The score as it is read.</summary>
public sealed class LiveScoreCounter : LiveBeforeScoreCounter
{
    protected override void SetupCounter() => AutoAlignment = true;
}
