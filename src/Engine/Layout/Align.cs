namespace Tivane.Engine;

/// <summary>Alignment of an object or text inside a larger area. Flags combine, such as Top | Left; an axis without a flag is centred.</summary>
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
    /// <summary>Fraction (0 to 1) of the unused space that lies to the left of the content (axis 0) or above it (axis 1).</summary>
    public static float ShareBefore(this Align align, int axis) => axis == 0
        ? (align & Align.Left) != 0 ? 0 : (align & Align.Right) != 0 ? 1 : 0.5f
        : (align & Align.Top) != 0 ? 0 : (align & Align.Bottom) != 0 ? 1 : 0.5f;
}
