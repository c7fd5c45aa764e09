using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>The characters that the game's font contains. The game can't show any others.</summary>
public static class CharacterSet
{
    private const int EucJapanese = 51932;

    /// <summary>Letters, digits, punctuation marks, symbols and Japanese kana.</summary>
    public static string Signs { get; } =
        new([.. Range(' ', '~').Concat(Range('\u00A0', 'ÿ')).Concat(Rows(1, 7)).Concat(Range('｡', 'ﾟ')).Concat("–—•€™♡♥♣♦♠♬♫✓〜−").Distinct()]);

    /// <summary>The 2,965 kanji of the first level of the Japanese character standard, which news, most names and everyday texts use.</summary>
    public static string Kanji { get; } = new([.. Rows(16, 47)]);

    /// <summary>
    /// Returns the ordinary form of a full-width letter or sign, which looks the same but has less space around it. Returns null for brackets and
    /// punctuation marks that aren't in the middle of their space, and for all other characters.
    /// </summary>
    public static char? NarrowOf(char character) => character is >= '！' and <= '～' && !"，．：；（）［］｛｝".Contains(character) ? (char)(character - '！' + '!') : null;

    private static IEnumerable<char> Range(char first, char last) => Enumerable.Range(first, last - first + 1).Select(code => (char)code);

    /// <summary>
    /// Returns the characters in some rows of the Japanese character standard. Each row has 94 places, and the encoding EUC-JP consists of the
    /// numbers of row and place.
    /// </summary>
    private static IEnumerable<char> Rows(int first, int last)
    {
        var encoding = CodePagesEncodingProvider.Instance.GetEncoding(EucJapanese, EncoderFallback.ReplacementFallback, new DecoderReplacementFallback(""))!;
        for (var row = first; row <= last; row++)
            for (var place = 1; place <= 94; place++)
                if (encoding.GetString([(byte)(0xA0 + row), (byte)(0xA0 + place)]) is [var character]) yield return character;
    }
}
