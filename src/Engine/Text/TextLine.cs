namespace Tivane.Engine;

/// <summary>One line of a laid-out text.</summary>
/// <param name="First">Its first character, counted without tags.</param>
/// <param name="End">The character after its last one that shows: spaces at its end and the line break don't.</param>
/// <param name="Left">Where it begins, and <paramref name="Baseline"/> the height on which its letters stand.</param>
/// <param name="IsCut">Whether … stands in place of its rest.</param>
public readonly record struct TextLine(int First, int End, float Width, float Left, float Baseline, bool IsCut);
