namespace Tivane.Engine;

/// <summary>The state that a control shows. An animator on the control's object may have an animation state of the same name for each.</summary>
public enum ControlState
{
    Normal,

    /// <summary>The mouse is over the control.</summary>
    Highlighted,
    Pressed,
    Disabled,
}
