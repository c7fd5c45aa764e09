using System.Buffers;

namespace Tivane.Engine;

/// <summary>Decides between which characters a line of Japanese or Latin text may end.</summary>
internal static class LineBreaks
{
    private static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝〕〉》」』】〙〗〟’”»ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ…‥～〜％♪!),.:;?]}%");

    private static readonly SearchValues<char> neverLast = SearchValues.Create("（［｛〔〈《「『【〘〖〝‘“«￥＄([{$¥#");

    /// <summary>
    /// Whether a line may end between two neighbouring characters. Latin words are kept whole; Japanese text can be split nearly everywhere.
    /// </summary>
    public static bool Allow(char before, char after)
    {
        if (IsSpace(after)) return false;
        if (IsSpace(before)) return true;
        if (neverFirst.Contains(after) || neverLast.Contains(before)) return false;
        return IsJapanese(before) || IsJapanese(after) || before is '-' or '–' or '—' && char.IsLetter(after);
    }

    /// <summary>
    /// Whether the character is a space that takes no width at the end of a line. Non-breaking spaces are not included, because no line ends there.
    /// </summary>
    public static bool IsSpace(char character) => character is ' ' or '\u3000' or '\n';

    private static bool IsJapanese(char character) => character >= '\u2E80';
}
