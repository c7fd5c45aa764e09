using System.Text.RegularExpressions;

namespace Tivane.Studio.Voices;

/// <summary>A syllable such as "ka", "shi" or "ren": the positions of the mouth for its consonants, and for its vowel.</summary>
public sealed partial record Syllable(IReadOnlyList<(double Seconds, Mouth Mouth)> Onset, Mouth Vowel, char VowelName, bool EndsInN)
{
    public static readonly Mouth N = new(270, 1550, 2600, 0.5);

    private static readonly Dictionary<char, Mouth> Vowels = new()
    {
        ['a'] = new(880, 1430, 2850), ['i'] = new(340, 2700, 3350), ['u'] = new(390, 1420, 2600), ['e'] = new(540, 2250, 2950), ['o'] = new(520, 960, 2750),
    };

    private static readonly Dictionary<string, (double Seconds, Mouth Mouth)[]> Consonants = new()
    {
        ["k"] = [Closed(0.03), Air(0.024, 0.5, 0)], ["g"] = [Hum(0.03, 260, 1900, 2500, 0.3), Air(0.012, 0.25, 0)],
        ["t"] = [Closed(0.03), Air(0.013, 0.42, 4700)], ["d"] = [Hum(0.028, 260, 1700, 2700, 0.3), Air(0.008, 0.2, 4300)],
        ["p"] = [Closed(0.035), Air(0.01, 0.3, 1200)], ["b"] = [Hum(0.032, 240, 900, 2300, 0.3)],
        ["ts"] = [Closed(0.02), Air(0.045, 0.32, 7200)], ["ch"] = [Closed(0.022), Air(0.045, 0.4, 3900)],
        ["j"] = [Hum(0.02, 260, 2000, 2800, 0.3), Air(0.032, 0.28, 3800)],
        ["s"] = [Air(0.08, 0.3, 7600)], ["sh"] = [Air(0.08, 0.36, 4000)], ["z"] = [(0.055, new(300, 1600, 2700, 0.35, 0, 0.2, 7200))],
        ["h"] = [(0.055, new(0, 0, 0, 0.06, 1.1))], ["f"] = [(0.06, new(0, 0, 0, 0, 0.35, 0.12, 1800))],
        ["v"] = [(0.045, new(280, 1100, 2400, 0.45, 0, 0.08, 3000))],
        ["n"] = [(0.055, N)], ["m"] = [Hum(0.06, 250, 1000, 2300, 0.45)],
        ["r"] = [Hum(0.03, 420, 1550, 2350, 0.4)], ["l"] = [Hum(0.05, 370, 1250, 3100, 0.7)],
        ["y"] = [Hum(0.05, 330, 2600, 3300, 0.9)], ["w"] = [Hum(0.05, 340, 800, 2500, 0.8)],
    };

    /// <summary>Length of the consonants in seconds. The syllable has to begin this much earlier, because its vowel falls on the beat.</summary>
    public double Lead => Onset.Sum(phone => phone.Seconds);

    /// <summary>
    /// Whether the text is a syllable that can be sung. It can also be a single t or n that ends the syllable before, or begin with such a t.
    /// </summary>
    public static bool IsSung(string text) => Written().IsMatch(text);

    [GeneratedRegex("^(t|n|(t(?=t|ch|sh))?((ch|sh|ts|[bdfghjklmnprstvwyz])[rlwy]?)?[aeiou]n?)$")]
    private static partial Regex Written();

    public static Syllable Parse(string text)
    {
        var onset = new List<(double, Mouth)>();
        var at = 0;
        while (at < text.Length && !Vowels.ContainsKey(text[at]))
        {
            var length = at + 1 < text.Length && Consonants.ContainsKey(text.Substring(at, 2)) ? 2 : 1;
            if (Consonants.TryGetValue(text.Substring(at, length), out var phones)) onset.AddRange(phones);
            at += length;
        }
        var name = at < text.Length ? text[at] : 'u';
        var vowel = Vowels[name];
        // A vowel without a consonant begins with a softer voice, so that two vowels in a row can be told apart.
        if (onset.Count == 0) onset.Add((0.018, vowel with { Voice = 0.35 }));
        return new([.. onset.Select(phone => (phone.Item1, phone.Item2.Shaped(vowel)))], vowel, name, text.Length > at + 1 && text[^1] == 'n');
    }

    private static (double, Mouth) Closed(double seconds) => (seconds, Mouth.Silent);
    private static (double, Mouth) Air(double seconds, double strength, double pitch) => (seconds, new(0, 0, 0, 0, 0.15, strength, pitch));
    private static (double, Mouth) Hum(double seconds, double f1, double f2, double f3, double voice) => (seconds, new(f1, f2, f3, voice));
}
