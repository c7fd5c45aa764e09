namespace Tivane;

/// <summary>The score as it is read.</summary>
public sealed class LiveScoreCounter : LiveBeforeScoreCounter
{
    private const int DigitsBetween = 3;

    /// <summary>What parts thousands, millions and so on.</summary>
    [FromScene] private List<SceneObject> separators = [];

    protected override void SetupCounter() => AutoAlignment = true;

    protected override void PostChangeImage(int digits)
    {
        for (var i = 0; i < separators.Count; i++) separators[i].Active = digits > (i + 1) * DigitsBetween;
    }
}
