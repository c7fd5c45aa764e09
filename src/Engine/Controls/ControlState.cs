namespace Tivane.Engine;

/// <summary>How a control looks. An animator on the control's object has a state of the same name for each that it shows.</summary>
public enum ControlState
{
    Normal,

    /// <summary>The mouse lies over it.</summary>
    Highlighted,
    Pressed,
    Disabled,
}
