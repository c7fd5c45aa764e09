namespace Tivane.Engine;

public enum TouchPhase
{
    Down,

    /// <summary>Moved, held or not: a mouse also moves between its presses.</summary>
    Move,
    Up,

    /// <summary>Ended without a meaning: the system took the finger for itself, or the mouse has left the window.</summary>
    Cancel,
}
