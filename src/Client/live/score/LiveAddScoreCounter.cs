namespace Tivane;

/// <summary>Shows the points of the last judgement with a plus sign, and hides them when their animation has ended.</summary>
public sealed class LiveAddScoreCounter : LiveBaseCounter
{
    /// <summary>Each image of this counter can show a plus sign after the ten digits.</summary>
    private const int PlusTexIndex = 10;

    [FromScene] private Animator? addAnime;
    private int keepScoreCount;
    private bool isShown;

    protected override void SetupCounter()
    {
        AutoAlignment = true;
        ClearAll();
    }

    protected override int GetCounter() => Player.ScoreCount - Player.BeforeScoreCount;

    protected override bool IsUpdateCounter(int now, int old)
    {
        if (Player.ScoreCount == keepScoreCount) return false;
        keepScoreCount = Player.ScoreCount;
        return true;
    }

    protected override void PostChangeImage(int digits)
    {
        if (addAnime is null) return;
        addAnime.Play("ScoreTextUp", 0, 0);
        // The plus sign is in the place before the first digit.
        ShowPlace(digits, true);
        ChangeImage(digits, PlusTexIndex);
        isShown = true;
    }

    protected override void PostUpdate()
    {
        if (!isShown || addAnime!.NormalizedTime() < 1) return;
        ClearAll();
        isShown = false;
    }
}
