namespace Tivane;

/// <summary>Shows a score with leading zeros in a paler colour, so that it always has <see cref="maxDigit"/> digits.</summary>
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
