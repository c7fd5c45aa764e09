using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>The characters that the game can show, and players can type.</summary>
public static class CharacterSet
{
    private const int EucJapanese = 51932;

    /// <summary>Letters, kana, digits and signs.</summary>
    public static string Signs { get; } =
        new([.. Range(' ', '~').Concat(Range('\u00A0', 'ÿ')).Concat(Rows(1, 7)).Concat(Range('｡', 'ﾟ')).Concat("–—•€™♡♥♣♦♠♬♫✓〜−").Distinct()]);

    /// <summary>The 2,965 kanji of the Japanese standard's first level: those of news, most names and everyday texts.</summary>
    public static string Kanji { get; } = new([.. Rows(16, 47)]);

    /// <summary>
    /// The ordinary form of a full-width letter or sign, where that one is the same in more room; none for commas and brackets, which lie at one side of it.
    /// </summary>
    public static char? NarrowOf(char character) => character is >= '！' and <= '～' && !"，．：；（）［］｛｝".Contains(character) ? (char)(character - '！' + '!') : null;

    private static IEnumerable<char> Range(char first, char last) => Enumerable.Range(first, last - first + 1).Select(code => (char)code);

    /// <summary>The standard sets its characters out in rows of 94, and this encoding names them by row and place.</summary>
    private static IEnumerable<char> Rows(int first, int last)
    {
        var encoding = CodePagesEncodingProvider.Instance.GetEncoding(EucJapanese, EncoderFallback.ReplacementFallback, new DecoderReplacementFallback(""))!;
        for (var row = first; row <= last; row++)
            for (var place = 1; place <= 94; place++)
                if (encoding.GetString([(byte)(0xA0 + row), (byte)(0xA0 + place)]) is [var character]) yield return character;
    }
}
