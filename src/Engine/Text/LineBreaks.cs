using System.Buffers;

namespace Tivane.Engine;

/// <summary>Where a line of Japanese or Latin text may end.</summary>
internal static class LineBreaks
{
    private static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝〕〉》」』】〙〗〟’”»ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ…‥～〜％♪!),.:;?]}%");

    private static readonly SearchValues<char> neverLast = SearchValues.Create("（［｛〔〈《「『【〘〖〝‘“«￥＄([{$¥#");

    /// <summary>Whether the second of two neighbours may begin a new line. Words of letters stay whole; kana and kanji part anywhere.</summary>
    public static bool Allow(char before, char after)
    {
        if (IsSpace(after)) return false;
        if (IsSpace(before)) return true;
        if (neverFirst.Contains(after) || neverLast.Contains(before)) return false;
        return IsJapanese(before) || IsJapanese(after) || before is '-' or '–' or '—' && char.IsLetter(after);
    }

    /// <summary>Spaces at a line's end stay there and take no room. A non-breaking one is no space in this sense.</summary>
    public static bool IsSpace(char character) => character is ' ' or '\u3000' or '\n';

    private static bool IsJapanese(char character) => character >= '\u2E80';
}
