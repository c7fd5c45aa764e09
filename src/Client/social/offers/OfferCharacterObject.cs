namespace Tivane;

/// <summary>The portrait of an idol, which the player taps to send the idol to an offer.</summary>
public sealed class OfferCharacterObject : Component
{
    private const float PaleAlpha = 0.5f;

    [FromScene] private StandardButton button = null!;

    /// <summary>Frame of the portrait, selected by the name of a <see cref="State"/>.</summary>
    [FromScene] private ImageSelector frame = null!;

    /// <summary>Shows 1 for the idol who was selected first, and 2 for the second.</summary>
    [FromScene] private StandardText number = null!;
    [FromScene] private CanvasGroup group = null!;

    private enum State
    {
        NotSelected = 0,
        Selected = 1,
    }

    /// <summary>Id of the idol.</summary>
    [FromScene] public string Id { get; private set; } = "";

    /// <summary>Whether the selected offer invites this idol. If not, the portrait is half transparent.</summary>
    public bool IsInvited { set => group.Alpha = value ? 1 : PaleAlpha; }

    public void Initialize(Action<OfferCharacterObject> onClick) => button.OnClick.Add(() => onClick(this));

    public void Select(int num) => Show(State.Selected, $"{num}");

    public void Release() => Show(State.NotSelected, "");

    private void Show(State state, string num)
    {
        frame.SelectedKey = state.ToString();
        number.SetTextParams(num);
        number.Object.Parent!.Active = num.Length > 0;
    }
}
