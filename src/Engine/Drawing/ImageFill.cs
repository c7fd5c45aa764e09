namespace Tivane.Engine;

/// <summary>Direction in which a partly visible <see cref="Image"/> appears while its <see cref="Image.FillAmount"/> grows from 0 to 1.</summary>
public enum ImageFill
{
    /// <summary>The whole picture is always visible.</summary>
    None,
    Rightwards,
    Leftwards,
    Upwards,
    Downwards,
    Clockwise,
    CounterClockwise,
}
