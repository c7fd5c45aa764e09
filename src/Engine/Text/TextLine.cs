namespace Tivane.Engine;

/// <summary>One line of a laid-out text.</summary>
/// <param name="First">Index of the line's first character, not counting tags.</param>
/// <param name="End">Index after the line's last visible character: spaces at the end and the line break are not included.</param>
/// <param name="Left">Position of the line's left end. <paramref name="Baseline"/> is the vertical position on which its letters stand.</param>
/// <param name="IsCut">Whether "…" ends the line, because the rest of the text had no space.</param>
public readonly record struct TextLine(int First, int End, float Width, float Left, float Baseline, bool IsCut);
