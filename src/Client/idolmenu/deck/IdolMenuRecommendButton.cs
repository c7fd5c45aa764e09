namespace Tivane;

/// <summary>One of the things that recommended cards can be good at.</summary>
public sealed class IdolMenuRecommendButton : Component
{
    private const string WhiteFrame = "White", YellowFrame = "Yellow";

    /// <summary>Its keys are the names of the <see cref="DeckEditRecommendType"/>.</summary>
    [FromScene] private ImageSelector icon = null!;
    [FromScene] private ImageSelector frame = null!;
    [FromScene] private StandardText title = null!;
    private DeckEditRecommendType recommendType;
    private Action<DeckEditRecommendType>? decide;

    /// <param name="recommendType">What it stands for.</param>
    /// <param name="decide">Called when it goes on, and when it goes off too: of two that change places, the new one comes last.</param>
    public void OnSetRecommendType(DeckEditRecommendType recommendType, Action<DeckEditRecommendType> decide)
    {
        (this.recommendType, this.decide) = (recommendType, decide);
        icon.SelectedKey = recommendType.ToString();
        title.TextId = SetText(recommendType);
    }

    private static string SetText(DeckEditRecommendType recommendType) => $"IdolMenuRecommendPopup{(int)recommendType + 1:000}";

    private void OnClick(bool isActive)
    {
        frame.SelectedKey = isActive ? YellowFrame : WhiteFrame;
        title.ShowChosen(isActive);
        decide?.Invoke(recommendType);
    }
}
