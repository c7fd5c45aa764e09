using Tivane.Studio.Voices;

namespace Tivane.Studio.Scores;

/// <summary>A melody. In its text, | separates the bars, and all signs in a bar have equal lengths.</summary>
public sealed class Tune
{
    /// <summary>
    /// A note of the melody: start and length in bars, counted from the beginning of the section, the pitch in semitones above the tonic, and the
    /// syllable to sing.
    /// </summary>
    public sealed record Tone(double Bar, double Length, int Semitones, string Word = "");

    private readonly List<Tone> tones = [];
    private int wordBars;

    public IReadOnlyList<Tone> Tones => tones;
    public int Bars { get; private set; }

    public void Add(SourceLine line)
    {
        foreach (var bar in BarsOf(line))
        {
            for (var i = 0; i < bar.Length; i++) Add(line, bar[i], Bars + (double)i / bar.Length, 1.0 / bar.Length);
            Bars++;
        }
    }

    /// <summary>Assigns a syllable to each note of the next bars. The sign _ holds the last syllable.</summary>
    public void AddWords(SourceLine line)
    {
        foreach (var bar in BarsOf(line))
        {
            var notes = Enumerable.Range(0, tones.Count).Where(i => (int)(tones[i].Bar + 1e-9) == wordBars).ToArray();
            var words = bar.Where(word => word is not ("." or "-")).ToArray();
            if (notes.Length != words.Length)
                throw line.Error($"Bar {wordBars + 1} has {notes.Length} notes but {words.Length} syllables: {string.Join(' ', bar)}");
            if (Array.Find(words, static word => word != "_" && !Syllable.IsSung(word)) is { } word)
                throw line.Error($"'{word}' can't be sung; write consonant and vowel, sometimes n: so, a, ten.");
            for (var i = 0; i < notes.Length; i++) tones[notes[i]] = tones[notes[i]] with { Word = words[i] };
            wordBars++;
        }
    }

    public static IEnumerable<string[]> BarsOf(SourceLine line) =>
        line.Text.Trim('|', ' ').Split('|').Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    private void Add(SourceLine line, string sign, double at, double length)
    {
        if (sign == ".") return;
        if (sign == "-")
        {
            if (tones.Count == 0) throw line.Error("A tune cannot begin with a held note.");
            tones[^1] = tones[^1] with { Length = tones[^1].Length + length };
        }
        else if (Scale.Semitones(sign) is { } semitones) tones.Add(new(at, length, semitones));
        else throw line.Error($"'{sign}' is not a note; expected 1 to 7 with ' or , for the octave, - to hold or . to rest.");
    }
}
