namespace Tivane;

/// <summary>A score, after as many pale zeros as it takes to fill its digits.</summary>
public sealed class PaddedScore : Component
{
    [FromScene] private StandardText grayScoreText = null!, scoreText = null!;
    [FromScene] private int maxDigit = 9;

    public void Show(int score)
    {
        grayScoreText.Text = new('0', Math.Max(0, maxDigit - MathHelper.GetDecimalDigit(score)));
        scoreText.Text = $"{score}";
    }
}
