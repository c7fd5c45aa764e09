using Tivane.Studio.Scores;

namespace Tivane.Studio.Listening;

/// <summary>
/// Measurements that help to judge a melody without listening. Memorable melodies move mostly in small steps, have a range of about ten notes of the
/// scale, and repeat their rhythms. The range is in semitones; steps, repeated bars and notes that belong to their chord are shares from 0 to 1.
/// </summary>
public sealed record MelodyReport(int Notes, int Range, double Steps, double RepeatedBars, double InChord, IReadOnlyList<string> Harsh)
{
    public static MelodyReport Of(Section section, Tune tune)
    {
        var tones = tune.Tones;
        var moves = tones.Zip(tones.Skip(1), (a, b) => Math.Abs(b.Semitones - a.Semitones)).ToArray();
        var bars = tones.GroupBy(tone => (int)(tone.Bar + 1e-6)).Select(bar => string.Join(' ', bar.Select(tone => $"{tone.Bar - bar.Key:0.000}"))).ToArray();
        var sung = tones.Sum(tone => tone.Length);
        return new(
            tones.Count,
            tones.Max(tone => tone.Semitones) - tones.Min(tone => tone.Semitones),
            moves.Count(move => move <= 2) / (double)Math.Max(1, moves.Length),
            1 - (bars.Distinct().Count() - 1) / (double)bars.Length,
            tones.Where(tone => section.ChordAt(tone.Bar).Contains(tone.Semitones)).Sum(tone => tone.Length) / sung,
            [.. tones.Where(tone => IsHarsh(section, tone)).Select(tone => $"bar {(int)tone.Bar + 1} '{tone.Word}'")]);
    }

    /// <summary>Whether a note sounds harsh: it is long, doesn't belong to its chord, and lies a semitone above one of the chord's notes.</summary>
    private static bool IsHarsh(Section section, Tune.Tone tone)
    {
        var chord = section.ChordAt(tone.Bar);
        return tone.Length >= 0.25 && !chord.Contains(tone.Semitones) && chord.Contains(tone.Semitones - 1);
    }
}
