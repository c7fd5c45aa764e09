namespace Tivane.Engine;

/// <summary>Where the greater values lie.</summary>
public enum Direction
{
    Right,
    Left,
    Up,
    Down,
}
