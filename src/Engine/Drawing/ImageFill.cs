namespace Tivane.Engine;

/// <summary>Which way a picture that shows only a share of itself grows to its whole.</summary>
public enum ImageFill
{
    /// <summary>It always shows everything.</summary>
    None,
    Rightwards,
    Leftwards,
    Upwards,
    Downwards,
    Clockwise,
    CounterClockwise,
}
