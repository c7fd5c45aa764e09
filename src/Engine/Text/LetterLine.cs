namespace Tivane.Engine;

/// <summary>The letters of a text that stand on one line. Lengths are for a text of size 1.</summary>
/// <param name="End">Index after the line's last visible letter.</param>
/// <param name="Next">Index of the next line's first letter; negative for the last line.</param>
/// <param name="Size">Size of the line's largest letter, which determines the height of the line.</param>
/// <param name="SplitsWord">Whether the line ends inside a word, because the word is too long for any line.</param>
internal readonly record struct LetterLine(int First, int End, int Next, float Width, float Size, bool SplitsWord);
