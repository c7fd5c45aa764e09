namespace Tivane;

/// <summary>Toggle button for one criterion by which the server chooses the best cards for a deck.</summary>
public sealed class IdolMenuRecommendButton : Component
{
    private const string WhiteFrame = "White", YellowFrame = "Yellow";

    /// <summary>Icon of the criterion. The selector's keys are the names of the <see cref="DeckEditRecommendType"/> members.</summary>
    [FromScene] private ImageSelector icon = null!;
    [FromScene] private ImageSelector frame = null!;
    [FromScene] private StandardText title = null!;
    private DeckEditRecommendType recommendType;
    private Action<DeckEditRecommendType>? decide;

    /// <param name="decide">
    /// Called whenever the button is switched on or off. If another button is selected, that one's callback runs last, so the last call has the
    /// selected type.
    /// </param>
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
