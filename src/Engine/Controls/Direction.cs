namespace Tivane.Engine;

/// <summary>The direction in which the value of a slider or scrollbar increases.</summary>
public enum Direction
{
    Right,
    Left,
    Up,
    Down,
}
