namespace Tivane.Engine;

/// <summary>The state that a control shows. An animator on the control's object may have an animation state of the same name for each.</summary>
public enum ControlState
{
    Normal,

    /// <summary>The mouse is over the control.</summary>
    Highlighted,
    Pressed,

    /// <summary>
    /// The control doesn't react to input, because <see cref="Selectable.IsInteractable"/> is false. This is independent of <see
    /// cref="Component.Enabled"/>.
    /// </summary>
    Disabled,
}
