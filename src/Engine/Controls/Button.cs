namespace Tivane.Engine;

/// <summary>Does something when it is clicked.</summary>
public class Button : Selectable, IPointerClick
{
    [FromScene] public SceneEvent OnClick { get; } = new();

    /// <summary>Does what a click does; nothing while the button can't be used.</summary>
    public void Press()
    {
        if (IsActive && IsInteractable) OnClick.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    public override void OnSubmit() => Press();
}
