namespace Tivane.Engine;

/// <summary>A control that raises <see cref="OnClick"/> when it is clicked.</summary>
public class Button : Selectable, IPointerClick
{
    [FromScene] public SceneEvent OnClick { get; } = new();

    /// <summary>Raises <see cref="OnClick"/> as a click would. Does nothing while the button is inactive or not interactable.</summary>
    public void Press()
    {
        if (IsActive && IsInteractable) OnClick.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    public override void OnSubmit() => Press();
}
