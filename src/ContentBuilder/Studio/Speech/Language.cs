using System.Text.RegularExpressions;

namespace Tivane.Studio.Speech;

/// <summary>
/// Converts written lines to the idols' own language. It keeps the rhythm, vowels and names of a line, but only consonants before a vowel: "Leave it
/// to me" becomes "li vi to mi".
/// </summary>
public static partial class Language
{
    public readonly record struct Part(string Syllable, bool BeginsWord);

    private static readonly (string Written, string Spoken)[] Letters =
    [
        ("tion", "shon"), ("ought", "ot"), ("ough", "o"), ("igh", "ai"), ("ee", "i"), ("ea", "i"), ("oo", "u"), ("ou", "o"), ("ow", "o"), ("oa", "o"),
        ("ai", "e"), ("ay", "e"), ("ey", "e"), ("ie", "i"), ("au", "o"), ("aw", "o"), ("ew", "u"), ("ui", "u"), ("th", "z"), ("ph", "f"),
        ("wh", "w"), ("kn", "n"), ("wr", "r"), ("ck", "k"), ("qu", "kw"), ("x", "ks"), ("ce", "se"), ("ci", "si"), ("dge", "j"), ("q", "k"),
    ];

    public static IReadOnlyList<Part> Say(IEnumerable<string> words)
    {
        var text = string.Join(' ', words.Select(Spell));
        return [.. Syllables().Matches(text)
            .Select(found => new Part(found.Value.Replace(" ", ""), found.Index == 0 || found.Value.Contains(' ') || text[found.Index - 1] == ' '))];
    }

    private static string Spell(string word)
    {
        var text = ShortE().Replace(word.ToLowerInvariant().Replace("'", ""), "$1i");
        text = SilentE().Replace(text, "$1");
        foreach (var (written, spoken) in Letters) text = text.Replace(written, spoken);
        text = Double().Replace(text, "$1");
        return HardC().Replace(VowelY().Replace(text, "i"), "k");
    }

    /// <summary>Finds words such as "me" and "she", in which the e is spoken like an i.</summary>
    [GeneratedRegex("^([^aeiou]+)e$")]
    private static partial Regex ShortE();

    [GeneratedRegex("([aeiouy][^aeiouy]+)e$")]
    private static partial Regex SilentE();

    [GeneratedRegex("(?<=[^aeiou])y(?![aeiou])")]
    private static partial Regex VowelY();

    [GeneratedRegex("(.)\\1")]
    private static partial Regex Double();

    [GeneratedRegex("c(?!h)")]
    private static partial Regex HardC();

    /// <summary>
    /// Finds syllables. A consonant at the end of a word can begin the first syllable of the next one, and an n can end a syllable.
    /// </summary>
    [GeneratedRegex("((ch|sh|ts|[bdfghjklmnprstvwyz])[rlwy]? ?)?[aeiou](n(?! ?[aeiouy]))?")]
    private static partial Regex Syllables();
}
