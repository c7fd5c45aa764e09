namespace Tivane.Engine;

public enum TouchPhase
{
    Down,

    /// <summary>The pointer has moved. A mouse also moves while no button is held.</summary>
    Move,
    Up,

    /// <summary>The touch has ended without effect: the system has taken it over, or the mouse has left the window.</summary>
    Cancel,
}
