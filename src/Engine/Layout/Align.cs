namespace Tivane.Engine;

/// <summary>Where something lies in the room that it has: one word for each direction, and the middle where none is given.</summary>
[Flags]
public enum Align
{
    Center = 0,
    Left = 1,
    Right = 2,
    Top = 4,
    Bottom = 8,
}

internal static class AlignExtensions
{
    /// <summary>The share of the free room that lies before it: to its left, or above it.</summary>
    public static float ShareBefore(this Align align, int axis) => axis == 0
        ? (align & Align.Left) != 0 ? 0 : (align & Align.Right) != 0 ? 1 : 0.5f
        : (align & Align.Top) != 0 ? 0 : (align & Align.Bottom) != 0 ? 1 : 0.5f;
}
