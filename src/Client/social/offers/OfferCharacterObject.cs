namespace Tivane;

/// <summary>The photograph of an idol who can be sent to an offer.</summary>
public sealed class OfferCharacterObject : Component
{
    private const float PaleAlpha = 0.5f;

    [FromScene] private StandardButton button = null!;

    /// <summary>By the names of <see cref="State"/>.</summary>
    [FromScene] private ImageSelector frame = null!;

    /// <summary>Who goes first.</summary>
    [FromScene] private StandardText number = null!;
    [FromScene] private CanvasGroup group = null!;

    private enum State
    {
        NotSelected = 0,
        Selected = 1,
    }

    /// <summary>The idol's.</summary>
    [FromScene] public string Id { get; private set; } = "";

    /// <summary>The chosen letter is for others where this is false.</summary>
    public bool IsAsked { set => group.Alpha = value ? 1 : PaleAlpha; }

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
