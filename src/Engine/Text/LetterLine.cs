namespace Tivane.Engine;

/// <summary>The letters that stand in one line; lengths are for a text of size 1.</summary>
/// <param name="End">After the last letter that shows.</param>
/// <param name="Next">Where the next line begins; below 0 after the last one.</param>
/// <param name="Size">That of its largest letter, which sets the line's height.</param>
/// <param name="SplitsWord">Whether a word ends here only because no line can hold it.</param>
internal readonly record struct LetterLine(int First, int End, int Next, float Width, float Size, bool SplitsWord);
